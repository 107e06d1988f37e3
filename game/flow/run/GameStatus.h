#pragma once

#include <vector>

#include "framework/core/IApplicationStatus.h"

class ShowEffectWindow;
struct GameRelicInfo;

// The map of a run. From its creation on, whatever status is current, it also receives the records that start
// a room or change the run outside a fight: it copies them into the run, sets the flow's target, and passes
// the changes on to the window that shows them.
class GameStatus : public IApplicationStatus {
public:
    // Tells the story of a new level, once.
    static void OpenStoryTalkWindow();
    // Whether that is still to come, and no start present has to be chosen first.
    static bool IsStoryTalkDue();
    // A present may be a choice of cards. Whatever follows on the map waits until that is made.
    static void AfterCardChoice(const Ref<UIWindowBase>& window, const CallBack<>& next);
    // Drops the difficulty effects of a run that has not been shown.
    void ForgetPlayer() { isOpenShowDifficultyEffectWindow = false; }

    void OnCreate() override;
    void OnEnterStatus() override;

private:
    template <class... Records>
    void FollowRoleChanges();
    void FollowDifficultyEffects();

    Ref<ShowEffectWindow> showEffectWindow;
    // They come before the run does, and are shown when the map opens.
    bool isOpenShowDifficultyEffectWindow = false;
    std::vector<Ptr<GameRelicInfo>> effectsDatas;

    // The seed of the map whose story was told last. The server calls a level new until its first room is
    // entered, also in the run that it sends after a relogin.
    inline static int toldMap = 0;
};
BOOST_DESCRIBE_STRUCT(GameStatus, (IApplicationStatus), ())
