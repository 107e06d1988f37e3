#pragma once

#include "game/run/event/ConditionButtonItem.h"
#include "game/run/event/MiniGameDialogWindow.h"
#include "tests/play/support/RoomFixture.h"

// A run that reads story events.
class EventFixture : public RoomFixture {
protected:
    void Enter(const std::string& event) {
        EnterRoom(MapItemType::Event, event);
        dialog = WaitFor<MiniGameDialogWindow>();
    }
    std::vector<Ref<ConditionButtonItem>> Options() const { return ItemsOf<ConditionButtonItem>(dialog); }
    void Choose(size_t position) { Tap(Options().at(position)->GetGameObject()); }

    // Waits for the page with that text, such as "Idol_1", and ends the event with its only option.
    void FinishAt(const std::string& page) {
        ASSERT_TRUE(Reaches("EventStatus"));
        dialog = WaitFor<MiniGameDialogWindow>();
        ASSERT_TRUE(
            RunUntil([&] { return TextOf(dialog, "Text_ShowContents") == Localize("Game/Event/" + page); }));
        Run(0.1f);
        Choose(0);
        ExpectBackOnMap();
    }

    Ref<MiniGameDialogWindow> dialog;
};
