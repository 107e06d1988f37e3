/*
 * Checks the tab-separated table format: how headers, metadata lines and rows are parsed, how
 * typed cells are read with defaults, and how a table is written back. One sample table serves
 * both the reading and the writing test. Errors are compared by their text, since the message has
 * to lead to the line, column, key or table at fault.
 */
#include "framework/data/tables/DataTable.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Turns a thrown Error into its message, so that success and failure can be compared as strings;
// other exceptions pass through.
std::string ErrorOf(const std::function<void()>& action) {
    try {
        action();
    } catch (const Error& error) {
        return error.what();
    }
    return "no error";
}

// Packs the odd cases together: two unnamed columns at the end, note before type, a metadata line
// shorter than the header, a blank line, a surplus cell in row 1, a tab inside quotes, and a last
// row whose key is "type". That row comes after the data has begun, so it is data and not a second
// type line.
const char* const c_cards =
    "id\tname\tkind\tsteps\tpos\t\t\r\n"
    "note\tthe name\r\n"
    "type\tString&LocalizedLanguage\tEnum|CardType&TableKey\tIntArray[,;]\tVector2\r\n"
    "default\tNobody\tShop\t\t0,0\r\n"
    "\r\n"
    "1\tA\t\t1,2;3|4\t1,2.5\textra\r\n"
    "2\t\"B\tb\"\tBoss\t\t\t\r\n"
    "type\tC\t\t1\t1\r\n";

enum class Kind { Shop = 3, Boss = 4 };
BOOST_DESCRIBE_ENUM(Kind, Shop, Boss)

TEST(DataTable, ReadsHeadersInAnyOrderAndTypedCells) {
    Ptr<DataTable> table = DataTable::Analysis(c_cards);
    EXPECT_THAT(table->TableKeys, ElementsAre("id", "name", "kind", "steps", "pos"));
    EXPECT_THAT(table->TableIDs, ElementsAre("1", "2", "type"));
    EXPECT_EQ(table->GetFieldType("steps"), FieldType::IntArray);
    EXPECT_EQ(table->GetFieldType("id"), FieldType::String);
    EXPECT_EQ(table->GetArraySplitFormat("steps"), ",;");
    // A type cell can carry several parts: Enum|CardType&TableKey is the field type, the enum's
    // name after the bar and the asset type after the ampersand.
    EXPECT_EQ(*table->GetEnumType("kind"), "CardType");
    EXPECT_EQ(table->m_fieldAssetTypes.At("kind"), DataFieldAssetType::TableKey);
    EXPECT_EQ(*table->GetNote("name"), "the name");

    Ptr<SingleData> first = table->GetLineFromKey("1"), second = table->GetLineFromKey("2");
    table = nullptr;  // a row keeps its table
    EXPECT_EQ(first->GetString("name"), "A");
    // The quotes keep the tab from splitting the cell, and they remain part of the value.
    EXPECT_EQ(second->GetString("name"), "\"B\tb\"");
    // Row 1 leaves kind blank and so takes the column's default Shop; row 2 takes 0,0 for pos in
    // the same way.
    EXPECT_EQ(first->GetEnum<Kind>("kind"), Kind::Shop);
    EXPECT_EQ(second->GetEnum<Kind>("kind"), Kind::Boss);
    EXPECT_EQ(first->GetVector2("pos"), Vector2(1, 2.5f));
    EXPECT_EQ(second->GetVector2("pos"), Vector2(0, 0));
    using Steps = std::vector<std::vector<int>>;
    // The bar splits first, then the two characters of [,;] in turn: 1,2;3|4 gives 1,2;3 and 4,
    // then 1 and 2;3, then 2 and 3.
    EXPECT_EQ(first->GetArray<Steps>("steps"), (std::vector<Steps>{{{1}, {2, 3}}, {{4}}}));
}

TEST(DataTable, LineEndsAndBlankLinesDoNotMatter) {
    // Line feeds, carriage returns, both together and a leading byte order mark give the same
    // rows. The third text repeats the type line with an empty cell, which is accepted; a repeat
    // that sets a type is an error in the next test.
    for (std::string text :
         {"a\tb\n1\t2\n\n3\t4", "a\tb\r1\t2\r3\t4\r", "a\tb\ntype\tInt\ntype\t\n1\t2\n3\t4",
          "\xEF\xBB\xBF"
          "a\tb\r\n1\t2\r\n\r\n3\t4\r\n"}) {
        Ptr<DataTable> table = DataTable::Analysis(text);
        EXPECT_THAT(table->TableIDs, ElementsAre("1", "3"));
        EXPECT_EQ((*table)["3"].GetInt("b"), 4);
    }
}

