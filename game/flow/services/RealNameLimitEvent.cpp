#include "game/flow/services/RealNameLimitEvent.h"

#include "base/GlobalEvent.h"
#include "base/Logger.h"

RealNameLimitEvent::RealNameLimitEvent(const RealNameData& data, const std::string& notice)
    : realNameData(data), describ(notice) {
    realNameLimitType = GetLimitResult(data);
}

RealNameLimitType RealNameLimitEvent::GetLimitResult(const RealNameData& data) {
    using enum RealNameLimitType;
    const auto limit = [this](RealNameLimitType type, const char* notice) {
        if (describ.empty()) describ = notice;
        return type;
    };
    if (data.canPlay) return NoLimit;
    if (data.realNameStatus == RealNameStatus::NotRealName)
        return limit(NoRealNameMaxTimeLimit,
                     "根据相关法律法规，未实名的玩家每天只能体验1个小时哦，请前往实名认证吧");
    if (data.isAdult) {
        Logger::Error(Concat("GetLimitResult error： adult:", data.isAdult));
        return NoLimit;
    }
    if (data.isNight) return limit(ChildNightLimit, "晚上10点过了就要休息咯，请明天早上8点之后再来吧");
    return limit(ChildTimeLimit, "您今天的游玩时间已经超过了1.5小时哦（节假日3小时），请明天再来吧");
}

void RealNameLimitEvent::Dispatch(int onlineTime, bool isNight, bool canPlay, RealNameStatus status,
                                  bool isAdult) {
    const RealNameData data{canPlay, status, isAdult, onlineTime, isNight};
    GlobalEvent::DispatchTypeEvent(MakePtr<RealNameLimitEvent>(data, ""));
}
