#include "game/RegisterGameTypes.h"
#include "game/meta/progress/AchievementInfoItem.h"
#include "game/meta/progress/AchievementInformItem.h"
#include "game/meta/progress/AchievementInformWindow.h"
#include "game/meta/progress/AchievementRewardItem.h"
#include "game/meta/progress/AchievementTagItem.h"
#include "game/meta/progress/AchievementWindow.h"
#include "game/meta/progress/DailyTaskItem.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/meta/progress/RankItem.h"
#include "game/meta/progress/RankRewardItem.h"
#include "game/meta/progress/RankWindow.h"
#include "game/meta/progress/StatisticsItem.h"
#include "game/meta/progress/StatisticsWindow.h"

void RegisterProgressScreens() {
    Types::Register<AchievementInfoItem>();
    Types::Register<AchievementInformItem>();
    Types::Register<AchievementInformWindow>();
    Types::Register<AchievementRewardItem>();
    Types::Register<AchievementTagItem>();
    Types::Register<AchievementWindow>();
    Types::Register<DailyTaskItem>();
    Types::Register<DailyTaskWindow>();
    Types::Register<RankItem>();
    Types::Register<RankRewardItem>();
    Types::Register<RankWindow>();
    Types::Register<StatisticsItem>();
    Types::Register<StatisticsWindow>();
}
