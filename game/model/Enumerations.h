#pragma once

// The enumerations that the server's records and the data tables share. The server and the tables write a
// value by its member name, so names, order and slips are fixed.

#include <boost/describe/enum.hpp>

// --- Accounts and devices ---

// Where an account comes from.
enum class LoginPlatform {
    AccountLogin,
    Tourist,
    WeiXin,
    QQ,
    XiaoMi,
    Google,
    Apple,
    FaceBook,
    mVarnet,
    OPPO,
    VIVO,
    HuaWei,
    HuaWei3,
    HuaWei4,
    UC,
    Baidu,
    m360,
    BiLiBiLi,
    Meizu,
    Coolpad,
    Lenovo,
    Gionee,
    Huluxia,
    YSDK,
    Steam,
    OKJOY,
    Play68,
    MG,
    Transsion
};
BOOST_DESCRIBE_ENUM(LoginPlatform, AccountLogin, Tourist, WeiXin, QQ, XiaoMi, Google, Apple, FaceBook,
                    mVarnet, OPPO, VIVO, HuaWei, HuaWei3, HuaWei4, UC, Baidu, m360, BiLiBiLi, Meizu, Coolpad,
                    Lenovo, Gionee, Huluxia, YSDK, Steam, OKJOY, Play68, MG, Transsion)

// Whether the player's identity has been checked.
enum class RealNameStatus { IsRealName, NotRealName, NotNeed };
BOOST_DESCRIBE_ENUM(RealNameStatus, IsRealName, NotRealName, NotNeed)

// --- A run and its map ---

enum class GameDifficulty { Normal, Hard, Hero };
BOOST_DESCRIBE_ENUM(GameDifficulty, Normal, Hard, Hero)

enum class GamePlayModeType { Normal, Endless };
BOOST_DESCRIBE_ENUM(GamePlayModeType, Normal, Endless)

enum class ActivityModeType { None, WeeklyChallenge, Festival };
BOOST_DESCRIBE_ENUM(ActivityModeType, None, WeeklyChallenge, Festival)

// Also names the rows of the profession table.
enum class ProfessionType { Hunter, Curse, Neutrality, Mage };
BOOST_DESCRIBE_ENUM(ProfessionType, Hunter, Curse, Neutrality, Mage)

// The kind of room behind a map node.
enum class MapItemType { LittleMonsters, LittleBoss, Boss, Bonfire, Event, Shop, TreasureChest };
BOOST_DESCRIBE_ENUM(MapItemType, LittleMonsters, LittleBoss, Boss, Bonfire, Event, Shop, TreasureChest)

// What a bonfire offers; also names the rows of its table.
enum class BonfireEventType {
    Rest,
    UpgradeCard,
    Relic_Get,
    MaxHP_Get,
    RemoveCard,
    PetRemain,
    RecoverPotionCard
};
BOOST_DESCRIBE_ENUM(BonfireEventType, Rest, UpgradeCard, Relic_Get, MaxHP_Get, RemoveCard, PetRemain,
                    RecoverPotionCard)

// What a story event can put between two of its pages.
enum class DialogInsertGameType { None, miniGame, Fight };
BOOST_DESCRIBE_ENUM(DialogInsertGameType, None, miniGame, Fight)

// What is done with the cards that a card service asks for.
enum class GameServiceType { AddCard, RemoveCard, UpgradeCard };
BOOST_DESCRIBE_ENUM(GameServiceType, AddCard, RemoveCard, UpgradeCard)

// The lines of the reward after a fight.
enum class RewardItemsType { Money, Card, PetRemain };
BOOST_DESCRIBE_ENUM(RewardItemsType, Money, Card, PetRemain)

// What the run's shop sells.
enum class GoodsType { Card, Relic, RemoveCard, UpgradeCard };
BOOST_DESCRIBE_ENUM(GoodsType, Card, Relic, RemoveCard, UpgradeCard)

// --- Why a value changed; decides how the change is shown ---

