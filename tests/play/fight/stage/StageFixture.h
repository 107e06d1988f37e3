#pragma once

#include "framework/resources/GameObjectManager.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/model/records/SendRecord.h"
#include "tests/play/support/FightFixture.h"

// A fight, with questions about its stage.
class StageFixture : public FightFixture {
public:
    static Ref<CharacterViewBase> View(int id) {
        return ShowManager::fightScene->GetCharacter(ClientFight().GetCharacter(id));
    }
    static Ref<MonsterViewBase> Monster(int id) { return AsMonster(View(id)); }
    // -1 without a target.
    static int TargetID() {
        const Ptr<FightCharacterBase> target = ShowManager::GetInsatnece().GetNowEnemy();
        return target ? target->id : -1;
    }
    static bool HasEffect(int id, const std::string& name) {
        return bool(View(id)->GetEffectPoint()->FindChild(name));
    }
    // The stage's effects that are not in their pools.
    static std::vector<std::string> HandedOutEffects() {
        std::vector<std::string> names;
        for (const auto& [name, objects] : GameObjectManager::GetCreatePool())
            for (const char* kind :
                 {"EFX_Hit_", "EFX_Shot_", "EFX_Cast_", "EFX_Buff_", "EFX_Death", "EFX_Monster_"})
                if (name.starts_with(kind) && !objects.empty()) names.push_back(name);
        return names;
    }
    // With PLAY_FILM set, saves the pictures NAME_10.png, NAME_11.png... of what happens meanwhile.
    static void Film(const std::string& name, int pictures = 1, float secondsEach = 0) {
        for (int i = 0; i < pictures; ++i) {
            if (std::getenv("PLAY_FILM")) SavePicture(name + "_" + std::to_string(10 + i) + ".png");
            Run(secondsEach);
        }
    }
    // Gives every monster so much life, and the player action points for any hand.
    void MakeLong(int monsterLife) {
        ChangeFight([&](FightData& fight) {
            fight.actionPoints = fight.maxActionPoints = 30;
            for (const auto& character : fight.characters)
                if (character->camp == Camp::Enemy) character->currentHp = character->maxHp = monsterLife;
        });
    }
};
