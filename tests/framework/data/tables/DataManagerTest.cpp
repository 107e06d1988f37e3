/*
 * Checks how table texts become typed rows: through the cached managers, directly from a text, and
 * by download from a local HTTP server. ItemDataGenerate is the row type; it reads one price and
 * counts its loads, which shows whether a row came from the cache. The fixture supplies texts from
 * a map and counts those in use. Both managers are static, so the destructor empties their caches
 * before it checks that count and removes the source.
 */
#include <gmock/gmock.h>

#include "framework/data/config/TextResources.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/data/tables/DataTableExtend.h"
#include "framework/util/http/HttpServer.h"

namespace {

struct ItemDataGenerate : DataGenerateBase {
    // Finds the table by name and passes on to the overload that does the reading, so both ways of
    // loading fill a row alike.
    void LoadData(const std::string& key) override { LoadData(DataManager::GetData("ItemData"), key); }
    void LoadData(const Ptr<DataTable>& table, const std::string& key) override {
        m_key = key;
        m_price = (*table)[key].GetInt("price");
        // Counted last, so a row whose price cannot be read does not count as a load.
        loads++;
    }
    std::string m_key;
    int m_price = 0;
    // Shared by all rows and not reset between tests, so a test compares it with an earlier
    // reading, not with a fixed number.
    static inline int loads = 0;
};
BOOST_DESCRIBE_STRUCT(ItemDataGenerate, (DataGenerateBase), (m_key, m_price))
using Items = DataGenerateManager<ItemDataGenerate>;

struct DataManagerTest : testing::Test {
    DataManagerTest() {
        Types::Register<ItemDataGenerate>();
        TextResources::SetSource({[this](const std::string& name) { return texts.Contains(name); },
                                  [this](const std::string& name) { return uses++, texts.At(name); },
                                  [this](const std::string&, int count) { uses -= count; }});
    }
    // The order matters: cached tables still hold their texts, so uses reaches zero only after
    // both caches are emptied. The source goes last because its lambdas use this fixture.
    ~DataManagerTest() override {
        DataManager::CleanCache();
        Items::CleanCache();
        EXPECT_EQ(uses, 0);
        TextResources::SetSource({});
    }
    OrderedMap<std::string, std::string> texts = {{"ItemData", "id\tprice\r\nb\t2\r\na\t1\r\n"}};
    int uses = 0;
};

TEST_F(DataManagerTest, RowsAreMadeOnceAndInTheTablesOrder) {
    // The table's name is derived from the row type: ItemDataGenerate without "Generate".
    EXPECT_EQ(Items::DataName(), "ItemData");
    EXPECT_THROW(Items::GetData("c"), Error);
    Ptr<ItemDataGenerate> a = Items::GetData("a");
    int loads = ItemDataGenerate::loads;
    EXPECT_EQ(Items::GetData("a"), a);
    EXPECT_EQ(ItemDataGenerate::loads, loads);
    std::vector<std::string> keys;
    for (const Ptr<ItemDataGenerate>& item : Items::GetAllDataList()) {
        keys.push_back(item->m_key);
        // Asking for the rows again inside the loop must not invalidate the list being walked.
        Items::GetAllData();  // what a loop calls never empties its list
    }
    EXPECT_THAT(keys, testing::ElementsAre("b", "a"));
    // Building the full list makes new rows, so the key now gives another object. The old one
    // stays usable because the test still owns a pointer to it.
    EXPECT_NE(Items::GetData("a"), a);
    // Memory may be freed at this point; the key must be found afterwards all the same.
    GlobalEvent::DispatchEvent(MemoryEvent::FreeHeapMemory);
    EXPECT_TRUE(Items::GetExistKey("b"));
}

TEST_F(DataManagerTest, AFailureNamesTheTableAndIsTriedAgain) {
    // An empty text counts as a missing one. The failure is not remembered, so the same name works
    // once the text has content.
    texts["Empty"] = "";
    try {
        DataManager::GetData("Empty");
        FAIL();
    } catch (const Error& error) {
        EXPECT_STREQ(error.what(), "GetData Exception ->Empty<- : Dont Find ->Empty<-");
    }
    texts["Empty"] = "id\r\n1";
    EXPECT_EQ(DataManager::GetData("Empty")->m_tableName, "Empty");
}

TEST_F(DataManagerTest, LeavesOutRowsThatCannotBeRead) {
    // The price x in row b is no number. Reading all rows skips b and gives 1 and 3, while asking
    // for b alone throws.
    const std::string text = "id\tprice\r\na\t1\r\nb\tx\r\nc\t3";
    const auto getPrices = [](const std::vector<Ptr<ItemDataGenerate>>& rows) {
        std::vector<int> prices;
        for (const Ptr<ItemDataGenerate>& row : rows)
            prices.push_back(row->m_price);
        return prices;
    };
    EXPECT_THAT(getPrices(DataTableExtend::GetTableDatas<ItemDataGenerate>(text)),
                testing::ElementsAre(1, 3));
    texts["ItemData"] = text;
    EXPECT_THAT(getPrices(Items::GetAllDataList()), testing::ElementsAre(1, 3));
    EXPECT_THROW(Items::GetData("b"), Error);
}

TEST_F(DataManagerTest, DownloadsATable) {
    HttpServer server;
    server.Handle("/table", [](const HttpServer::Request&, HttpServer::Response& response) {
        response.body = "id\tprice\r\na\t1\r\n";
    });
    server.Start();
    auto download = [](const std::string& url) {
        std::string result;
        // The callback gets either rows or an error, and result keeps whichever came as text.
        DataTableExtend::DownLoadTableConfig<ItemDataGenerate>(url, [&](const auto& rows, const auto& error) {
            result = rows ? "rows: " + std::to_string(rows->size()) : "error: " + error.value();
        });
        // The answer is delivered while the client is being updated, so the test has to keep
        // calling it. It stops after 100 turns at the latest, and then result is empty and the
        // comparison fails.
        for (int i = 0; i < 100 && result.empty(); i++)
            HttpClient::WaitAndUpdate(0.1);
        return result;
    };
    EXPECT_EQ(download(server.GetUrl("/table")), "rows: 1");
    EXPECT_THAT(download(server.GetUrl("/missing")), testing::StartsWith("error: "));
    EXPECT_EQ(download(""), "error: url is null");
}

}  // namespace
