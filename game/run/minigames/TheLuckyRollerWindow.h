#pragma once

#include <optional>

#include "framework/ui/FadingWindow.h"
#include "game/model/dialog/MiniGames.h"

struct EventRuntimeData;
struct MiniGamePlayerOperate2Client;

// The wheel of fortune. The server rolls, and gives the prize when the player leaves. The window only swaps
// its start button for the one that leaves, and lets the wheel stop at the prize's sign.
class TheLuckyRollerWindow : public FadingWindow {
public:
    void OnOpen() override;

private:
    void OnRolled(const Ptr<MiniGamePlayerOperate2Client>& e);
    void OnButton_Leave();
    void ShowButtons();

    // The result outlasts a visit to the main menu, but not its event.
    std::optional<TheLuckyRollerRuntimeData> rollerRuntimeData;
    Ptr<EventRuntimeData> event;
};
BOOST_DESCRIBE_STRUCT(TheLuckyRollerWindow, (FadingWindow), ())
