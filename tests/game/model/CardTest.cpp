/*
 * Checks how a card gets its cost, rule text, colours and prices from table cells that list one
 * value per level. Each test writes its own small tables through ModelTest, then builds cards at
 * chosen levels and compares the results. The tables must be added before the first card is made,
 * since the cards read them.
 */
#include "game/model/fight/FightCardInfo.h"
#include "tests/game/model/ModelTest.h"

namespace {

class CardTest : public ModelTest {
protected:
    // The coloured value is followed by a no-break space in a colour tag of its own, which is part
    // of the expected text.
    static std::string Better(const std::string& value) {
        return "<color=#62fe62>" + value + "</color><color=#BEA379FF>\u00A0</color>";
    }
    static std::string Worse(const std::string& value) {
        return "<color=#FF4133>" + value + "</color><color=#BEA379FF>\u00A0</color>";
    }
};

}  // namespace

TEST_F(CardTest, CostAndValuesFollowTheLevel) {
    AddCards({{"Strike", {{"Cost", "3|2|1|0"}, {"Damage", "6|8"}, {"Loss", "5"}}}},
             "deals |Damage|, lasts |LossCount|");
    struct Case {
        int level, cost;
        std::string text;
    };
    // Levels outside a list take its nearest end. Level -1 reads the first cost, 3, and level 4
    // reads the last, 0. Damage has only two entries, so it stays at 8 from level 1 on.
    for (const Case& wanted : {Case{-1, 3, "deals 6, lasts 5"}, Case{0, 3, "deals 6, lasts 5"},
                               Case{1, 2, "deals 8, lasts 5"}, Case{4, 0, "deals 8, lasts 5"}}) {
        GameCardInfo card("Strike", wanted.level, nullptr);
        EXPECT_EQ(card.cost, wanted.cost);
        EXPECT_EQ(card.GetDescribe(), wanted.text);
    }
    GameCardInfo card("Strike");
    card.lossCount = 2;
    // The description pairs are built from the card's fields, so a changed field shows only after
    // a refresh. 2 is below the 5 of the table and is coloured as worse.
    card.RefreshCardInfo();
    EXPECT_EQ(*card.describe, (std::vector<std::string>{"Damage", "6", "LossCount", "2"}));
    EXPECT_EQ(card.GetDescribe(), "deals 6, lasts " + Worse("2"));
}

TEST_F(CardTest, ValuesAreColouredAgainstTheEarlierStateOrTheTable) {
    AddCards({{"Strike", {{"Damage", "6|8|4"}}}}, "|Damage|");
    auto first = MakePtr<GameCardInfo>("Strike", 0, nullptr);
    // The third argument is the state to compare with. Against the 6 of level 0, 8 is better and 4
    // is worse.
    EXPECT_EQ(GameCardInfo("Strike", 1, first).GetDescribe(), Better("8"));
    EXPECT_EQ(GameCardInfo("Strike", 2, first).GetDescribe(), Worse("4"));

    FightCardInfo fight;
    fight.key = "Strike";
    // Without an earlier state the table's 6 is the measure. An equal value stays plain, and so
    // does one that isn't a number.
    for (const auto& [value, text] : {std::pair{"6", std::string("6")},
                                      {"9", Better("9")},
                                      {"1", Worse("1")},
                                      {"odd", std::string("odd")}}) {
        fight.describe = {"Damage", value};
        fight.Init();
        EXPECT_EQ(fight.GetDescribe(), text);
    }
}

TEST_F(CardTest, PricesEndAtTheHighestLevel) {
    AddCards({{"Strike", {{"qualityType", "Blue"}}}, {"Curse", {{"CardType", "Disturb"}}}}, "");
    AddTable<DebrisUnlockCardDataGenerate>("DebrisUnlockCardData",
                                           {{"Blue", {{"debris", "50"}, {"LevelUpPrice", "10|20|30|40"}}}});
    struct Case {
        int level, nextInFight, next, priceInFight, price;
    };
    // -1 stands for no next level or no price. Outside a fight level 3 is the end, inside it is
    // level 4. At level 2 both ways lead to 3 for 30, the third price, while at level 3 only the
    // fight offers level 4 for 40. The step from -1 to 0 has no price.
    for (const Case& wanted : {Case{-2, -1, -1, -1, -1}, Case{-1, 0, 0, -1, -1}, Case{0, 1, 1, 10, 10},
                               Case{2, 3, 3, 30, 30}, Case{3, 4, -1, 40, -1}, Case{4, -1, -1, -1, -1}}) {
        SCOPED_TRACE(wanted.level);
        FightCardInfo card(MakePtr<GameCardInfo>("Strike", wanted.level, nullptr));
        EXPECT_EQ(card.GetNextLevel(true), wanted.nextInFight);
        EXPECT_EQ(card.GetNextLevel(false), wanted.next);
        EXPECT_EQ(card.GetLevelUpPrice(true), wanted.priceInFight);
        EXPECT_EQ(card.GetLevelUpPrice(false), wanted.price);
        EXPECT_EQ(card.GetUnlockPrice(), 50);
        EXPECT_EQ(card.CanLevelUP(), wanted.level < 4);
    }
    EXPECT_FALSE(GameCardInfo("Curse").CanLevelUP());
}
