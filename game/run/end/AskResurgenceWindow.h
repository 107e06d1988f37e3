#pragma once

#include "framework/ui/PopUpWindow.h"

// Offers a fallen player to rise again for coins. It belongs to no status, and stays open until the server
// has answered or the run has ended.
class AskResurgenceWindow : public PopUpWindow {
public:
    // Does nothing if it isn't open.
    static void CloseWindow();

    void OnOpen() override;
    void OnClose() override;

private:
    void OnButton_Resurgence();

    Ref<Text> Text_ResCoinNum;
};
BOOST_DESCRIBE_STRUCT(AskResurgenceWindow, (PopUpWindow), ())
