/*
 * Checks how tab-separated tables are joined and verified before the game gets them. TableJoiner
 * merges files under one set of columns, or draws one language out of a table of texts, and
 * TableCheck then compares a joined table's cells with their column types and the known assets and
 * texts. Both throw an Error whose message must lead to the place of the mistake.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/Error.h"
#include "tools/packer/TableCheck.h"
#include "tools/packer/TableJoiner.h"

namespace {

using testing::HasSubstr;

TEST(Tables, SeveralFilesBecomeOneTable) {
    TableJoiner table;
    table.Add("fight/Card.txt", "key\tCost\tPicture\ntype\tInt\tString\ndefault\t1\nHit\t2\tA\nGuard\t\tB\n");
    table.Add("shop/Card.txt", "key\tPrice\ntype\tInt\r\ndefault\t0\r\nGift\t30\r\n");
    // Columns are joined in order of appearance, and cells that a file doesn't have stay empty.
    // Guard's empty Cost isn't filled from the default row either. Line ends become uniform, with
    // none after the last row.
    EXPECT_EQ(table.Join(),
              "key\tCost\tPicture\tPrice\r\ntype\tInt\tString\tInt\r\ndefault\t1\t\t0\r\nHit\t2\tA\t\r\nGuard"
              "\t\tB\t\r\nGift\t\t\t30");
}

TEST(Tables, ContradictionsNameBothPlaces) {
    // Each text clashes with first.txt: a key used twice, another type for Cost, another first
    // column, a row longer than its header. The second part of each pair must be in the message.
    const std::pair<const char*, const char*> cases[] = {
        {"key\tCost\nHit\t3", "first.txt:3"},
        {"key\tCost\ntype\tFloat", "second.txt:2"},
        {"id\tCost\nA\t3", "id"},
        {"key\tCost\nA\t3\t4", "more cells"},
    };
    for (const auto& [text, part] : cases) {
        TableJoiner table;
        table.Add("first.txt", "key\tCost\ntype\tInt\nHit\t2");
        try {
            table.Add("second.txt", text);
            ADD_FAILURE() << text;
        } catch (const Error& problem) {
            EXPECT_THAT(problem.what(), HasSubstr(part));
            EXPECT_THAT(problem.what(), HasSubstr("second.txt"));
        }
    }
}

TEST(Tables, OneFileHoldsAllLanguages) {
    TableJoiner table;
    table.Add("a.txt", "key\tChineseSimplified\tEnglish\nYes\t是\tYes\nNo\t否\t\n");
    // The file has no default row, so an empty one is added.
    EXPECT_EQ(table.JoinLanguage("ChineseSimplified"), "key\tvalue\r\ndefault\t\r\nYes\t是\r\nNo\t否");
    // "No" has an empty cell for English, which is an error rather than an empty text.
    EXPECT_THROW(table.JoinLanguage("English"), Error);
}

TEST(Tables, CellsMustFitTheirColumns) {
    Catalogue catalogue;
    catalogue.Add("Card_Hit", {"Sprite", "Texture"}, "test");
    std::set<std::string> texts{"Game_Card/Hit"};
    // Puts the rows under a fixed header and returns the message of the error, or nothing if they
    // pass.
    auto check = [&](const std::string& rows) -> std::string {
        try {
            TableCheck(catalogue, texts)
                .Run(
                    "key\tCost\tPicture\tName\tSteps\r\ntype\tInt\tString&Texture\tString&"
                    "LocalizedLanguage\tIntArray\r\n"
                    "default\t\tnull\tGame/Card/Hit\t1\r\n" +
                        rows,
                    "Card.txt");
        } catch (const Error& problem) {
            return problem.what();
        }
        return "";
    };
    // The picture is found although the catalogue spells it Card_Hit, and the text although it is
    // listed as Game_Card/Hit.
    EXPECT_EQ(check("A\t1\tcard_hit\tGame/Card/Hit\t1|2"), "");
    EXPECT_THAT(check("A\t1\tCard_Hot\t\t"), HasSubstr("A.Picture"));
    EXPECT_THAT(check("A\tone\t\t\t"), HasSubstr("\"one\""));
    // Cost is the one column here whose default is empty too, so an empty cell has no value to
    // fall back on.
    EXPECT_THAT(check("A\t\t\t\t"), HasSubstr("no default"));
    EXPECT_THAT(check("A\t1\t\tGame/Card/Hat\t"), HasSubstr("Game/Card/Hat"));
    // One bad element spoils the whole list.
    EXPECT_THAT(check("A\t1\t\t\t1|x"), HasSubstr("A.Steps"));
}

}  // namespace
