/*
 * Plain data for the server's shops: a shop lists its goods, and each goods may carry a discount,
 * a time limit and a limit on the number of purchases. The accessors read and write single fields
 * without checks or side effects. The describe macros name the fields for code that walks them by
 * reflection.
 */
#pragma once

// The state of a shop that the server defines: its goods with prices, discounts and limits. The client shows
// these values and computes none.

#include <chrono>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Types.h"
#include "game/model/Enumerations.h"

// The flag, the percentage and the time range are independent: setting one leaves the others as
// they are.
struct GoodsDiscountInfo {
    bool isDiscount = false;
    float discountPercentage = 1;
    // Plain text here; GetTimeRange of GoodsBuyTimeLimitInfo reads only its own range, not this
    // one.
    std::string timeRange;

    // Gives the flag, not the percentage.
    bool getDiscount() const { return isDiscount; }
    void setDiscount(bool value) { isDiscount = value; }
    float getDiscountPercentage() const { return discountPercentage; }
    void setDiscountPercentage(float value) { discountPercentage = value; }
    const std::string& getTimeRange() const { return timeRange; }
    void setTimeRange(const std::string& value) { timeRange = value; }
};
// A new field has to be added to this list too, or code that walks the described members passes
// over it. The same holds for the other structs below.
BOOST_DESCRIBE_STRUCT(GoodsDiscountInfo, (), (isDiscount, discountPercentage, timeRange))

struct GoodsBuyTimeLimitInfo {
    // ParseLocalTime takes only the length from this, 19 characters; its pattern for get_time is
    // written out separately. A change of format has to be made in both places.
    static constexpr const char* TimeFormat = "yyyy-MM-dd HH:mm:ss";
    using Time = std::chrono::sys_seconds;  // nanoseconds would end with the year 2262

    // GetTimeRange doesn't look at the type, so a caller for whom the range matters only with some
    // types has to check this first.
    GoodsBuyTimeLimitType timeLimitType = GoodsBuyTimeLimitType::Forever;
    // Split at the first "="; each side must be exactly as long as TimeFormat, so spaces around
    // the sign make it unreadable.
    std::string timeRange;      // start and end, joined by "="
    std::string timePerString;  // the period of a limit per time, in the server's words

    // Reads the range as local times. What can't be read is the current time.
    void GetTimeRange(Time& startTime, Time& endTime) const;
    // Gives the same text as getTimePerString.
    const std::string& GetTimePerString() const { return timePerString; }

    GoodsBuyTimeLimitType getTimeLimitType() const { return timeLimitType; }
    void setTimeLimitType(GoodsBuyTimeLimitType value) { timeLimitType = value; }
    const std::string& getTimeRange() const { return timeRange; }
    void setTimeRange(const std::string& value) { timeRange = value; }
    const std::string& getTimePerString() const { return timePerString; }
    void setTimePerString(const std::string& value) { timePerString = value; }
};
BOOST_DESCRIBE_STRUCT(GoodsBuyTimeLimitInfo, (), (timeLimitType, timeRange, timePerString))

struct GoodsBuyNumOfTimeLimitInfo {
    int buyTimesLimit = -1;  // -1: no limit
    // Nothing here raises this count or compares it with buyTimesLimit; a new value comes in from
    // outside.
    int alreadyBuyTimes = 0;
    int totalBuyTimes = 0;

    int getBuyTimesLimit() const { return buyTimesLimit; }
    void setBuyTimesLimit(int value) { buyTimesLimit = value; }
    int getAlreadyBuyTimes() const { return alreadyBuyTimes; }
    void setAlreadyBuyTimes(int value) { alreadyBuyTimes = value; }
    int getTotalBuyTimes() const { return totalBuyTimes; }
    void setTotalBuyTimes(int value) { totalBuyTimes = value; }
};
BOOST_DESCRIBE_STRUCT(GoodsBuyNumOfTimeLimitInfo, (), (buyTimesLimit, alreadyBuyTimes, totalBuyTimes))

