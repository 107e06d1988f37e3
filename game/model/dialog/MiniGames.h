#pragma once

// The settings and states of the mini-games that a story event can insert. A setting file names the class of
// its content, which must be derived from MiniGameContent; the states come from the server as the bytes of
// their JSON.

#include <string>
#include <vector>

#include "base/Types.h"
#include "base/Vectors.h"
#include "game/model/cards/GameCardInfo.h"

struct MiniGameContent {
    virtual ~MiniGameContent() = default;
};
BOOST_DESCRIBE_STRUCT(MiniGameContent, (), ())

// --- Tapping against the clock ---

struct MiniGameSettingData_ClickGameSettingData {
    int difficultyLevel = 0;
    float l_from = 0;
    Vector2 l_toV2{};
    float l_decSpeed = 0;
    float l_addSpeed = 0;
    Vector2 l_maxTimeV2{};
};
BOOST_DESCRIBE_STRUCT(MiniGameSettingData_ClickGameSettingData, (),
                      (difficultyLevel, l_from, l_toV2, l_decSpeed, l_addSpeed, l_maxTimeV2))

struct MiniGameSettingData_ClickGame : MiniGameContent {
    std::vector<Ptr<MiniGameSettingData_ClickGameSettingData>> settingData;
};
BOOST_DESCRIBE_STRUCT(MiniGameSettingData_ClickGame, (MiniGameContent), (settingData))

struct MiniGameSettingData_ClickGameRuntimeData {
    int difficultyLevel = 0;
    int endState = 0;  // 0: not played yet, -1: lost, anything else: won
};
BOOST_DESCRIBE_STRUCT(MiniGameSettingData_ClickGameRuntimeData, (), (difficultyLevel, endState))

// --- Finding a card again ---

enum class CardSelectType { Disturb, Golden, Purple, Blue, White };
BOOST_DESCRIBE_ENUM(CardSelectType, Disturb, Golden, Purple, Blue, White)

struct MiniGame_CardCreateSeeting {
    CardSelectType type = CardSelectType::Disturb;
    int number = 0;
};
BOOST_DESCRIBE_STRUCT(MiniGame_CardCreateSeeting, (), (type, number))

struct MiniGameSettingData_LuckyChooseCard : MiniGameContent {
    std::vector<MiniGame_CardCreateSeeting> datas;
};
BOOST_DESCRIBE_STRUCT(MiniGameSettingData_LuckyChooseCard, (MiniGameContent), (datas))

struct MiniGame_LuckyChooseCardRuntimeData {
    std::vector<Ptr<GameCardInfo>> allCards;
    std::vector<int> selectedCardIDs;
    int maxSelectNum = 0;
    int nowSelectNum = 0;
};
BOOST_DESCRIBE_STRUCT(MiniGame_LuckyChooseCardRuntimeData, (),
                      (allCards, selectedCardIDs, maxSelectNum, nowSelectNum))

// --- Rolling for a prize ---

enum class ItemType { None, Card, Relic, Money };
BOOST_DESCRIBE_ENUM(ItemType, None, Card, Relic, Money)

enum class ItemValueGetType { ConfirmValue, RandomValue };
BOOST_DESCRIBE_ENUM(ItemValueGetType, ConfirmValue, RandomValue)

struct ItemTypeData {
    ItemType itemType = ItemType::None;
    ItemValueGetType itemValueGetType = ItemValueGetType::ConfirmValue;
    std::vector<std::string> values;
    int probability = 0;
};
BOOST_DESCRIBE_STRUCT(ItemTypeData, (), (itemType, itemValueGetType, values, probability))

struct MiniGameSettingData_TheLuckyRoller : MiniGameContent {
    std::vector<ItemTypeData> itemTypeDatas;
};
BOOST_DESCRIBE_STRUCT(MiniGameSettingData_TheLuckyRoller, (MiniGameContent), (itemTypeDatas))

struct TheLuckyRollerRuntimeData {
    ItemType itemType = ItemType::None;
    std::string itemKey;
};
BOOST_DESCRIBE_STRUCT(TheLuckyRollerRuntimeData, (), (itemType, itemKey))
