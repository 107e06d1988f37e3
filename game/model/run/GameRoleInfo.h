#pragma once

#include "game/model/Enumerations.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/run/GamePetInfo.h"
#include "game/model/run/GameRelicInfo.h"

// The run's character: hit points, attributes, money, and the deck, relics and pet it carries.
struct GameRoleInfo {
    ProfessionType professionType = ProfessionType::Hunter;
    int currentHp = 0;
    int maxHp = 0;
    int strength = 0;
    int wisdom = 0;
    int skill = 0;
    int money = 0;
    std::vector<Ptr<GameCardInfo>> cardInfos;
    std::vector<Ptr<GameRelicInfo>> relicInfos;
    Ptr<GamePetInfo> pet;

    // Gives how much the hit points have really changed.
    int ChangeHP(int value);
    // A higher maximum also heals by as much.
    void ChangeMaxHP(int value);
    int GetMaxHp() const { return maxHp; }
    void SetMaxHp(int value);

    void RemoveRelic(const std::string& key);
    // The deck's card of the same key and id takes over level, values and uses.
    void UpgradeCard(const GameCardInfo& info);
    // The deck's card of the same key and id, or null.
    Ptr<GameCardInfo> GetCard(const GameCardInfo& info) const;
};
BOOST_DESCRIBE_STRUCT(GameRoleInfo, (),
                      (professionType, currentHp, maxHp, strength, wisdom, skill, money, cardInfos,
                       relicInfos, pet))
