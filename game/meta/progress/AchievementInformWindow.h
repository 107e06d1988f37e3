#pragma once

#include <deque>

#include "framework/ui/FadingWindow.h"

class AchievementInformItem;
struct PlayerAchievementData;

// Announces completed achievements at the top of the screen, one after another. It belongs to no status, so
// it stays open whatever is shown, and it lets every tap through.
class AchievementInformWindow : public FadingWindow {
public:
    // Does nothing if it is open already.
    static void OpenWindow();

    void AddInfoList(const Ptr<PlayerAchievementData>& data);
    // Starts the oldest waiting notice, unless one is on the screen.
    void ShowNextInfo();
    void CloseInformItem(const Ref<AchievementInformItem>& item);

    void OnOpen() override;
    void OnClose() override;

private:
    inline static Ref<AchievementInformWindow> achievementInformWindow;

    std::deque<Ptr<PlayerAchievementData>> playerAchievementDatas;
    Ref<AchievementInformItem> achievementInformItem;
};
BOOST_DESCRIBE_STRUCT(AchievementInformWindow, (FadingWindow), ())
