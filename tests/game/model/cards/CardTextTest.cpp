#include <gtest/gtest.h>

#include <map>

#include "framework/data/config/TextResources.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataManager.h"
#include "game/model/ModelTypes.h"
#include "game/model/cards/CardDescriptionManager.h"

namespace {

const std::string c_glow = "</color><color=#BEA379FF>\u00a0</color>";

std::string Coloured(const std::string& keyword) {
    return "<color=#FFFF00>" + keyword + c_glow;
}

class CardText : public testing::Test {
protected:
    void SetUp() override {
        RegisterModelTypes();
        texts = {
            {"cardkey", "key\tName\tDescription\n1\tKey/Poison\t\n2\tKey/Limit\t\n3\tKey/Nameless\t\n"},
            {"langdata_chinesesimplified_key", "key\tvalue\nPoison\tPoison\nLimit\tLimit\nNameless\tnull\n"},
            {"langdata_chinesesimplified_text",
             "key\tvalue\n"
             "Two\t{[0,1][A]}{[1,2][B]}\n"
             "Late\tbefore {[ 2 , 2 ][Poison of |Limit|, Limit, |Bait| Bait]} after\n"
             "Broken\t{[0][A]}\n"
             "Wild\t{[-2147483648,0][A]}\n"
             "New\t{[0,0][new]}\n"}};
        TextResources::SetSource({[this](const std::string& name) { return texts.count(Lower(name)) > 0; },
                                  [this](const std::string& name) { return texts.at(Lower(name)); },
                                  [](const std::string&, int) {}});
        DataManager::CleanCache();
        LanguageManager::Release();
        LanguageManager::SetIsInit(false);
        CardDescriptionManager::Clear();
        CardDescriptionManager::ClearNewCardDescribe();
    }
    static std::string Lower(std::string text) {
        for (char& c : text)
            c = char(std::tolower(static_cast<unsigned char>(c)));
        return text;
    }
    std::map<std::string, std::string> texts;
};

}  // namespace

TEST_F(CardText, EachLevelHasTheSegmentsOfItsRange) {
    auto text = [](int level) {
        return CardDescriptionManager::GetCardDescriptionByString("Text/Two", level);
    };
    EXPECT_EQ(text(0), "A");
    EXPECT_EQ(text(-3), "A");
    EXPECT_EQ(text(1), "A,B");
    EXPECT_EQ(text(2), "B");
    EXPECT_EQ(text(3), "Error : dont have card key :Text/Two  level :3");
}

TEST_F(CardText, KeywordsAreColouredAndValueKeysAreNot) {
    texts["cardkey"] += "4\tKey/Bait\t\n";
    texts["langdata_chinesesimplified_key"] += "Bait\tBait\n";
    auto text = [](int level) {
        return CardDescriptionManager::GetCardDescriptionByString("Text/Late", level);
    };
    EXPECT_EQ(text(0), "");
    EXPECT_EQ(text(2),
              Coloured("Poison") + " of |Limit|, " + Coloured("Limit") + ", |Bait| " + Coloured("Bait"));
}

TEST_F(CardText, ABrokenTemplateIsAnErrorOnTheCard) {
    for (std::string key : {"Text/Broken", "Text/Wild"})
        EXPECT_EQ(CardDescriptionManager::GetCardDescriptionByString(key, 0),
                  "Error : dont have card key :" + key + "  level :0");
}

TEST_F(CardText, OneCardCanHaveAnotherTextUntilTheFightEnds) {
    texts["carddata"] = "key\tDescribe\nSlashing\tText/Two\n";
    CardDescriptionManager::ChangeCardDescribe(7, "Text/New");
    EXPECT_EQ(CardDescriptionManager::GetDescription("Slashing", 0, 7), "new");
    EXPECT_NE(CardDescriptionManager::GetDescription("Slashing", 0, 8), "new");
    CardDescriptionManager::ClearNewCardDescribe();
    EXPECT_NE(CardDescriptionManager::GetDescription("Slashing", 0, 7), "new");
}