enum class GameCauseChangeType {
    Event,
    FightFinish,
    FightReward,
    TreasureChests,
    Store,
    CardEffect,
    RelicEffect,
    Bonfire,
    StartPresent,
    Fight,
    NewGameStart,
    NewLevel,
    None
};
BOOST_DESCRIBE_ENUM(GameCauseChangeType, Event, FightFinish, FightReward, TreasureChests, Store, CardEffect,
                    RelicEffect, Bonfire, StartPresent, Fight, NewGameStart, NewLevel, None)

enum class UserCauseChangeType {
    None,
    OpenCardPackage,
    CardBagStore,
    PetStore,
    MysteryShop,
    Settlement,
    DailyTask,
    Announcement,
    Rank,
    Handbook,
    Resurgence,
    RedeemCode,
    Achievement,
    Rename,
    AD
};
BOOST_DESCRIBE_ENUM(UserCauseChangeType, None, OpenCardPackage, CardBagStore, PetStore, MysteryShop,
                    Settlement, DailyTask, Announcement, Rank, Handbook, Resurgence, RedeemCode, Achievement,
                    Rename, AD)

// --- Between runs ---

enum class RankType { Weekly, Total, WeeklyChallenge };
BOOST_DESCRIBE_ENUM(RankType, Weekly, Total, WeeklyChallenge)

enum class UserRewardType { Coin, Debris, CardPackage, Card, Relic };
BOOST_DESCRIBE_ENUM(UserRewardType, Coin, Debris, CardPackage, Card, Relic)

// When goods of a server-defined shop can be bought.
enum class GoodsBuyTimeLimitType { Forever, TimeRange, PerTime };
BOOST_DESCRIBE_ENUM(GoodsBuyTimeLimitType, Forever, TimeRange, PerTime)

// --- Fights ---

enum class Camp { Player, Enemy };
BOOST_DESCRIBE_ENUM(Camp, Player, Enemy)

enum class FightResult { None, PlayerWin, PlayerFailure, PlayerEscape };
BOOST_DESCRIBE_ENUM(FightResult, None, PlayerWin, PlayerFailure, PlayerEscape)

// The kind of a fight event; each kind but Attack has its own record.
enum class EffectType {
    Character,
    Attack,
    Pet,
    NumberChange,
    BuffChange,
    TrapChange,
    Card,
    Turn,
    Relic,
    Intention,
    Control,
    SelectCard
};
BOOST_DESCRIBE_ENUM(EffectType, Character, Attack, Pet, NumberChange, BuffChange, TrapChange, Card, Turn,
                    Relic, Intention, Control, SelectCard)

enum class CharacterAnimType { Attack, Skill, Die, Create, Escape, Hide, Talk, Resurgence };
BOOST_DESCRIBE_ENUM(CharacterAnimType, Attack, Skill, Die, Create, Escape, Hide, Talk, Resurgence)

enum class PetEventType { CountChange, PetAnim };
BOOST_DESCRIBE_ENUM(PetEventType, CountChange, PetAnim)

enum class NumberChangeType { Hp, MaxHp, Armor, ActionPoint, MaxActionPoint, Strength, Wisdom, Skill };
BOOST_DESCRIBE_ENUM(NumberChangeType, Hp, MaxHp, Armor, ActionPoint, MaxActionPoint, Strength, Wisdom, Skill)

enum class BuffChangeType { Add, Remove, Change, CountChange, TimeChange, Trigger, None };
BOOST_DESCRIBE_ENUM(BuffChangeType, Add, Remove, Change, CountChange, TimeChange, Trigger, None)

enum class TrapChangeType { Add, Trigger, Break, Remove };
BOOST_DESCRIBE_ENUM(TrapChangeType, Add, Trigger, Break, Remove)

