#include <climits>
#include <limits>

#include "base/Encoding.h"
#include "framework/data/tables/DataTable.h"
#include "game/model/ModelHooks.h"
#include "game/model/rows/StoreRows.h"
#include "game/model/shop/GeneralGameShopController.h"
#include "tests/game/model/ModelTest.h"

namespace {

class ShopTest : public ModelTest {
protected:
    static void SetUpTestSuite() { GeneralGameShopController::Init(); }

    static void SendRows(const std::vector<std::string>& rows) {
        auto record = MakePtr<GeneralShopTableData2Client>();
        record->classType = "StoreDataGenerate";
        for (const std::string& row : rows)
            record->content.push_back(Encoding::ToBase64(row));
        record->DispatchMessage();
    }
};

}  // namespace

TEST_F(ShopTest, TheServersRowsReplaceEachOther) {
    EXPECT_FALSE(GeneralGameShopController::GetShopTableData<GiftDataGenerate>());
    SendRows({R"({"m_key":"Coins","m_Price":6})", "broken", R"({"m_key":"Gift"})"});
    auto rows = GeneralGameShopController::GetShopTableData<StoreDataGenerate>();
    ASSERT_EQ(rows->size(), 3u);
    EXPECT_FALSE(rows->at(1));
    EXPECT_EQ(rows->at(0)->m_Price, 6);
    EXPECT_EQ(GeneralGameShopController::GetShopTableData<StoreDataGenerate>(), rows);

    SendRows({R"({"m_key":"New"})"});
    EXPECT_EQ(GeneralGameShopController::GetShopTableData<StoreDataGenerate>()->at(0)->m_key, "New");
}

TEST_F(ShopTest, KeepsTheLatestStateAndSendsPurchases) {
    EXPECT_FALSE(GeneralGameShopController::GetShopInfo("Gift"));
    auto update = MakePtr<UpdateGeneralShopInfo2Client>();
    update->DispatchMessage();  // without a shop
    update->shopInfo = MakePtr<GameShopInfoData>();
    update->shopInfo->shopType = "Gift";
    update->DispatchMessage();
    EXPECT_EQ(GeneralGameShopController::GetShopInfo("Gift"), update->shopInfo);

    std::string sent;
    ModelHooks::SendMessage = [&](const std::string& type, const std::string& content) {
        sent = type + content;
    };
    GeneralGameShopController::Buy("Gift", "Box", 1);
    EXPECT_EQ(sent, R"(GeneralShopBuyGoods2Server{"shopType":"Gift","goodsID":"Box","buyNum":1})");
    ModelHooks::SendMessage = nullptr;
}

TEST_F(ShopTest, AGiftsRelicsAreReadByTheDeclaredType) {
    const auto readRelics = [](const std::string& type) {
        GiftDataGenerate gift;
        gift.LoadData(
            DataTable::Analysis("key\tName\tDescribe\tCardPackage\tDebris\tRelic\tDiamond\tADFree\r\n"
                                "type\tString\tString\tInt\tInt\t" +
                                type +
                                "\tInt\tBool\r\n"
                                "Gift\ta\tb\t0\t0\tCrown|Eye\t0\tFalse\r\n"),
            "Gift");
        return gift.m_Relic;
    };
    EXPECT_EQ(readRelics("StringArray"), (std::vector<std::string>{"Crown", "Eye"}));
    EXPECT_THROW(readRelics("String"), Error);
}

TEST_F(ShopTest, PricesLoseTheirFraction) {
    ShopGoodsInfoDetails goods;
    EXPECT_EQ(goods.GetNowPriceInt(), -1);
    for (const auto& [price, wanted] : {std::pair{12.9f, 12},
                                        {-1.5f, -1},
                                        {1e20f, INT_MAX},
                                        {std::numeric_limits<float>::quiet_NaN(), 0}}) {
        goods.nowPrice = price;
        EXPECT_EQ(goods.GetNowPriceInt(), wanted);
    }
}

TEST_F(ShopTest, ReadsATimeRangeAsFarAsItGoes) {
    using namespace std::chrono;
    GoodsBuyTimeLimitInfo limit;
    GoodsBuyTimeLimitInfo::Time start, end;
    limit.timeRange = "2024-02-29 10:00:00=2024-03-01 10:00:30";
    limit.GetTimeRange(start, end);
    EXPECT_EQ(end - start, hours(24) + seconds(30));
    limit.timeRange = "2024-02-29 10:00:00=9999-12-31 00:00:00";
    limit.GetTimeRange(start, end);
    EXPECT_GT(end - start, years(7900));

    for (const char* broken :
         {"2024-02-29 10:00:00", "2024-02-29 10:00:00=tomorrow", "2024-02-30 10:00:00=x"}) {
        auto now = floor<seconds>(system_clock::now());
        limit.timeRange = broken;
        limit.GetTimeRange(start, end);
        EXPECT_GE(end, now);
        EXPECT_LE(end, system_clock::now());
    }
}
