#pragma once

#include "game/meta/menu/MainMenuWindow.h"
#include "game/run/setup/DifficultyItem.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "tests/play/support/RunFixture.h"

// Taps through the run setup. Chapters are counted as the table does: the intro is -1.
class SetupFixture : public RunFixture {
protected:
    void OpenSetup() {
        if (!Player::user) SignIn();
        const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
        const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
        while (status->GetUIListCount() > 1)  // notices, daily tasks
            status->CloseUI(status->GetStatusTopUIWindow(), false);
        Run(2);  // the door falls shut
        Tap(menu->GetGameObject("door_Start"));
        setup = WaitFor<SelectDifficultyWindow>();
    }
    void Press(const std::string& button) {
        Tap(setup->GetGameObject(button));
        Run(0.7f);
    }
    void OpenChapter(int chapter) {
        panel = setup->GetNextPanel();
        Tap(setup->GetItemByIndex("ChapterItem", chapter + 2)->GetGameObject("BG"));
        Run(0.8f);
    }
    void ChooseDifficulty(GameDifficulty difficulty) {
        Tap(panel->GetGameObject(Concat("Button", int(difficulty) + 1)));
    }
    void ChooseProfession(ProfessionType profession) {
        const int card = profession == ProfessionType::Hunter ? 1 : 2;
        Tap(setup->GetItemByIndex("ProfessionInfoItem", card)->GetGameObject("Border"));
        Run(0.7f);
    }
    // From the main menu to a chosen profession, in the mode of that button.
    void SetUpRun(const std::string& modeButton, ProfessionType profession) {
        OpenSetup();
        OpenChapter(0);
        ChooseDifficulty(GameDifficulty::Normal);
        Press(modeButton);
        ChooseProfession(profession);
    }
    // Whether a floating hint with that text is on the screen.
    static bool IsHinted(const std::string& text) {
        const Ref<MiniHintWindow> hints = UIManager::GetUI<MiniHintWindow>();
        return hints && std::ranges::any_of(hints->GetGameObject()->GetComponentsBelow<Text>(),
                                            [&](const Ref<Text>& hint) { return hint->GetText() == text; });
    }

    Ref<SelectDifficultyWindow> setup;
    Ref<DifficultyItem> panel;  // of the chapter opened last
};
