/*
 * Sorts real-name data into one kind of limit and publishes it with a notice. Dispatch gathers the
 * data, and the constructor has GetLimitResult classify it before listeners see the event.
 */
#include "game/flow/services/RealNameLimitEvent.h"

#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "framework/data/language/LanguageManager.h"

RealNameLimitEvent::RealNameLimitEvent(const RealNameData& data, const std::string& notice)
    : realNameData(data), describ(notice) {
    realNameLimitType = GetLimitResult(data);
}

RealNameLimitType RealNameLimitEvent::GetLimitResult(const RealNameData& data) {
    using enum RealNameLimitType;
    const auto limit = [this](RealNameLimitType type, const char* notice) {
        // A notice that came with the data takes precedence over the standard one.
        if (describ.empty()) describ = Localize(notice);
        return type;
    };
    if (data.canPlay) return NoLimit;
    if (data.realNameStatus == RealNameStatus::NotRealName)
        return limit(NoRealNameMaxTimeLimit, "UI/Tips/NoRealNameMaxTimeLimit");
    // An adult who may not play fits none of the limits, so this is logged and treated as no
    // limit.
    if (data.isAdult) {
        Logger::Error(Concat("GetLimitResult error： adult:", data.isAdult));
        return NoLimit;
    }
    // Night is tested first: a minor whose time is also used up gets the night notice.
    if (data.isNight) return limit(ChildNightLimit, "UI/Tips/ChildNightLimit");
    return limit(ChildTimeLimit, "UI/Tips/ChildTimeLimit");
}

void RealNameLimitEvent::Dispatch(int onlineTime, bool isNight, bool canPlay, RealNameStatus status,
                                  bool isAdult) {
    // Filled by position, in another order than the parameters. Two swapped flags would still
    // compile.
    const RealNameData data{canPlay, status, isAdult, onlineTime, isNight};
    GlobalEvent::DispatchTypeEvent(MakePtr<RealNameLimitEvent>(data, ""));
}
