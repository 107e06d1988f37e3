#include "localserver/RuleCheck.h"

#include <gmock/gmock.h>

#include "tests/localserver/TestRules.h"

static std::string MistakesAfter(const std::string& text, const std::string& from, const std::string& to) {
    std::string all;
    try {
        for (const RuleMistake& mistake : FindRuleMistakes(TablesWithSlip(text, from, to)))
            all += Concat(mistake.what(), "\n");
    } catch (const RuleMistake& mistake) {
        all = Concat(mistake.what(), "\n");
    }
    return all;
}

TEST(RuleCheck, NamesEachWordThatTheServerDoesNotKnow) {
    const struct {
        const char *text, *from, *to, *mistake;
    } cases[] = {
        {"CardRule", "Slashing\thit Damage", "Slashing\thti Damage", "Slashing.Put: there is no verb hti"},
        {"CardRule", "Slashing\thit Damage", "Slashing\thit Recover",
         "Slashing.Put: there is no value Recover"},
        {"CardRule", "?target.Low hit", "?target.Low;hit",
         "Execute.Put: a condition stands alone: ?target.Low"},
        {"CardRule", "lose BuffCount;hit Damage", "lose;hit Damage 1 2",
         "BloodBlade.Put: hit has a word too many: 2"},
        {"CardRule", "?target.Low", "?target.Lwo", "Execute.Put: there is no value target.Lwo"},
        {"CardRule", "buff FragileBuff", "buff FragilBuff", "HeavyBlow.Put: BuffData has no row FragilBuff"},
        {"CardRule", "choose deck", "choose deks",
         "Foresight.Put: there is no deks, only deck, hand, discard"},
        {"CardRule", "\nWound\t", "\nWuond\t", "Wuond: CardData has no row Wuond"},
        {"BuffRule", "\tHalf", "\tHlaf", "BurnBuff.Fade: there is no value Hlaf"},
        {"TrapRule", "hurt 6", "hurt", ""},  // that is 1
        {"TrapRule", "buff Poison 5", "buff", "PoisonTrap.Steps: buff lacks a word"},
        {"PetRule", "draw Number_2", "draw Number_5", "Pet_01.Skill_2: there is no value Number_5"},
        {"RelicRule", "create Wound", "create Wuond", "DragonHeart.Steps: CardData has no row Wuond"},
        {"RelicRule", "ChangeMaxHP 8", "heal 8", "WarriorBelt.Steps: there is no verb heal"},
        {"RelicRule", "Rest 12", "Rset 12",
         "HerbPouch.Gives: there is no Rset, only Energy, Draw, Gold, Rest, Choice, Discount"},
        {"RelicRule", "FightStart\t\tdraw 1", "\t\tdraw 1",
         "MageOrb.Steps: the column When says no moment for this"},
        {"MonsterData", "summon Bat", "summon Bta", "VampireLord.Damages: MonsterData has no row Bta"},
        {"MonsterData", "talk Goblin_Flee", "talk Goblin",
         "Goblin.Damages: there is no text CharacterTalk/Goblin"},
        {"RandomMonsterData", "Jungle_1\tWolf", "Jungle_1\tWlof",
         "Jungle_1.mosterArray: MonsterData has no row Wlof"},
        {"LevelRule", "|Jungle_Elite2", "|Jungle_Elite9",
         "-1_0.LittleBoss: RandomMonsterData has no row Jungle_Elite9"},
        {"ProfessionRule", "QuickShot", "QuickShto", "Hunter.Cards: CardData has no row QuickShto"},
        {"GiftCodeRule", "Coin 200", "Cion 200",
         "WELCOME.Rewards: there is no Cion, only Coin, Debris, CardPackage, Card, Relic"},
        {"GiftCodeRule", "2 CardBag", "2 CardBga", "WELCOME.Rewards: the store has no package \"CardBga\""},
        {"DailyTaskData", "CardPackage\t1\t25\tCardBag", "CardPackage\t1\t25\t",
         "KillMonster_2.CardPackageID: the store has no package \"\""},
        {"AchievementRewardData", "SecondWind", "SecondWin",
         "Reward_3.AwardKey: CardData has no row SecondWin"},
        {"TreasureChestData", "\tBoss|Rare", "\tBoss|Raer",
         "Boss.relicTypes: there is no Raer, only Original, General, Advanced, Rare, Boss, Event, Shop, "
         "Curse"},
        {"GameEventNodeData", "Event|", "Evnt|",
         "All.randomEventType: there is no Evnt, only LittleMonsters, LittleBoss, Boss, Bonfire, Event, "
         "Shop, TreasureChest"},
        {"StartPresentData", "\"Rare\"", "\"Raer\"",
         "present 5: there is no Raer, only Original, General, Advanced, Rare, Boss, Event, Shop, Curse"},
        {"Event_Priest", "RemoveChosenCards", "RemoveCards",
         "page 0, option 0: there is no verb RemoveCards"},
        {"Event_Priest", "HaveHP", "HasHP", "page 0, option 1: there is no verb HasHP"},
        {"Event_Priest", "ItemID\": 2", "ItemID\": 7", "page 0, option 1: there is no page 7"},
        {"Event_Caravan", "instertGameKey\": \"", "instertGameKey\": \"Jungel_1",
         "page 0, option 0, instertGameKey: RandomMonsterData has no row Jungel_1"},
        {"Event_Caravan", "\"3\"", "\"7\"", "page 0, option 0, miniGameParas: there is no page 7"},
        {"Event_StuckChest", "\"2\"", "\"7\"", "page 0, option 0, miniGameParas: there is no page 7"},
        {"Event_StuckChest", "\"0\",", "\"easy\",",
         "page 0, option 0, miniGameParas: Input string was not in a correct format: easy"},
        {"MiniGame_TheLuckyRoller", "GoldPouch", "GoldPuoch", "prize 1: CardData has no row GoldPuoch"},
        {"MiniGame_TheLuckyRoller", R"([\"General\"])", "[]", "prize 2: it has no values"},
    };
    for (const auto& slip : cases) {
        const std::string expected = *slip.mistake ? Concat(slip.text, ": ", slip.mistake, "\n") : "";
        EXPECT_EQ(MistakesAfter(slip.text, slip.from, slip.to), expected);
    }
}

