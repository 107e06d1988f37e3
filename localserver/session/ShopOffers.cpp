#include "localserver/session/ShopOffers.h"

#include "base/Encoding.h"
#include "game/model/records/ShopRecords.h"

void SendShops(const GameTables& tables, const Outbox& outbox) {
    GeneralShopTableData2Client rows;
    rows.classType = Types::NameOf<StoreDataGenerate>();
    for (const auto& goods : tables.storeGoods.rows)
        rows.content.push_back(Encoding::ToBase64(JsonUtils::ToJson(*goods)));
    outbox.Send(rows);
    outbox.Send(GeneralShopTableDataComplete2Client());

    for (ProductsType type : {ProductsType::Coin, ProductsType::CardBag, ProductsType::Gift}) {
        UpdateGeneralShopInfo2Client update;
        update.shopInfo = MakePtr<GameShopInfoData>();
        update.shopInfo->shopType = EnumName(type);
        for (const auto& goods : tables.storeGoods.rows) {
            if (goods->m_ProductsType != type) continue;
            auto details = MakePtr<ShopGoodsInfoDetails>();
            details->goodID = goods->m_key;
            details->name = goods->m_name;
            details->explain = goods->m_explain;
            details->iconName = goods->m_Icon;
            details->price = details->nowPrice = goods->m_Price;
            details->goodNum = goods->m_Num;
            details->payCoinType = EnumName(goods->m_PriceType);
            details->discountInfo = MakePtr<GoodsDiscountInfo>();
            details->timeLimitInfo = MakePtr<GoodsBuyTimeLimitInfo>();
            details->numOfTimeLimitInfo = MakePtr<GoodsBuyNumOfTimeLimitInfo>();
            update.shopInfo->shopGoodsInfoDetails.push_back(details);
        }
        outbox.Send(update);
    }
}
