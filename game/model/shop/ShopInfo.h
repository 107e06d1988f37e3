#pragma once

// The state of a shop that the server defines: its goods with prices, discounts and limits. The client shows
// these values and computes none.

#include <chrono>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Types.h"
#include "game/model/Enumerations.h"

struct GoodsDiscountInfo {
    bool isDiscount = false;
    float discountPercentage = 1;
    std::string timeRange;
};
BOOST_DESCRIBE_STRUCT(GoodsDiscountInfo, (), (isDiscount, discountPercentage, timeRange))

struct GoodsBuyTimeLimitInfo {
    static constexpr const char* TimeFormat = "yyyy-MM-dd HH:mm:ss";
    using Time = std::chrono::system_clock::time_point;

    GoodsBuyTimeLimitType timeLimitType = GoodsBuyTimeLimitType::Forever;
    std::string timeRange;      // start and end, joined by "="
    std::string timePerString;  // the period of a limit per time, in the server's words

    // Reads the range as local times. What can't be read is the current time.
    void GetTimeRange(Time& startTime, Time& endTime) const;
    const std::string& GetTimePerString() const { return timePerString; }
};
BOOST_DESCRIBE_STRUCT(GoodsBuyTimeLimitInfo, (), (timeLimitType, timeRange, timePerString))

struct GoodsBuyNumOfTimeLimitInfo {
    int buyTimesLimit = -1;  // -1: no limit
    int alreadyBuyTimes = 0;
    int totalBuyTimes = 0;
};
BOOST_DESCRIBE_STRUCT(GoodsBuyNumOfTimeLimitInfo, (), (buyTimesLimit, alreadyBuyTimes, totalBuyTimes))

struct ShopGoodsInfoDetails {
    bool canBuy = true;
    int goodsCanBuyStateCode = 0;  // why not; the result code whose text is shown
    std::string goodID;
    std::string name;
    std::string explain;
    std::string iconName;
    float price = 0;
    float nowPrice = -1;
    int goodNum = 0;  // pieces a purchase
    std::string payCoinType;
    Ptr<GoodsDiscountInfo> discountInfo;
    Ptr<GoodsBuyTimeLimitInfo> timeLimitInfo;
    Ptr<GoodsBuyNumOfTimeLimitInfo> numOfTimeLimitInfo;

    // Without the fraction.
    int GetNowPriceInt() const;
};
BOOST_DESCRIBE_STRUCT(ShopGoodsInfoDetails, (),
                      (canBuy, goodsCanBuyStateCode, goodID, name, explain, iconName, price, nowPrice,
                       goodNum, payCoinType, discountInfo, timeLimitInfo, numOfTimeLimitInfo))

struct GameShopInfoData {
    std::string shopType;
    std::vector<Ptr<ShopGoodsInfoDetails>> shopGoodsInfoDetails;

    // The first goods of that id, or none.
    Ptr<ShopGoodsInfoDetails> GetGoodsInfo(const std::string& goodID) const;
};
BOOST_DESCRIBE_STRUCT(GameShopInfoData, (), (shopType, shopGoodsInfoDetails))
