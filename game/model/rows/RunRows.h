#pragma once

// The tables of a run: chapters, difficulties, story talks and what its rooms offer.

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"
#include "game/model/Enumerations.h"

// A chapter; the row key is its number. The talk lists hold one story talk id a level.
struct ChapterGenerate : TableRow<ChapterGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_BgTexture;
    std::vector<int> m_StoryTalkStart;
    std::vector<int> m_StoryTalkEnd;
    int m_LevelNum = 0;  // 1 to 3: above that, the local server never ends a run
};
BOOST_DESCRIBE_STRUCT(ChapterGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_BgTexture, m_StoryTalkStart, m_StoryTalkEnd, m_LevelNum))

// A difficulty as the run setup shows it.
struct DifficultyModeDataGenerate : TableRow<DifficultyModeDataGenerate> {
    std::string m_key;
    GameDifficulty m_difficultyType = GameDifficulty::Normal;
    std::string m_title;
    std::string m_description;
};
BOOST_DESCRIBE_STRUCT(DifficultyModeDataGenerate, (DataGenerateBase),
                      (m_key, m_difficultyType, m_title, m_description))

// One speaker's lines in a story talk; all rows with the same ID make the talk.
struct StoryTalkDataGenerate : TableRow<StoryTalkDataGenerate> {
    std::string m_key;
    int m_ID = 0;
    std::string m_Name;
    std::string m_HeadIcon;
    bool m_IsLeft = false;
    std::vector<std::string> m_Content;
};
BOOST_DESCRIBE_STRUCT(StoryTalkDataGenerate, (DataGenerateBase),
                      (m_key, m_ID, m_Name, m_HeadIcon, m_IsLeft, m_Content))

// An option of a bonfire room.
struct BonfireEventConfigDataGenerate : TableRow<BonfireEventConfigDataGenerate> {
    std::string m_key;
    std::string m_IconName;
    std::string m_titleName;
    bool m_openState = false;
    int m_maxCanUseTimes = 0;
    std::string m_description;
    std::string m_hint;
};
BOOST_DESCRIBE_STRUCT(BonfireEventConfigDataGenerate, (DataGenerateBase),
                      (m_key, m_IconName, m_titleName, m_openState, m_maxCanUseTimes, m_description, m_hint))

// A kind of reward after a fight.
struct RewardItemDataGenerate : TableRow<RewardItemDataGenerate> {
    std::string m_key;
    std::string m_iconName;
    std::string m_description;
};
BOOST_DESCRIBE_STRUCT(RewardItemDataGenerate, (DataGenerateBase), (m_key, m_iconName, m_description))

// A hint shown with the rewards.
struct TipsDataGenerate : TableRow<TipsDataGenerate> {
    std::string m_key;
    std::string m_Info;
};
BOOST_DESCRIBE_STRUCT(TipsDataGenerate, (DataGenerateBase), (m_key, m_Info))

// Which relic types a chest draws from.
struct TreasureChestDataGenerate : TableRow<TreasureChestDataGenerate> {
    std::string m_key;
    std::vector<std::string> m_relicTypes;
    std::vector<int> m_probabilitys;
};
BOOST_DESCRIBE_STRUCT(TreasureChestDataGenerate, (DataGenerateBase), (m_key, m_relicTypes, m_probabilitys))

// The price range of a relic type.
struct RelicTypePriceDataGenerate : TableRow<RelicTypePriceDataGenerate> {
    std::string m_key;
    std::string m_description;
    int m_minPrice = 0;
    int m_maxPrice = 0;
};
BOOST_DESCRIBE_STRUCT(RelicTypePriceDataGenerate, (DataGenerateBase),
                      (m_key, m_description, m_minPrice, m_maxPrice))

// The qualities of the cards offered after a fight.
struct RewardCardDataGenerate : TableRow<RewardCardDataGenerate> {
    std::string m_key;
    int m_chapter = 0;
    int m_level = 0;
    int m_extent = 0;
    MonsterType m_monsterType = MonsterType::LittleMonsters;
    std::vector<std::string> m_randomCardQualityType;
    std::vector<int> m_randomCardQualityProbability;
};
BOOST_DESCRIBE_STRUCT(RewardCardDataGenerate, (DataGenerateBase),
                      (m_key, m_chapter, m_level, m_extent, m_monsterType, m_randomCardQualityType,
                       m_randomCardQualityProbability))

// The stock of the run shop.
struct GameShopDataGenerate : TableRow<GameShopDataGenerate> {
    std::string m_key;
    int m_chapter = 0;
    int m_level = 0;
    std::vector<std::string> m_randomCardQualityType;
    std::vector<int> m_randomCardQualityProbability;
    int m_removeCardBasePrice = 0;
    int m_removeCardRisePricePerUse = 0;
    int m_upgradeCardBasePrice = 0;
    int m_sellNeutralityCardNumber = 0;
    int m_upgradeCardRisePricePerUse = 0;
    int m_sellProfessionCardNumber = 0;
    std::vector<std::string> m_randomRelicType;
    std::vector<int> m_randomRelicTypeWeight;
    int m_randomRelicNumber = 0;
};
BOOST_DESCRIBE_STRUCT(GameShopDataGenerate, (DataGenerateBase),
                      (m_key, m_chapter, m_level, m_randomCardQualityType, m_randomCardQualityProbability,
                       m_removeCardBasePrice, m_removeCardRisePricePerUse, m_upgradeCardBasePrice,
                       m_sellNeutralityCardNumber, m_upgradeCardRisePricePerUse, m_sellProfessionCardNumber,
                       m_randomRelicType, m_randomRelicTypeWeight, m_randomRelicNumber))

// Where a story event can be met.
struct DialogGameDataGenerate : TableRow<DialogGameDataGenerate> {
    std::string m_key;
    int m_chapter = 0;
    int m_level = 0;
    std::string m_description;
    EventRarityType m_eventRarityType = EventRarityType::White;
    std::vector<std::string> m_UseProfession;
    bool m_haveRelicEvent = false;
    bool m_DiscardState = false;
};
BOOST_DESCRIBE_STRUCT(DialogGameDataGenerate, (DataGenerateBase),
                      (m_key, m_chapter, m_level, m_description, m_eventRarityType, m_UseProfession,
                       m_haveRelicEvent, m_DiscardState))

// What an event room turns into.
struct GameEventNodeDataGenerate : TableRow<GameEventNodeDataGenerate> {
    std::string m_key;
    int m_chapter = 0;
    int m_level = 0;
    std::vector<std::string> m_randomEventType;
    std::vector<std::string> m_randomEventTypeProbability;
};
BOOST_DESCRIBE_STRUCT(GameEventNodeDataGenerate, (DataGenerateBase),
                      (m_key, m_chapter, m_level, m_randomEventType, m_randomEventTypeProbability))
