#pragma once

#include "framework/ui/PopUpWindow.h"
#include "game/dialogs/ReplyTimeOut.h"

struct RemeedCodeUse2Client;

// Takes a gift code and shows the rewards that the server grants for it. Every code is also offered to the
// developers' log switch.
class GiftCodeWindow : public PopUpWindow {
public:
    void OnOpen() override;
    void OnClose() override;

private:
    void ShowInput(bool isInput);
    void OnButton_Ok();
    void RemeedCodeResult(const Ptr<RemeedCodeUse2Client>& e);

    ReplyTimeOut reply;
};
BOOST_DESCRIBE_STRUCT(GiftCodeWindow, (PopUpWindow), ())
