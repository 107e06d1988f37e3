#include "game/model/ModelTypes.h"

#include "game/model/records/NoticeRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/PublishedDispatch.h"

// Records of notices, tasks, achievements and rankings.
void RegisterProgressTypes() {
    Types::Register<AnnouncementContent2Client>("AnnouncementContent2Client");
    Types::Register<AnnouncementConfirm2Server>("AnnouncementConfirm2Server");
    Types::Register<RequestModifyName2Server>("RequestModifyName2Server");
    Types::Register<RequestModifyName2Client>("RequestModifyName2Client");
    Types::Register<ModifyNickname2Server>("ModifyNickname2Server");
    Types::Register<ModifyNickname2Client>("ModifyNickname2Client");
    Types::Register<RequestRealNameState2Server>("RequestRealNameState2Server");
    Types::Register<RequestRealNameState2Client>("RequestRealNameState2Client");
    Types::Register<SendSMSData2Server>("SendSMSData2Server").Secret("phoneNumber").Secret("parameters");
    Types::Register<ReplySendSMS2Client>("ReplySendSMS2Client");
    Types::Register<RemeedCodeUse2Server>("RemeedCodeUse2Server");
    Types::Register<RemeedCodeUse2Client>("RemeedCodeUse2Client");
    Types::Register<GuideStartRun2Server>("GuideStartRun2Server");
    Types::Register<GuideTriggerKey2Server>("GuideTriggerKey2Server");
    Types::Register<GuideItemFinish2Server>("GuideItemFinish2Server");
    Types::Register<GuideItemFinish2Client>("GuideItemFinish2Client");
    Types::Register<GuideTestModifyRecord2Server>("GuideTestModifyRecord2Server");
    Types::Register<ChangeTaskCount2Client>("ChangeTaskCount2Client");
    Types::Register<DailyTaskReset2Server>("DailyTaskReset2Server");
    Types::Register<DailyTaskReset2Client>("DailyTaskReset2Client");
    Types::Register<DailyTaskResetTimesChange2Client>("DailyTaskResetTimesChange2Client");
    Types::Register<DaliyTaskAddTask2Client>("DaliyTaskAddTask2Client");
    Types::Register<DaliyTaskRemoveTask2Client>("DaliyTaskRemoveTask2Client");
    Types::Register<GetDaliyTaskAward2Service>("GetDaliyTaskAward2Service");
    Types::Register<GetDaliyTaskAward2Client>("GetDaliyTaskAward2Client");
    Types::Register<AskAchivemenDatas2Server>("AskAchivemenDatas2Server");
    Types::Register<AskAchivemenDatas2Client>("AskAchivemenDatas2Client");
    Types::Register<AchievementAction2Client>("AchievementAction2Client");
    Types::Register<AchievementRewardGet2Server>("AchievementRewardGet2Server");
    Types::Register<AchievementRewardGet2Client>("AchievementRewardGet2Client");
    Types::Register<GetRankData2Server>("GetRankData2Server");
    Types::Register<GetRankData2Client>("GetRankData2Client");
    Types::Register<UpdateStatistics2Client>("UpdateStatistics2Client");
    Types::Register<FestivalActivityData2Client>("FestivalActivityData2Client");
    Types::Register<FestivalActivityDataChange2Client>("FestivalActivityDataChange2Client");
}
