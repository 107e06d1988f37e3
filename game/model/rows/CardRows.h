#pragma once

// The tables of cards: what a card costs and does at each level, the keywords of card texts,
// and what unlocking and levelling cost by quality.

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"
#include "game/model/Enumerations.h"

// A card. The int lists hold one value a card level; a level beyond the list takes the last.
struct CardDataGenerate : TableRow<CardDataGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_Describe;
    std::string m_Profession;
    CardType m_CardType = CardType::Attack;
    std::vector<std::string> m_Tag;
    std::string m_MainPicture;
    std::string m_EffectID;
    std::vector<int> m_Damage;
    std::vector<int> m_Cost;
    bool m_NeedTarget = false;
    std::vector<int> m_Bait;
    std::vector<int> m_BuffCount;
    std::vector<std::string> m_BuffID;
    std::vector<int> m_BuffTime;
    std::vector<int> m_DrawCardNumber;
    std::vector<int> m_Wisdom;
    std::vector<int> m_Skill;
    int m_goodsPrice = 0;
    int m_MaxGoodsPrice = 0;
    CardQualityType m_qualityType = CardQualityType::White;
    std::string m_HurtEffect;
    std::vector<std::string> m_TrapID;
    std::vector<int> m_DamageCount;
    std::vector<int> m_Strength;
    std::vector<int> m_ActionPoint;
    bool m_CanPut = false;
    bool m_Limit = false;
    std::vector<int> m_LimitCount;
    std::vector<int> m_Loss;
    std::vector<std::string> m_SelfBuff;
    std::vector<int> m_Recover;
    std::string m_Package;
    float m_ShowTime = 0;
    bool m_CanUnlock = false;
    std::vector<std::string> m_Talk;
    bool m_WaitSelectCard = false;
    bool m_DiscardState = false;
};
BOOST_DESCRIBE_STRUCT(CardDataGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_Describe, m_Profession, m_CardType, m_Tag, m_MainPicture, m_EffectID,
                       m_Damage, m_Cost, m_NeedTarget, m_Bait, m_BuffCount, m_BuffID, m_BuffTime,
                       m_DrawCardNumber, m_Wisdom, m_Skill, m_goodsPrice, m_MaxGoodsPrice, m_qualityType,
                       m_HurtEffect, m_TrapID, m_DamageCount, m_Strength, m_ActionPoint, m_CanPut, m_Limit,
                       m_LimitCount, m_Loss, m_SelfBuff, m_Recover, m_Package, m_ShowTime, m_CanUnlock,
                       m_Talk, m_WaitSelectCard, m_DiscardState))

// A keyword of card texts: the language keys of its name and explanation.
struct CardKeyGenerate : TableRow<CardKeyGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_Description;
};
BOOST_DESCRIBE_STRUCT(CardKeyGenerate, (DataGenerateBase), (m_key, m_Name, m_Description))

// Prices of a card quality, in card fragments; the row key is the quality's name.
struct DebrisUnlockCardDataGenerate : TableRow<DebrisUnlockCardDataGenerate> {
    std::string m_key;
    int m_debris = 0;
    int m_unlockedCardCompensateSebris = 0;
    std::vector<int> m_LevelUpPrice;
    std::vector<int> m_LevelUpNumber;
};
BOOST_DESCRIBE_STRUCT(DebrisUnlockCardDataGenerate, (DataGenerateBase),
                      (m_key, m_debris, m_unlockedCardCompensateSebris, m_LevelUpPrice, m_LevelUpNumber))
