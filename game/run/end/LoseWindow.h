#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"

struct GameData;
struct SettlementData;

// The settlement at the end of a run, after a victory or a defeat: the run's counters, its score and
// its rewards. From here the player returns to the main menu or starts the same kind of run again. The run is
// dropped right after the window has opened, so everything is read in OnOpen.
class LoseWindow : public UIWindowBase {
public:
    static void OpenWindow(bool isPassAllLevel);
    // Does nothing if it isn't open.
    static void CloseWindow();

    void PlayRewardShake();

    void OnOpen() override;
    void OnClose() override;
    // Stays until the fade to the next screen covers it: the last room must not show itself again.
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

    Ref<GameObject> SettlementObjItemObj;  // the template of a reward

private:
    void ShowCounters(const GameData& run);
    void AddCounter(const std::string& name, int value);
    void ShowRewards(const SettlementData& settlement);
    void AddReward(const std::string& name, const std::string& icon, int amount);

    // The music, backdrop and effect of a victory or a defeat.
    void SetMood();
    void RaiseTitle();
    void UnfoldBand();
    void RevealScoreAndRewards();
    void BringInButtons();
    void SlideIn(const std::string& part, const Vector3& from, const Vector3& to, float time, float delay);
    void FadeIn(const std::string& part, float time, float delay);

    void OnBtn_OK();
    void OnBtn_Restart();

    inline static bool isPassAllLevel = false;

    std::vector<Ref<GameObject>> showItems;  // the counter lines
    std::vector<Ref<GameObject>> hideItems;  // those of the last opening, for reuse
    Ptr<UIModelShowTool::UIModelShowData> EFX_Win;
};
BOOST_DESCRIBE_STRUCT(LoseWindow, (UIWindowBase), (SettlementObjItemObj))
