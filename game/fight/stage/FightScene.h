#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Vectors.h"

class CharacterViewBase;
class PetViewBase;
struct FightAnimEvent;
struct FightCharacterBase;
struct FightData;
struct RandomMonsterDataGenerate;

// The stage of one fight: the scenery and its music, a view for each character, and the pet. The fight
// status builds it on entry and disposes of it on exit; others reach it as ShowManager::fightScene.
class FightScene : public Referable {
public:
    explicit FightScene(const Ptr<FightData>& data);
    void Dispose();

    Ptr<FightData> fightData;
    std::string scenceMusic;
    std::vector<Ref<CharacterViewBase>> characterList;  // the player first; dead enemies leave it at once
    Ref<CharacterViewBase> playerView;
    Ref<PetViewBase> petView;

    // Every fight event enters the show here.
    void ReceviceAnim(const Ptr<FightAnimEvent>& e);

    // A monster that is summoned during the fight.
    void AddCharacter(const Ptr<FightCharacterBase>& character);
    void CharacterDie(const Ptr<FightCharacterBase>& character);
    // An enemy runs off the stage.
    void CharacterEscape(const Ptr<FightCharacterBase>& character);
    // Null, with an error line, when the character is not on the stage.
    Ref<CharacterViewBase> GetCharacter(const Ptr<FightCharacterBase>& character) const;
    // The same without the error; also finds an enemy that is dying or running away.
    Ref<CharacterViewBase> FindCharacter(const Ptr<FightCharacterBase>& character) const;
    // Whether no other enemy on the stage is alive.
    bool IsLastEnemy(int id) const;

    void SetCharacterPos();
    void SetCreatCharacterPos(const Ref<CharacterViewBase>& view);

private:
    void InitScene();
    void InitCharacter();
    void InitPet();
    void DisposeScene();
    void DisposeCharacter();
    void DisposePet();
    void PlaceEnemy(const Ref<CharacterViewBase>& view);
    void RemoveEnemy(const Ref<CharacterViewBase>& view);
    Ptr<RandomMonsterDataGenerate> GetGroup() const;

    std::map<int, Ref<CharacterViewBase>> summonList;  // by slot
    std::vector<Vector3> summonPos;
    // By id, the summons that are still queued, as they were created. Their own data runs ahead of the show,
    // so a status window that started from it would count the later events twice.
    std::map<int, Ptr<FightCharacterBase>> comingSummons;
    std::vector<Ref<CharacterViewBase>> leavingViews;  // dead or escaped, and still to be seen
    Vector3 petPosition{0, 0, 0};
};
