// What the store says about limits and gifts.
#include <algorithm>
#include <ctime>

#include "framework/ui/Window.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/StoreRows.h"
#include "game/model/shop/GeneralGameShopController.h"

namespace {

// The clock's ticks are taken as seconds and shown in the device's time zone. Years count from
// 1900 and months from 0, so month 0 prints as 1, without a leading zero.
std::string ShortDate(GoodsBuyTimeLimitInfo::Time time) {
    const std::time_t seconds = time.time_since_epoch().count();
    std::tm date{};
    localtime_r(&seconds, &date);
    return Concat(date.tm_year + 1900, "/", date.tm_mon + 1, "/", date.tm_mday);
}

// No limit or an endless one gives an empty text, which tells the caller to leave out the comma. A
// recurring limit brings its own text, and the rest show a start and an end.
std::string DescribeTime(const Ptr<GoodsBuyTimeLimitInfo>& limit) {
    if (!limit || limit->timeLimitType == GoodsBuyTimeLimitType::Forever) return "";
    if (limit->timeLimitType == GoodsBuyTimeLimitType::PerTime) return limit->timePerString;
    GoodsBuyTimeLimitInfo::Time start, end;
    limit->GetTimeRange(start, end);
    return Localize("UI/StoreWindow/TimeLimit") + ShortDate(start) + Localize("UI/StoreWindow/To") +
           ShortDate(end);
}

// An unknown key is logged and yields a default row, so callers need no null check.
GiftDataGenerate GiftOf(const std::string& key) {
    if (const Ptr<GiftDataGenerate> gift = StoreWindow::GetGiftDataByKey(key)) return *gift;
    Logger::Error("there is no gift " + key);
    return {};
}

// Unknown relics are logged and left out, which allows GetGiftContent to read each remaining row
// directly.
std::vector<std::string> KnownRelics(const GiftDataGenerate& gift) {
    std::vector<std::string> keys;
    for (const std::string& key : gift.m_Relic) {
        if (DataGenerateManager<RelicDataGenerate>::GetExistKey(key))
            keys.push_back(key);
        else
            Logger::Error("the gift " + gift.m_key + " holds the unknown relic " + key);
    }
    return keys;
}

}  // namespace

std::string StoreWindow::GetLimitBuyInfo(const Ptr<ShopGoodsInfoDetails>& details) {
    if (!details) {
        Logger::Warning("无商品数据");
        return "";
    }
    std::string text = DescribeTime(details->timeLimitInfo);
    // A negative limit means that no count is shown, while zero still is.
    if (const auto& count = details->numOfTimeLimitInfo; count && count->buyTimesLimit >= 0) {
        if (!text.empty()) text += ",";
        text += Localize("UI/StoreWindow/NumberLimit", {count->alreadyBuyTimes, count->buyTimesLimit});
    }
    // Both parts are joined by a comma and closed by a full stop; with neither, the result stays
    // empty without one.
    return text.empty() ? text : text + ".";
}

void StoreWindow::InitAllGiftDatas() {
    const auto sent = GeneralGameShopController::GetShopTableData<GiftDataGenerate>();
    if (!sent) Logger::Error("===InitAllGiftDatas from server is null");
    // The server's table wins even if it is empty. The local one serves only when none was sent.
    allGiftDatas = sent ? *sent : DataGenerateManager<GiftDataGenerate>::GetAllDataList();
    // GetGiftDataByKey reads every row without a check, so nulls must be gone before the first
    // search.
    std::erase(allGiftDatas, nullptr);  // unreadable rows
    Logger::Warning(Concat("初始化礼包", allGiftDatas.size()));
}

// The first match wins if a key occurs twice. The result is null for an unknown key, and for any
// key before the list is filled.
Ptr<GiftDataGenerate> StoreWindow::GetGiftDataByKey(const std::string& key) {
    const auto found = std::ranges::find_if(allGiftDatas, [&](const auto& row) { return row->m_key == key; });
    return found == allGiftDatas.end() ? nullptr : *found;
}

std::string StoreWindow::GetGiftContent(const std::string& key) {
    const GiftDataGenerate gift = GiftOf(key);
    std::string list;
    // Amounts 100 and 2 become "100", a space and the unit, a comma, then "2" and its unit. For a
    // relic the name stands in place of the amount.
    const auto add = [&](const std::string& amount, const std::string& unitKey) {
        list += (list.empty() ? "" : ",") + amount + " " + Localize(unitKey);
    };
    if (gift.m_Diamond > 0) add(std::to_string(gift.m_Diamond), "UI/Public/Coin");
    if (gift.m_CardPackage > 0) add(std::to_string(gift.m_CardPackage), "UI/Public/CardPackage");
    if (gift.m_Debris > 0) add(std::to_string(gift.m_Debris), "UI/Public/Debris");
    for (const std::string& relic : KnownRelics(gift))
        add(Localize(DataGenerateManager<RelicDataGenerate>::GetData(relic)->m_name),
            "UI/RelicsInfoWindow/Relic");
    if (!list.empty()) list += ".";
    // The description goes in front of the list with nothing added between them, and an empty list
    // leaves it alone.
    return gift.m_Describe.empty() ? list : Localize(gift.m_Describe) + list;
}

// Gives the same contents as GetGiftContent, but as reward records, and with debris ahead of the
// packs.
std::vector<Ptr<UserRewardData>> StoreWindow::GetGiftRewardData(const std::string& key) {
    const GiftDataGenerate gift = GiftOf(key);
    std::vector<Ptr<UserRewardData>> rewards;
    const auto add = [&](UserRewardType type, int number, const std::string& rewardKey) {
        // Amounts of zero or less make no record, so a gift of relics alone yields only relics.
        if (number > 0) rewards.push_back(MakePtr<UserRewardData>(UserRewardData{type, number, rewardKey}));
    };
    add(UserRewardType::Coin, gift.m_Diamond, "");
    add(UserRewardType::Debris, gift.m_Debris, "");
    add(UserRewardType::CardPackage, gift.m_CardPackage, "CardBag");
    // Each relic gets a record of its own with the number 1, so a key listed twice appears twice.
    for (const std::string& relic : KnownRelics(gift))
        add(UserRewardType::Relic, 1, relic);
    return rewards;
}
