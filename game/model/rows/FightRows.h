/*
 * Row classes that hold the static data of fights as plain fields, with no logic of their own.
 * Each derives from TableRow of itself and is followed by a Boost.Describe list of its fields,
 * which lets generic code reach them by name and type. RegisterRowTypes then makes each class
 * known to the type registry. Adding or renaming a column therefore means changing the field and
 * its description together. Rows refer to effects, icons and other assets by text and hold no
 * pointers to them, so they can be loaded without those assets.
 */
#pragma once

// The tables behind a fight: buffs, skill effects, monsters and their groups, traps, intentions,
// pets, relics and professions.

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"
#include "game/model/Enumerations.h"

// A buff: its icon and texts, and the effect it leaves on the character.
struct BuffDataGenerate : TableRow<BuffDataGenerate> {
    std::string m_key;
    // False unless the table says otherwise, so a buff counts as not negative by default.
    bool m_negative = false;
    std::string m_Icon;
    std::string m_Description;
    bool m_NumberChange = false;
    std::string m_Name;
    bool m_ShowTime = false;
    std::string m_EFXName;
    Vector3 m_FXOffset;
    std::vector<std::string> m_TriggerTalk;
    bool m_NeedMirror = false;
};
BOOST_DESCRIBE_STRUCT(BuffDataGenerate, (DataGenerateBase),
                      (m_key, m_negative, m_Icon, m_Description, m_NumberChange, m_Name, m_ShowTime,
                       m_EFXName, m_FXOffset, m_TriggerTalk, m_NeedMirror))

// What a skill shows and plays, and how long the show waits between its hits.
struct SkillEffectDataGenerate : TableRow<SkillEffectDataGenerate> {
    std::string m_key;
    std::string m_Owner;
    std::string m_Name;
    // Kept as text, unlike the float list m_NumChangeChokeTime below. Changing the element type
    // also changes the type the description reports for this column.
    std::vector<std::string> m_cameraShakeTime;
    std::vector<std::string> m_SFX;
    std::vector<std::string> m_SFX_HP;
    std::vector<std::string> m_SFX_Armor;
    std::string m_ActionName;
    std::string m_HurtFX;
    // The spelling is part of the described name, so correcting it here also changes the name that
    // code working from the description sees.
    Vector3 m_HitFXOffest;
    std::string m_AttackFX;
    Vector3 m_AttackFXOffset;
    float m_AttackFXDelay = 0;
    // A list, because one skill can land several hits and each wait can differ.
    std::vector<float> m_NumChangeChokeTime;
    bool m_IsMirror_hit = false;
    float m_ChangeLifeTime = 0;
    int m_HitEFXNumMax = 0;
    std::string m_UIEFX;
    std::string m_UIEFXPos;
    std::string m_SkillEFX;
    Vector3 m_SkillEFXOffset;
    std::string m_BuffEffect;
};
// The macro turns each identifier into a name string and a member pointer, so a misspelt field
// fails to compile, while a forgotten one compiles and is silently absent from the description.
BOOST_DESCRIBE_STRUCT(SkillEffectDataGenerate, (DataGenerateBase),
                      (m_key, m_Owner, m_Name, m_cameraShakeTime, m_SFX, m_SFX_HP, m_SFX_Armor, m_ActionName,
                       m_HurtFX, m_HitFXOffest, m_AttackFX, m_AttackFXOffset, m_AttackFXDelay,
                       m_NumChangeChokeTime, m_IsMirror_hit, m_ChangeLifeTime, m_HitEFXNumMax, m_UIEFX,
                       m_UIEFXPos, m_SkillEFX, m_SkillEFXOffset, m_BuffEffect))

// A monster. The column of its last words ends with a blank in the table.
struct MonsterDataGenerate : TableRow<MonsterDataGenerate> {
    std::string m_key;
    std::string m_Name;
    int m_Level = 0;
    // A monster whose type is never filled in counts as LittleMonsters, not as unknown.
    MonsterType m_monsterType = MonsterType::LittleMonsters;
    // Current and maximum health are separate columns, and the row does not derive one from the
    // other; a change to a monster's health has to consider both.
    int m_HP = 0;
    int m_MaxHP = 0;
    int m_dropMoney = 0;
    std::vector<std::string> m_SkillEffect;
    // Text, whereas the damage of a card is a list of ints, so these entries cannot be used as
    // numbers without conversion.
    std::vector<std::string> m_Damages;
    std::vector<std::string> m_HurtEffect;
    std::string m_PerfabName;
    std::vector<std::string> m_TalkData;
    // Because the column name carries a trailing blank in the table, it differs from this field's
    // described name; keep that in mind when renaming either of them.
    std::vector<std::string> m_LastWords;
    float m_LifeLength = 0;
    Vector3 m_LiftOffset;
    Vector3 m_TalkPosition;
    Vector3 m_TalkScale;
    Vector2 m_MapPos;
    // The default is 0 and not 1, so a scale has to come from the table for the monster to have a
    // size on the map.
    float m_MapScale = 0;
};
BOOST_DESCRIBE_STRUCT(MonsterDataGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_Level, m_monsterType, m_HP, m_MaxHP, m_dropMoney, m_SkillEffect,
                       m_Damages, m_HurtEffect, m_PerfabName, m_TalkData, m_LastWords, m_LifeLength,
                       m_LiftOffset, m_TalkPosition, m_TalkScale, m_MapPos, m_MapScale))

