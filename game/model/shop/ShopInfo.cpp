/*
 * Turns the server's texts and prices into values for display and finds goods by id. Unreadable
 * times and odd prices lead to fallback values instead of an exception for the caller.
 */
#include "game/model/shop/ShopInfo.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <iomanip>
#include <limits>
#include <sstream>
#include <string_view>

#include "base/Logger.h"

// A local time in exactly the form of TimeFormat
static GoodsBuyTimeLimitInfo::Time ParseLocalTime(const std::string& text) {
    std::tm parts{};
    std::istringstream stream(text);
    stream >> std::get_time(&parts, "%Y-%m-%d %H:%M:%S");
    // mktime rewrites the parts it gets: 31 February becomes a day in March. Comparing with this
    // copy exposes such a date.
    std::tm given = parts;
    // Lets mktime work out whether daylight saving time applies.
    parts.tm_isdst = -1;
    std::time_t seconds = std::mktime(&parts);
    constexpr size_t length = std::string_view(GoodsBuyTimeLimitInfo::TimeFormat).size();
    // The length check refuses what get_time lets pass, such as a one-digit month or text after
    // the seconds.
    if (!stream || text.size() != length || seconds == -1 || parts.tm_mday != given.tm_mday)
        throw Error("not a date and time: " + text);
    return GoodsBuyTimeLimitInfo::Time(std::chrono::seconds(seconds));
}

void GoodsBuyTimeLimitInfo::GetTimeRange(Time& startTime, Time& endTime) const {
    // Both are set first, so a bad end still leaves the start that was read.
    startTime = endTime = std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now());
    try {
        size_t middle = timeRange.find('=');
        startTime = ParseLocalTime(timeRange.substr(0, middle));
        if (middle == std::string::npos) throw Error("the end is missing");
        endTime = ParseLocalTime(timeRange.substr(middle + 1));
    } catch (...) {
        Logger::Error("转换时间格式失败：" + timeRange + "\n" + CurrentErrorText());
    }
}

int ShopGoodsInfoDetails::GetNowPriceInt() const {
    // clamp would let NaN through, and converting it to int is undefined.
    if (std::isnan(nowPrice)) return 0;
    // double holds both int limits exactly; float would round the upper one up, out of range.
    constexpr double lowest = std::numeric_limits<int>::min();
    constexpr double highest = std::numeric_limits<int>::max();
    return int(std::clamp<double>(nowPrice, lowest, highest));
}

Ptr<ShopGoodsInfoDetails> GameShopInfoData::GetGoodsInfo(const std::string& goodID) const {
    for (const auto& goods : shopGoodsInfoDetails)
        if (goods->goodID == goodID) return goods;
    return nullptr;
}
