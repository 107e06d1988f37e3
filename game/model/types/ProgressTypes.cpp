/*
 * Registers the messages about notices, names, codes, guides, tasks, achievements, rankings and
 * festival activities. Requests and their answers mostly stand side by side, which makes it easy
 * to see whether both halves of an exchange are listed. Two of the requests are registered with
 * extra marks, chained onto the result of the call.
 */
#include "game/model/ModelTypes.h"

#include "game/model/records/NoticeRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/PublishedDispatch.h"

// Records of notices, tasks, achievements and rankings.
void RegisterProgressTypes() {
    Types::Register<AnnouncementContent2Client>();
    Types::Register<AnnouncementConfirm2Server>();
    Types::Register<RequestModifyName2Server>();
    Types::Register<RequestModifyName2Client>();
    Types::Register<ModifyNickname2Server>();
    Types::Register<ModifyNickname2Client>();
    Types::Register<RequestRealNameState2Server>();
    Types::Register<RequestRealNameState2Client>();
    // Fields are marked one by one, each by its name as text. A renamed field therefore needs its
    // text changed here too, because a plain string does not follow the rename.
    Types::Register<SendSMSData2Server>().Secret("phoneNumber").Secret("parameters");
    Types::Register<ReplySendSMS2Client>();
    Types::Register<RemeedCodeUse2Server>().Secret("code");
    Types::Register<RemeedCodeUse2Client>();
    Types::Register<GuideStartRun2Server>();
    Types::Register<GuideTriggerKey2Server>();
    Types::Register<GuideItemFinish2Server>();
    Types::Register<GuideItemFinish2Client>();
    Types::Register<GuideTestModifyRecord2Server>();
    Types::Register<ChangeTaskCount2Client>();
    Types::Register<DailyTaskReset2Server>();
    Types::Register<DailyTaskReset2Client>();
    Types::Register<DailyTaskResetTimesChange2Client>();
    Types::Register<DaliyTaskAddTask2Client>();
    Types::Register<DaliyTaskRemoveTask2Client>();
    // This request ends in 2Service, so a search for 2Server misses it.
    Types::Register<GetDaliyTaskAward2Service>();
    Types::Register<GetDaliyTaskAward2Client>();
    Types::Register<AskAchivemenDatas2Server>();
    Types::Register<AskAchivemenDatas2Client>();
    Types::Register<AchievementAction2Client>();
    Types::Register<AchievementRewardGet2Server>();
    Types::Register<AchievementRewardGet2Client>();
    Types::Register<GetRankData2Server>();
    Types::Register<GetRankData2Client>();
    Types::Register<UpdateStatistics2Client>();
    Types::Register<FestivalActivityData2Client>();
    Types::Register<FestivalActivityDataChange2Client>();
}