TEST(RuleCheck, NamesEachRowThatIsMissing) {
    const struct {
        const char *text, *from, *to, *mistakes;
    } cases[] = {
        {"LevelRule", "\n1_2\t", "\n1_3\t", "LevelRule: 1_2: LevelRule has no row 1_2\n"},
        {"TreasureChestData", "\nBoss\t", "\nBos\t",
         "TreasureChestData: Boss: TreasureChestData has no row Boss\n"},
        {"RelicTypePriceData", "\nShop\t", "\nShpo\t",
         "GameShopData: default.randomRelicType: RelicTypePriceData has no row Shop\n"},
        {"DebrisUnlockCardData", "\nBlue\t", "\nBleu\t",
         "DebrisUnlockCardData: Blue: DebrisUnlockCardData has no row Blue\n"},
        {"GiftData", "\nGift_Road\t", "\nGift_Raod\t",
         "StoreData: Gift_Road: GiftData has no row Gift_Road\n"},
        {"MysteryShopData", "\nHourglass\t", "\nHourglas\t",
         "MysteryShopData: Hourglas.key: RelicData has no row Hourglas\n"
         "GiftData: Gift_Big.Relic: MysteryShopData has no row Hourglass\n"},
    };
    for (const auto& slip : cases)
        EXPECT_EQ(MistakesAfter(slip.text, slip.from, slip.to), slip.mistakes);
}

TEST(RuleCheck, NamesTheCellOfATextThatIsMissing) {
    EXPECT_THAT(MistakesAfter("LevelRule", "MapSetting_1", "MapSetting_9"),
                testing::StartsWith("LevelRule: 0_1.MapSetting: "));
    EXPECT_THAT(MistakesAfter("Event_StuckChest", "MiniGame_ClickGame", "MiniGame_ClikGame"),
                testing::StartsWith("Event_StuckChest: page 0, option 0, instertGameKey: "));
}

TEST(RuleCheck, TasksAndAchievementsNeedADeedThatIsCounted) {
    for (const std::string text : {"DailyTaskData", "AchievementData"})
        EXPECT_THAT(MistakesAfter(text, "\nKillBoss", "\nKilBoss"),
                    testing::HasSubstr("there is no KilBoss, only KillMonster, KillBoss, "));
    EXPECT_EQ(MistakesAfter("DailyTaskData", "\tWinHard_Growth_5", "\tWinHard_5"),
              "DailyTaskData: WinNormal_Growth_4.NextTask: DailyTaskData has no row WinHard_5\n");
}
