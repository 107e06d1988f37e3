#pragma once

#include <any>
#include <map>
#include <string>
#include <vector>

#include "base/Delegate.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/records/ShopRecords.h"
#include "game/model/shop/ShopInfo.h"

// The client's side of the shops that the server defines: their latest state, purchases, and table rows that
// the server sends to replace those of the device. Nothing is cleared at a logout; newer records replace it.
class GeneralGameShopController {
public:
    template <class T>
    using Rows = std::vector<Ptr<T>>;

    static inline CallBack<const Ptr<GameShopInfoData>&> OnGeneralShopInfoUpdate;
    static inline CallBack<const Ptr<GeneralShopBuyGoods2Client>&> OnPlayerBuyGoodsResult;
    static inline CallBack<> OnGeneralShopTableDataUpdate;  // all tables have come

    // Starts to listen to the server's records; called once.
    static void Init();

    static void Buy(const std::string& shopType, const std::string& goodsID, int buyNum);

    // The latest state of a shop, or null when the server has not sent it.
    static Ptr<GameShopInfoData> GetShopInfo(const std::string& shopType);

    // The server's rows of a table, or null: then the device's own table counts. Every caller gets the same
    // list. A row that can't be read is null.
    template <class T>
    static Ptr<Rows<T>> GetShopTableData() {
        const std::string& name = Types::NameOf<T>();
        auto parsed = shopTableObjectDatas.find(name);
        if (parsed != shopTableObjectDatas.end()) return std::any_cast<Ptr<Rows<T>>>(parsed->second);
        auto texts = shopTableStringDatas.find(name);
        if (texts == shopTableStringDatas.end()) return nullptr;
        auto rows = MakePtr<Rows<T>>();
        for (const std::string& text : texts->second) {
            std::optional<T> row = JsonUtils::FromJson<T>(text);
            rows->push_back(row ? MakePtr<T>(std::move(*row)) : nullptr);
        }
        shopTableObjectDatas[name] = rows;
        return rows;
    }

private:
    static void OnUpdateGeneralShopInfo(const Ptr<UpdateGeneralShopInfo2Client>& e);
    static void OnGeneralShopBuyGoods(const Ptr<GeneralShopBuyGoods2Client>& e);
    static void OnGeneralShopTableData(const Ptr<GeneralShopTableData2Client>& e);
    static void OnGeneralShopTableDataComplete(const Ptr<GeneralShopTableDataComplete2Client>& e);

    static inline std::map<std::string, Ptr<GameShopInfoData>> allShopInfos;
    // By the name of the row class: the rows as JSON, and as objects once somebody has asked for them.
    static inline std::map<std::string, std::vector<std::string>> shopTableStringDatas;
    static inline std::map<std::string, std::any> shopTableObjectDatas;
};
