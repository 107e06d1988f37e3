#pragma once

#include "framework/ui/UIWindowBase.h"
#include "game/model/records/RunRecords.h"

class RankWindow;
struct ActivityDataGenerate;

// Lists the changed rules of the week's challenge and starts the run when the player confirms. While a
// festival is running, it shows and starts that instead.
class WeeklyChallengeWindow : public UIWindowBase {
public:
    // Null when none is running.
    static Ptr<ActivityDataGenerate> GetFestival();
    static bool IsActiveChallenge() { return GetFestival() != nullptr; }

    // Takes the request that the run setup has prepared.
    void InitWindow(const NewGameStart2Server& l_newGameStart2Server) {
        newGameStart2Server = l_newGameStart2Server;
    }
    using UIWindowBase::InitWindow;

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    static constexpr float animTime = 0.4f;

    void ShowFestival(const ActivityDataGenerate& festival);
    void ShowWeek();
    void Confirm();
    void OpenRanking();
    Vector3 GetPlaceAbove() const;

    NewGameStart2Server newGameStart2Server;
    Ref<RankWindow> rankWindow;
};
BOOST_DESCRIBE_STRUCT(WeeklyChallengeWindow, (UIWindowBase), ())