struct ShopGoodsInfoDetails {
    // Not derived from the limits below: changing one of them leaves this flag as it was.
    bool canBuy = true;
    int goodsCanBuyStateCode = 0;  // why not; the result code whose text is shown
    std::string goodID;
    std::string name;
    std::string explain;
    std::string iconName;
    // GetNowPriceInt doesn't use this price; it reads nowPrice alone.
    float price = 0;
    // Until a price is set, GetNowPriceInt gives -1 as well, which sets it apart from a price of
    // 0.
    float nowPrice = -1;
    int goodNum = 0;  // pieces a purchase
    std::string payCoinType;
    // This and the next two start as null, so test each before use.
    Ptr<GoodsDiscountInfo> discountInfo;
    Ptr<GoodsBuyTimeLimitInfo> timeLimitInfo;
    Ptr<GoodsBuyNumOfTimeLimitInfo> numOfTimeLimitInfo;

    // Without the fraction.
    int GetNowPriceInt() const;

    bool getCanBuy() const { return canBuy; }
    // Leaves goodsCanBuyStateCode alone; whoever changes one has to set the other to match.
    void setCanBuy(bool value) { canBuy = value; }
    int getGoodsCanBuyStateCode() const { return goodsCanBuyStateCode; }
    void setGoodsCanBuyStateCode(int value) { goodsCanBuyStateCode = value; }
    const std::string& getGoodID() const { return goodID; }
    void setGoodID(const std::string& value) { goodID = value; }
    const std::string& getName() const { return name; }
    void setName(const std::string& value) { name = value; }
    const std::string& getExplain() const { return explain; }
    void setExplain(const std::string& value) { explain = value; }
    const std::string& getIconName() const { return iconName; }
    void setIconName(const std::string& value) { iconName = value; }
    float getPrice() const { return price; }
    // Doesn't touch nowPrice, which has its own setter.
    void setPrice(float value) { price = value; }
    float getNowPrice() const { return nowPrice; }
    void setNowPrice(float value) { nowPrice = value; }
    int getGoodNum() const { return goodNum; }
    void setGoodNum(int value) { goodNum = value; }
    const std::string& getPayCoinType() const { return payCoinType; }
    void setPayCoinType(const std::string& value) { payCoinType = value; }
    const Ptr<GoodsDiscountInfo>& getDiscountInfo() const { return discountInfo; }
    void setDiscountInfo(const Ptr<GoodsDiscountInfo>& value) { discountInfo = value; }
    const Ptr<GoodsBuyTimeLimitInfo>& getTimeLimitInfo() const { return timeLimitInfo; }
    void setTimeLimitInfo(const Ptr<GoodsBuyTimeLimitInfo>& value) { timeLimitInfo = value; }
    const Ptr<GoodsBuyNumOfTimeLimitInfo>& getNumOfTimeLimitInfo() const { return numOfTimeLimitInfo; }
    void setNumOfTimeLimitInfo(const Ptr<GoodsBuyNumOfTimeLimitInfo>& value) { numOfTimeLimitInfo = value; }
};
BOOST_DESCRIBE_STRUCT(ShopGoodsInfoDetails, (),
                      (canBuy, goodsCanBuyStateCode, goodID, name, explain, iconName, price, nowPrice,
                       goodNum, payCoinType, discountInfo, timeLimitInfo, numOfTimeLimitInfo))

struct GameShopInfoData {
    // The key under which GeneralGameShopController stores the shop. A later record of the same
    // type puts another object in its place, so ask GetShopInfo again after an update instead of
    // keeping the old pointer.
    std::string shopType;
    // GetGoodsInfo searches from the front and reads the id of each entry it passes, so entries
    // must not be null, and the order decides when an id occurs twice.
    std::vector<Ptr<ShopGoodsInfoDetails>> shopGoodsInfoDetails;

    // The first goods of that id, or null.
    Ptr<ShopGoodsInfoDetails> GetGoodsInfo(const std::string& goodID) const;

    const std::string& getShopType() const { return shopType; }
    void setShopType(const std::string& value) { shopType = value; }
    // A reference to the member, not a copy: setShopGoodsInfoDetails during a loop over it would
    // invalidate the loop's iterators.
    const std::vector<Ptr<ShopGoodsInfoDetails>>& getShopGoodsInfoDetails() const {
        return shopGoodsInfoDetails;
    }
    void setShopGoodsInfoDetails(const std::vector<Ptr<ShopGoodsInfoDetails>>& value) {
        shopGoodsInfoDetails = value;
    }
};
BOOST_DESCRIBE_STRUCT(GameShopInfoData, (), (shopType, shopGoodsInfoDetails))
