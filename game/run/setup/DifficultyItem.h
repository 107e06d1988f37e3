#pragma once

#include "engine/scene/Routine.h"
#include "framework/ui/UIBase.h"
#include "game/model/Enumerations.h"

class SelectDifficultyWindow;
struct DifficultyModeDataGenerate;

// The panel that unfolds beside a chapter's card, with a button for each difficulty. It shows which are
// locked, and opens a lock once when the player has unlocked something. Buttons are counted from 0.
class DifficultyItem : public UIBase {
public:
    static constexpr int c_introButton = 1;

    GameDifficulty gameDifficulty = GameDifficulty::Normal;  // of the chosen button

    void InitItem(const Ref<SelectDifficultyWindow>& window);
    void InitDifficults();
    void ClearEFX();
    void ClearLockAnim();

    // --- The choice
    void SelectDifficulty(int diffIndex);
    // Shows or hides the marker, and lights one button.
    void Selected(bool select, int diffIndex);

    // --- Locks. During the delay every button counts as locked.
    void UpdateUnlockDelay(float delay);
    void UpdateUnlock();
    // For the chapter that has just been opened.
    void UpdateDiffBtn();
    void PlayUnlockAnim();
    void PlayEndLessUnlockAnim(int diffIndex);

private:
    static constexpr int c_buttonCount = 3;
    static constexpr float c_playUnlockTime = 1.5f;

    void ShowLock(int diffIndex, bool isLocked, const std::string& state = "Lock");
    Routine After(float seconds, CallBack<> step);

    Ref<SelectDifficultyWindow> selectDifficultyWindow;
    std::vector<Ptr<DifficultyModeDataGenerate>> configs;  // one row a button
    std::vector<int> unlockInfoNormal, unlockInfoEndLess;  // the buttons that are open in each mode
    Ref<GameObject> selected;
    std::vector<Ref<GameObject>> lockAnimItems;
    Ptr<UIModelShowTool::UIModelShowData> EFX_Diff0, EFX_Diff1, EFX_Diff2;
    RoutineHandle delayedUnlock, delayedEndless;
};
BOOST_DESCRIBE_STRUCT(DifficultyItem, (UIBase), ())
