/*
 * Keeps a character's buffs and traps, adding, changing and dropping them as counts come in, and
 * answers which prefab, bar length, position and sounds belong to it. Buffs and traps get their
 * data from rows by key and hold a weak link back to their owner. Sound and position go through
 * ModelHooks, which may be unset.
 */
#include "game/model/fight/FightCharacterBase.h"

#include "base/Logger.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/ModelHooks.h"
#include "game/model/SafeAdd.h"
#include "game/model/player/Player.h"
#include "game/model/rows/FightRows.h"

static constexpr float c_playerLifeLength = 400;

static void PlaySound(const char* name, float volume) {
    if (ModelHooks::PlaySound) ModelHooks::PlaySound(name, volume);
}

void FightBuffInfo::Init() {
    data = DataGenerateManager<BuffDataGenerate>::GetData(key);
}

void FightTrapInfo::Init() {
    data = DataGenerateManager<TrapDataGenerate>::GetData(key);
}

void FightCharacterBase::Init() {
    for (const auto& buff : buffInfos) {
        buff->Init();
        // lock gives null unless a shared pointer already owns the character, so Init can't do
        // this from a constructor. The link is weak so that owner and buff don't keep each other
        // alive.
        buff->target = weak_from_this().lock();
    }
    for (const auto& trap : trapInfos) {
        trap->Init();
        trap->target = weak_from_this().lock();
    }
}

Ptr<FightBuffInfo> FightCharacterBase::GetBuff(const std::string& buffID) const {
    for (const auto& buff : buffInfos)
        if (buff->key == buffID) return buff;
    return nullptr;
}

Ptr<FightTrapInfo> FightCharacterBase::GetTrap(int trapID) const {
    for (const auto& trap : trapInfos)
        if (trap->trapID == trapID) return trap;
    return nullptr;
}

void FightCharacterBase::ChangeBuff(const std::string& buffID, int count, int time) {
    Ptr<FightBuffInfo> buff = GetBuff(buffID);
    // Only a gain may create a buff; a loss or a zero for an unknown one ends here.
    if (!buff && count <= 0) {
        Logger::Log("没有要移除的buff！ " + buffID);
        return;
    }
    if (!buff) {
        buff = MakePtr<FightBuffInfo>();
        buff->key = buffID;
        buff->target = weak_from_this().lock();
        buff->Init();
        buffInfos.push_back(buff);
    }
    // Stacks add up but the time is replaced: 3 stacks with a count of -1 leave 2, and with -3
    // they reach 0, which drops the buff.
    buff->count = SafeAdd(buff->count, count);
    buff->time = time;
    if (buff->count <= 0) std::erase(buffInfos, buff);
}

Ptr<FightTrapInfo> FightCharacterBase::AddTrap(const std::string& trapKey, int id) {
    auto trap = MakePtr<FightTrapInfo>();
    trap->key = trapKey;
    trap->trapID = id;
    trap->target = weak_from_this().lock();
    trap->Init();
    trapInfos.push_back(trap);
    return trap;
}

// Bait 2 with a change of -1 leaves the trap with 1; another -1 removes it. An unknown id is
// ignored, and the type plays no part.
void FightCharacterBase::RemoveTrap(int trapID, int baitChange, TrapChangeType) {
    Ptr<FightTrapInfo> trap = GetTrap(trapID);
    if (!trap) return;
    trap->bait = SafeAdd(trap->bait, baitChange);
    if (trap->bait <= 0) std::erase(trapInfos, trap);
}

std::string FightCharacterBase::GetPerfabName() const {
    // An enemy's prefab comes from its row, the player's from the profession in the current run,
    // so that run must be loaded.
    if (camp == Camp::Enemy) return DataGenerateManager<MonsterDataGenerate>::GetData(key)->m_PerfabName;
    std::string profession = EnumName(Player::GetGameData()->roleInfo->professionType);
    Logger::Warning("主角职业" + profession);
    return DataGenerateManager<ProfessionDataGenerate>::GetData(profession)->m_Prefab;
}

float FightCharacterBase::GetLifeSilder() const {
    if (camp == Camp::Player) return c_playerLifeLength;
    return DataGenerateManager<MonsterDataGenerate>::GetData(key)->m_LifeLength;
}

Vector3 FightCharacterBase::GetPosition() const {
    return ModelHooks::GetCharacterPosition ? ModelHooks::GetCharacterPosition(*this) : Vector3{};
}

void FightCharacterBase::PlayArmorOrTrapAudio(int num) const {
    PlaySound(num < 0 ? "HitArmor_1" : "AddArmor", 1);
}

void FightCharacterBase::PlayBuffAudio(bool isBuff) const {
    if (isBuff)
        PlaySound("SFX_Game_Buff", 1);
    else
        PlaySound("SFX_Game_DeBuff", 1);
}

FightMonsterInfo::FightMonsterInfo(const MonsterInfo& info) : data(info.data), position(info.position) {
    camp = Camp::Enemy;
    currentHp = maxHp = data->m_HP;
}

// The id keeps its default 0, which marks the player.
FightRoleInfo::FightRoleInfo(const GameRoleInfo& role) {
    camp = Camp::Player;
    currentHp = role.currentHp;
    maxHp = role.maxHp;
}
