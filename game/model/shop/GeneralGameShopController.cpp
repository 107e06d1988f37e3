/*
 * Sends purchases to the server and stores the shops and table rows that come back. Buy returns
 * nothing: its outcome arrives later as a record and goes out through OnPlayerBuyGoodsResult. Rows
 * are kept as text here and parsed when GetShopTableData first asks for them.
 */
#include "game/model/shop/GeneralGameShopController.h"

#include "base/Encoding.h"
#include "game/model/records/SendRecord.h"

void GeneralGameShopController::Init() {
    GlobalEvent::AddTypeEvent<UpdateGeneralShopInfo2Client>(OnUpdateGeneralShopInfo);
    GlobalEvent::AddTypeEvent<GeneralShopBuyGoods2Client>(OnGeneralShopBuyGoods);
    GlobalEvent::AddTypeEvent<GeneralShopTableData2Client>(OnGeneralShopTableData);
    GlobalEvent::AddTypeEvent<GeneralShopTableDataComplete2Client>(OnGeneralShopTableDataComplete);
}

void GeneralGameShopController::Buy(const std::string& shopType, const std::string& goodsID, int buyNum) {
    SendRecord(GeneralShopBuyGoods2Server{shopType, goodsID, buyNum});
}

Ptr<GameShopInfoData> GeneralGameShopController::GetShopInfo(const std::string& shopType) {
    auto found = allShopInfos.find(shopType);
    return found == allShopInfos.end() ? nullptr : found->second;
}

void GeneralGameShopController::OnUpdateGeneralShopInfo(const Ptr<UpdateGeneralShopInfo2Client>& e) {
    // Stored before the callback, so that a listener who calls GetShopInfo gets the new state.
    allShopInfos[e->shopInfo->shopType] = e->shopInfo;
    OnGeneralShopInfoUpdate(e->shopInfo);
}

void GeneralGameShopController::OnGeneralShopBuyGoods(const Ptr<GeneralShopBuyGoods2Client>& e) {
    // Listeners hear of refused purchases too and must look at the code themselves.
    OnPlayerBuyGoodsResult(e);
    if (e->code != 0)
        Logger::Error(e->shopType + "商店购买失败! GoodID:" + e->goodsID +
                      " code:" + std::to_string(e->code));
}

void GeneralGameShopController::OnGeneralShopTableData(const Ptr<GeneralShopTableData2Client>& e) {
    std::vector<std::string> rows;
    for (const std::string& text : e->content)
        rows.push_back(Encoding::FromBase64(text));
    // Replaces all rows of that class; rows of an earlier record are not kept.
    shopTableStringDatas[e->classType] = std::move(rows);
    // The parsed list has to go as well, or GetShopTableData would go on returning the old rows.
    shopTableObjectDatas.erase(e->classType);
}

void GeneralGameShopController::OnGeneralShopTableDataComplete(
    const Ptr<GeneralShopTableDataComplete2Client>&) {
    // Sent once at the end and not per table, so that listeners don't read a half-updated set.
    OnGeneralShopTableDataUpdate();
}
