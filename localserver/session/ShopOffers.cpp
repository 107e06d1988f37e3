#include "localserver/session/ShopOffers.h"

#include <algorithm>
#include <map>

#include "base/Encoding.h"
#include "framework/util/time/LocalTime.h"
#include "game/model/records/ResultCodes.h"
#include "game/model/records/ShopRecords.h"
#include "localserver/session/Translation.h"

namespace {

// Special terms of sale.
struct Terms {
    int limit = -1;  // purchases for each account; -1 for any number
    int percent = 100;
    bool isOfTheYear = false;  // is announced as on sale for the current year
};

Terms TermsOf(const StoreDataGenerate& goods) {
    static const std::map<std::string, Terms> terms{{"Gift_Start", {.limit = 1}},
                                                    {"Gift_Royal", {.limit = 1}},
                                                    {"Gift_Road", {.limit = 3}},
                                                    {"Gift_AdFree", {.limit = 1}},
                                                    {"Gift_Big", {.limit = 1, .isOfTheYear = true}},
                                                    {"CardBagRare_5", {.percent = 80}}};
    const auto found = terms.find(goods.m_key);
    return found == terms.end() ? Terms() : found->second;
}

int CountBought(const StoreDataGenerate& goods, const Account& account) {
    return int(std::ranges::count(account.limitedGoods, goods.m_key));
}

Ptr<ShopGoodsInfoDetails> DetailsOf(const GameTables& tables, const StoreDataGenerate& goods,
                                    const Account& account) {
    auto details = MakePtr<ShopGoodsInfoDetails>();
    details->goodID = goods.m_key;
    details->name = Translate(tables, account, goods.m_name);
    details->explain = Translate(tables, account, goods.m_explain);
    details->iconName = goods.m_Icon;
    details->price = goods.m_Price;
    details->nowPrice = float(PriceOf(goods));
    details->goodNum = goods.m_Num;
    details->payCoinType = EnumName(goods.m_PriceType);
    details->canBuy = !IsSoldOut(goods, account);
    if (!details->canBuy) details->goodsCanBuyStateCode = ErrorCodeDefine::GeneralGameShop_NumberLimit;
    details->discountInfo = MakePtr<GoodsDiscountInfo>();
    details->numOfTimeLimitInfo = MakePtr<GoodsBuyNumOfTimeLimitInfo>();
    details->numOfTimeLimitInfo->buyTimesLimit = TermsOf(goods).limit;
    details->numOfTimeLimitInfo->alreadyBuyTimes = CountBought(goods, account);
    details->timeLimitInfo = MakePtr<GoodsBuyTimeLimitInfo>();
    if (TermsOf(goods).isOfTheYear) {
        details->timeLimitInfo->timeLimitType = GoodsBuyTimeLimitType::TimeRange;
        details->timeLimitInfo->timeRange = LocalTime("%Y-01-01 00:00:00=%Y-12-31 23:59:59");
    }
    return details;
}

void SendShop(const GameTables& tables, ProductsType type, const Account& account) {
    UpdateGeneralShopInfo2Client update;
    update.shopInfo = MakePtr<GameShopInfoData>();
    update.shopInfo->shopType = EnumName(type);
    for (const auto& goods : tables.storeGoods.rows)
        if (goods->m_ProductsType == type)
            update.shopInfo->shopGoodsInfoDetails.push_back(DetailsOf(tables, *goods, account));
    account.outbox.Send(update);
}

template <class Row>
void SendRows(const Table<Row>& table, const Outbox& outbox) {
    GeneralShopTableData2Client rows;
    rows.classType = Types::NameOf<Row>();
    for (const auto& row : table.rows)
        rows.content.push_back(Encoding::ToBase64(JsonUtils::ToJson(*row)));
    outbox.Send(rows);
}

}  // namespace

void SendShops(const GameTables& tables, const Account& account) {
    SendRows(tables.storeGoods, account.outbox);
    SendRows(tables.gifts, account.outbox);
    account.outbox.Send(GeneralShopTableDataComplete2Client());

    SendDiscounts(tables, account);

    for (ProductsType type : {ProductsType::Coin, ProductsType::CardBag, ProductsType::Gift})
        SendShop(tables, type, account);
}

void SendDiscounts(const GameTables& tables, const Account& account) {
    UserShopDiscount2Client discounts;
    for (const auto& goods : tables.storeGoods.rows)
        if (TermsOf(*goods).percent < 100)
            discounts.discountDatas.push_back(
                MakePtr<DiscountData>(DiscountData{goods->m_key, float(PriceOf(*goods))}));
    account.outbox.Send(discounts);
}

int PriceOf(const StoreDataGenerate& goods) {
    return int(goods.m_Price) * TermsOf(goods).percent / 100;
}

bool IsSoldOut(const StoreDataGenerate& goods, const Account& account) {
    const int limit = TermsOf(goods).limit;
    return limit >= 0 && CountBought(goods, account) >= limit;
}

void CountPurchase(const GameTables& tables, const StoreDataGenerate& goods, Account& account) {
    if (TermsOf(goods).limit < 0) return;
    account.limitedGoods.push_back(goods.m_key);
    SendShop(tables, goods.m_ProductsType, account);
}
