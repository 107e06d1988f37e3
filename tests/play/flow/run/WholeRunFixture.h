#pragma once

#include "game/run/chest/ChestItem.h"
#include "game/run/chest/TreasureChestWindow.h"
#include "game/run/reward/RewardItemWindow.h"
#include "game/run/story/StoryTalkWindow.h"
#include "tests/play/support/RoomFixture.h"

// The shortest ways through fights, rewards and chests, for tests that are about what comes after them.
class WholeRunFixture : public RoomFixture {
protected:
    // Every card in the hand kills a monster.
    static void MakeMighty(ServerRun& run) {
        GameRoleInfo& role = *run.Data().roleInfo;
        role.strength = 900;
        role.currentHp = role.maxHp = 500;
        role.cardInfos.clear();
        for (int i = 0; i < 6; ++i)
            run.Changes().AddCard("Slashing", 0, GameCauseChangeType::None);
    }

    void WinFight() {
        WaitUntilIdle();
        PlayToEnd();
    }
    // Taps through any story talk on the way.
    template <class Window>
    static Ref<Window> ListenUntil() {
        RunUntil([] {
            if (const auto talk = UIManager::GetUI<StoryTalkWindow>();
                talk && CanTap(talk->GetGameObject("BG")))
                Tap(talk->GetGameObject("BG"));
            return bool(UIManager::GetUI<Window>());
        });
        return WaitFor<Window>();
    }
    static void SkipReward() {
        const Ref<RewardItemWindow> reward = ListenUntil<RewardItemWindow>();
        Run(3.5f);
        Tap(reward->GetGameObject("Button_GiveUpReward"));
    }
    static void TakeFirstRelic() {
        const Ref<TreasureChestWindow> chest = WaitFor<TreasureChestWindow>();
        Tap(chest->GetGameObject("Close"));
        Run(2.5f);
        Tap(ItemsOf<ChestItem>(chest).at(0)->GetGameObject("btn_Select"));
    }
};