// A group of monsters that is met together, and where its members stand.
struct RandomMonsterDataGenerate : TableRow<RandomMonsterDataGenerate> {
    std::string m_key;
    std::vector<std::string> m_mosterArray;
    // The positions are lists apart from m_mosterArray, and the row itself does not compare their
    // lengths. When a monster is added to a group, check the positions too.
    std::vector<Vector3> m_pos;
    std::vector<Vector3> m_childPos;
    // Chapter, level, extent and monster type also appear in RewardCardDataGenerate with the same
    // types and defaults, so a fight and its card reward can be described by the same four values.
    int m_chapter = 0;
    int m_level = 0;
    int m_extent = 0;
    MonsterType m_monsterType = MonsterType::LittleMonsters;
};
BOOST_DESCRIBE_STRUCT(RandomMonsterDataGenerate, (DataGenerateBase),
                      (m_key, m_mosterArray, m_pos, m_childPos, m_chapter, m_level, m_extent, m_monsterType))

// A trap a character carries.
struct TrapDataGenerate : TableRow<TrapDataGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_LittleIcon;
};
BOOST_DESCRIBE_STRUCT(TrapDataGenerate, (DataGenerateBase), (m_key, m_Name, m_LittleIcon))

// The texts of a monster's intention.
struct IntentionInfoGenerate : TableRow<IntentionInfoGenerate> {
    std::string m_key;
    std::string m_Introduce;
    std::string m_Title;
};
BOOST_DESCRIBE_STRUCT(IntentionInfoGenerate, (DataGenerateBase), (m_key, m_Introduce, m_Title))

// A pet, its three skills and their numbers by pet level.
struct PetDataGenerate : TableRow<PetDataGenerate> {
    std::string m_key;
    std::string m_name;
    std::string m_PerfabName;
    std::string m_EffectID;
    std::string m_Introduction;
    int m_price = 0;
    // The skills are numbered columns and not a list, so a fourth skill would need new fields for
    // its name, text and icon as well as new entries in the description.
    std::string m_SkillName_1;
    std::string m_SkillDescribe_1;
    std::string m_SkillName_2;
    std::string m_SkillDescribe_2;
    std::string m_SkillName_3;
    std::string m_SkillDescribe_3;
    // There are four number lists for three skills, so the suffix is not simply the number of a
    // skill: m_Number_4 has no m_SkillName_4 beside it. Within a list, the position stands for the
    // pet level.
    std::vector<int> m_Number_1;
    std::vector<int> m_Number_2;
    std::vector<int> m_Number_3;
    std::vector<int> m_Number_4;
    std::string m_Skill_Icon_1;
    std::string m_Skill_Icon_2;
    std::string m_Skill_Icon_3;
    std::string m_StoreIconName;
    std::string m_FightFerfabName;
    std::string m_HandIcon;
};
BOOST_DESCRIBE_STRUCT(PetDataGenerate, (DataGenerateBase),
                      (m_key, m_name, m_PerfabName, m_EffectID, m_Introduction, m_price, m_SkillName_1,
                       m_SkillDescribe_1, m_SkillName_2, m_SkillDescribe_2, m_SkillName_3, m_SkillDescribe_3,
                       m_Number_1, m_Number_2, m_Number_3, m_Number_4, m_Skill_Icon_1, m_Skill_Icon_2,
                       m_Skill_Icon_3, m_StoreIconName, m_FightFerfabName, m_HandIcon))

// A relic.
struct RelicDataGenerate : TableRow<RelicDataGenerate> {
    std::string m_key;
    std::string m_Icon;
    std::string m_explain;
    // Original is the value of a relic whose type was never filled in, so it cannot serve to
    // detect a missing one.
    RelicType m_relicType = RelicType::Original;
    std::string m_EffectID;
    bool m_ShowNum = false;
    std::string m_name;
    bool m_UnlockState = false;
    // A list, since a relic can be tied to more than one profession.
    std::vector<std::string> m_ProfessionTypeUse;
    std::string m_tag;
    bool m_CantRemove = false;
};
BOOST_DESCRIBE_STRUCT(RelicDataGenerate, (DataGenerateBase),
                      (m_key, m_Icon, m_explain, m_relicType, m_EffectID, m_ShowNum, m_name, m_UnlockState,
                       m_ProfessionTypeUse, m_tag, m_CantRemove))

// A profession the player can choose; the row key is its name.
struct ProfessionDataGenerate : TableRow<ProfessionDataGenerate> {
    std::string m_key;
    std::string m_Icon;
    std::string m_Name;
    int m_Life = 0;
    int m_Money = 0;
    // GiftDataGenerate has a column of the same name and type, but only that class is registered
    // with TypedColumn for it; the two columns are not set up alike.
    std::vector<std::string> m_Relic;
    std::string m_Describe;
    std::string m_Prefab;
};
BOOST_DESCRIBE_STRUCT(ProfessionDataGenerate, (DataGenerateBase),
                      (m_key, m_Icon, m_Name, m_Life, m_Money, m_Relic, m_Describe, m_Prefab))
