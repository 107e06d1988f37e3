#pragma once

#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/Types.h"
#include "base/Vectors.h"
#include "game/model/Enumerations.h"

struct BuffDataGenerate;
struct FightCharacterBase;
struct GameRoleInfo;
struct MonsterDataGenerate;
struct TrapDataGenerate;
class CharacterStatusWindow;
class CharacterViewBase;

struct FightBuffInfo {
    std::string key;
    int count = 0;  // stacks
    int time = 0;   // turns left

    // Not sent
    Ptr<BuffDataGenerate> data;
    Weak<FightCharacterBase> target;  // the owner

    void Init();
};
BOOST_DESCRIBE_STRUCT(FightBuffInfo, (), (key, count, time))

struct FightTrapInfo {
    std::string key;
    int trapID = 0;
    int bait = 0;

    // Not sent
    Ptr<TrapDataGenerate> data;
    Weak<FightCharacterBase> target;

    void Init();
};
BOOST_DESCRIBE_STRUCT(FightTrapInfo, (), (key, trapID, bait))

// A character of a fight, the player or an enemy, with its buffs and traps.
struct FightCharacterBase : std::enable_shared_from_this<FightCharacterBase> {
    virtual ~FightCharacterBase() = default;

    std::string key;  // an enemy's row
    int id = 0;       // 0 is the player
    Camp camp = Camp::Player;
    int turnCount = 0;
    bool summon = false;
    int strength = 0;
    int wisdom = 0;
    int skill = 0;
    bool hide = false;
    int currentHp = 0;
    int maxHp = 0;
    int armor = 0;
    std::vector<Ptr<FightBuffInfo>> buffInfos;
    std::vector<Ptr<FightTrapInfo>> trapInfos;
    std::string perfabName;
    bool escape = false;

    // Not sent: what shows the character, set by the stage.
    Ref<CharacterViewBase> characterViewBase;
    Ref<CharacterStatusWindow> characterStatusWindow;

    // Binds buffs and traps to their rows.
    void Init();

    // Each gives the first match, or null.
    Ptr<FightBuffInfo> GetBuff(const std::string& buffID) const;
    Ptr<FightTrapInfo> GetTrap(int trapID) const;

    // Adds the count to the buff and sets its time. A buff without stacks goes.
    void ChangeBuff(const std::string& buffID, int count, int time);
    Ptr<FightTrapInfo> AddTrap(const std::string& trapKey, int id);
    // Changes the trap's bait; a trap without bait goes.
    void RemoveTrap(int trapID, int baitChange, TrapChangeType type);

    bool GetIsDie() const { return currentHp <= 0; }
    // The object template that shows the character.
    virtual std::string GetPerfabName() const;
    // The length of the hit point bar.
    float GetLifeSilder() const;
    Vector3 GetPosition() const;

    void PlayArmorOrTrapAudio(int num) const;
    void PlayBuffAudio(bool isBuff) const;
};
BOOST_DESCRIBE_STRUCT(FightCharacterBase, (),
                      (key, id, camp, turnCount, summon, strength, wisdom, skill, hide, currentHp, maxHp,
                       armor, buffInfos, trapInfos, perfabName, escape))

struct MonsterInfo {
    Ptr<MonsterDataGenerate> data;
    Vector2 position{};
};

// Characters made on the device, without the server. No fight of the game has any.
struct FightMonsterInfo : FightCharacterBase {
    Ptr<MonsterDataGenerate> data;
    Vector2 position{};

    FightMonsterInfo() = default;
    explicit FightMonsterInfo(const MonsterInfo& info);
    std::string GetPerfabName() const override { return "PFB_lord_01"; }
};

struct FightRoleInfo : FightCharacterBase {
    FightRoleInfo() = default;
    explicit FightRoleInfo(const GameRoleInfo& role);
    std::string GetPerfabName() const override { return "PFB_father_01"; }
};