TEST(DataTable, AMalformedTextGivesOneErrorThatNamesThePlace) {
    struct Case {
        const char* text;
        const char* error;
    } cases[] = {
        {"a\tb\r\n1\t2\r\n3", "错误位置：解析正文 行:2 列：1 key:->3<- PropertyName：->a<-\n"},
        {"a\tb\r\n1\t2\r\n1\t3\r\n", "already been added: 1"},
        {"a\tb\r\n\t\t\r\n", "Add SingleData fail! The dataTable dont have MainKey!"},
        {"a\tb\r\ntype\tint\r\n",
         "错误位置：解析类型 行:1 列：1 key:-><- PropertyName：-><-\nRequested value 'int'"},
        {"a\tb\r\ntype\tInt\r\ntype\tInt\r\n", "解析类型 行:2"},
        {"", "no error"},
        {"\r\n1", "dont have MainKey!"},
        {"\r\nfirst\tsecond", "key:->first<-"},
        {"a\tb\tc\r\ntype\tInt\t\r\ntype\t\tInt\r\n", "解析类型 行:2"},
    };
    for (const Case& bad : cases)
        EXPECT_THAT(ErrorOf([&] { DataTable::Analysis(bad.text); }), HasSubstr(bad.error)) << bad.text;
}

TEST(DataTable, WhatIsWrittenReadsTheSame) {
    Ptr<DataTable> table = DataTable::Analysis(c_cards);
    SingleData row;
    row.Set("id", "1");
    row.Set("name", "Nobody");
    row.Set("steps", "7");
    // Replaces row 1 as a whole: its old pos and steps do not survive.
    table->SetData(row);
    // The same object is changed and stored again. Rows 1 and 9 both appear in the output, so the
    // table must not share it with the caller.
    row.Set("id", "9");
    table->SetData(row);
    table->RemoveData("2");
    EXPECT_THROW(table->RemoveData("2"), Error);
    table->SetFieldType("pos", FieldType::Vector3);

    std::string text = DataTable::Serialize(*table);
    // Metadata comes out in a fixed order whatever the input had, and the unnamed columns and the
    // surplus cell are gone. The name Nobody equals the default and is written blank. The new key
    // 9 goes to the end.
    EXPECT_EQ(text,
              "id\tname\tkind\tsteps\tpos\r\n"
              "type\tString&LocalizedLanguage\tEnum|CardType&TableKey\tIntArray[,;]\tVector3\r\n"
              "note\tthe name\t\t\t\r\n"
              "default\tNobody\tShop\t\t0,0\r\n"
              "1\t\t\t7\t\r\n"
              "type\tC\t\t1\t1\r\n"
              "9\t\t\t7\t\r\n");
    // The three metadata lines are written even when there is nothing to put in them.
    EXPECT_EQ(DataTable::Serialize(*DataTable::Analysis("id\r\n1\r\n")),
              "id\r\ntype\r\nnote\r\ndefault\r\n1\r\n");
}

TEST(SingleData, AMissingOrMalformedCellNamesTableColumnAndRow) {
    Ptr<DataTable> table = DataTable::Analysis("id\tn\tv\ttext\tlist\r\nr\t\t1\tNULL\tNone\r\n");
    // Parsing a bare text sets no name, so the test gives one for the messages to show.
    table->m_tableName = "T";
    SingleData& row = (*table)["r"];
    // The cell is blank and the column has no default, so there is nothing to fall back on.
    EXPECT_EQ(ErrorOf([&] { row.GetInt("n"); }),
              "Don't Exist Value or DefaultValue TableName is :->T<- key : ->n<-  singleDataName : ->r<-");
    EXPECT_EQ(ErrorOf([&] { row.GetString("n"); }),
              "Don't Exist Value or DefaultValue by ->n<- TableName is : ->T<- singleDataName : ->r<-");
    EXPECT_THAT(
        ErrorOf([&] { row.GetIntArray("list"); }),
        HasSubstr("SingleData GetIntArray Error TableName is :->T<- key : ->list<-  singleDataName : ->r<- "
                  "content: ->None<- \n"));
    EXPECT_THAT(
        ErrorOf([&] { row.GetVector2("v"); }),
        HasSubstr("SingleData GetVector2 Error TableName is :->T<- key->v<-  singleDataName : ->r<- \n"
                  "ParseVector2: Don't convert value to Vector2 value:1\n"));
    // The word NULL in a cell means no value, which differs from a blank cell: it gives an empty
    // optional and no Error. In the list column, None is an empty string array but an error for an
    // int array.
    EXPECT_EQ(row.GetString("text"), std::nullopt);
    EXPECT_THAT(row.GetStringArray("list"), ElementsAre());
    EXPECT_THAT(ErrorOf([&] { row.GetArray("text"); }), HasSubstr("GetStringArray2"));
}

}  // namespace