enum class CardEventType {
    Shuffle,
    Put,
    PutFail,
    Draw,
    Discard,
    LevelUp,
    CemeteryToDeck,
    CostAndCanPutChange,
    Create,
    Consume,
    LimitChange,
    Refresh,
    Trigger,
    Show,
    ShowEffect,
    Neutralize,
    Loss,
    ChangeDescription
};
BOOST_DESCRIBE_ENUM(CardEventType, Shuffle, Put, PutFail, Draw, Discard, LevelUp, CemeteryToDeck,
                    CostAndCanPutChange, Create, Consume, LimitChange, Refresh, Trigger, Show, ShowEffect,
                    Neutralize, Loss, ChangeDescription)

// The pile that a created card goes to.
enum class CreateCardPosition { Hand, Deck, cemetery };
BOOST_DESCRIBE_ENUM(CreateCardPosition, Hand, Deck, cemetery)

enum class RelicAnimType { CountChange, Trigger };
BOOST_DESCRIBE_ENUM(RelicAnimType, CountChange, Trigger)

enum class TurnAnimType { FightStart, TurnStart, TurnEnd, FightEnd };
BOOST_DESCRIBE_ENUM(TurnAnimType, FightStart, TurnStart, TurnEnd, FightEnd)

// What a monster announces for its next turn; also names the rows of the intention table.
enum class IntentionType {
    Attack_Low,
    Attack_Lows,
    Attack_Middle,
    Attack_Middles,
    Attack_High,
    Attack_Highs,
    AttackBuff,
    AttackDebuff,
    DefenseAttack,
    Defense,
    DefenseSkill_Buff,
    DefenseSkill_Debuff,
    Skill_Buff,
    Skill_Debuff,
    UnKnow,
    Frost
};
BOOST_DESCRIBE_ENUM(IntentionType, Attack_Low, Attack_Lows, Attack_Middle, Attack_Middles, Attack_High,
                    Attack_Highs, AttackBuff, AttackDebuff, DefenseAttack, Defense, DefenseSkill_Buff,
                    DefenseSkill_Debuff, Skill_Buff, Skill_Debuff, UnKnow, Frost)

// What made a rule of the fight act.
enum class Cause { System, Operation, CardCost, CardEffect, Buff, Trap, MonsterAttack, Pet };
BOOST_DESCRIBE_ENUM(Cause, System, Operation, CardCost, CardEffect, Buff, Trap, MonsterAttack, Pet)

// --- Data tables ---

enum class CardType { Attack, Skill, Defense, Disturb, Treasure };
BOOST_DESCRIBE_ENUM(CardType, Attack, Skill, Defense, Disturb, Treasure)

// Also names the rows of the card price table.
enum class CardQualityType { White, Blue, Purple, Golden };
BOOST_DESCRIBE_ENUM(CardQualityType, White, Blue, Purple, Golden)

enum class MonsterType { LittleMonsters, LittleBoss, Boss };
BOOST_DESCRIBE_ENUM(MonsterType, LittleMonsters, LittleBoss, Boss)

enum class RelicType { Original, General, Advanced, Rare, Boss, Event, Shop, Curse };
BOOST_DESCRIBE_ENUM(RelicType, Original, General, Advanced, Rare, Boss, Event, Shop, Curse)

enum class DailyTaskAwardType { Coin, Debris, CardPackage };
BOOST_DESCRIBE_ENUM(DailyTaskAwardType, Coin, Debris, CardPackage)

enum class AchievementType { Active, Fight, Unknown, GrowUp, Pass };
BOOST_DESCRIBE_ENUM(AchievementType, Active, Fight, Unknown, GrowUp, Pass)

enum class EventRarityType { White, Blue, Purple, Golden };
BOOST_DESCRIBE_ENUM(EventRarityType, White, Blue, Purple, Golden)

// The tabs of the store.
enum class ProductsType { None, Coin, CardBag, Gift };
BOOST_DESCRIBE_ENUM(ProductsType, None, Coin, CardBag, Gift)

// What the player pays with: card fragments, the account's coins, or the run's money.
enum class PriceType { None, Debris, Coin, Money, Currency };
BOOST_DESCRIBE_ENUM(PriceType, None, Debris, Coin, Money, Currency)
