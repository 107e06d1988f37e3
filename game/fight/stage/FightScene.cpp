/*
 * Builds the stage of a fight from its data, changes it while the events are shown, and returns it
 * to the pools. Construction sets up scenery, characters and pet in that order. During the fight
 * an event goes from ReceviceAnim to ShowManager, and AddCharacter, CharacterDie and
 * CharacterEscape change the stage. An enemy that dies or escapes moves from characterList to
 * leavingViews, where a timer ends its stay. Dispose returns what both lists still hold.
 */
#include "game/fight/stage/FightScene.h"

#include <algorithm>

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/fight/stage/PreloadSkillEffects.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/EventGuideData.h"

namespace {

using Views = std::vector<Ref<CharacterViewBase>>;

constexpr Vector3 c_playerPosition{-5.7f, -2.5f, 0};
constexpr float c_musicFadeTime = 0.6f;

Ref<CharacterViewBase> CreateView(const Ptr<FightCharacterBase>& character) {
    const auto view = GameObjectManager::CreateGameObjectByPool(character->GetPerfabName())
                          ->GetComponent<CharacterViewBase>();
    // View and data point at each other. FindView reads characterData, so a view must not enter a
    // list without it.
    view->characterData = character;
    character->characterViewBase = view;
    return view;
}

Ref<CharacterViewBase> FindView(const Views& views, int id) {
    const auto found = std::ranges::find(views, id, [](const auto& view) { return view->characterData->id; });
    return found != views.end() ? *found : nullptr;
}

// The copied list still points at the original buffs, so each is copied too; otherwise later
// changes to a buff would show up in the copy.
Ptr<FightCharacterBase> CopyOf(const FightCharacterBase& character) {
    const auto copy = MakePtr<FightCharacterBase>(character);
    for (Ptr<FightBuffInfo>& buff : copy->buffInfos)
        buff = MakePtr<FightBuffInfo>(*buff);
    return copy;
}

std::string GetDeathEffect(const FightCharacterBase& character) {
    if (character.camp == Camp::Player) return "EFX_Death_Hero";
    const auto monster = DataGenerateManager<MonsterDataGenerate>::GetData(character.key);
    return monster->m_monsterType == MonsterType::LittleMonsters ? "EFX_Death" : "EFX_Death_Boss";
}

void ReturnViews(Views& views) {
    // The list is emptied before the first view goes back, so it never holds a returned one.
    for (const Ref<CharacterViewBase>& view : std::exchange(views, {}))
        GameObjectManager::DestroyGameObjectByPool(view->GetGameObject());
}

}  // namespace

// --- Building

FightScene::FightScene(const Ptr<FightData>& data) : fightData(data) {
    if (!fightData) return;
    // No destructor runs for an object whose constructor throws, so what was already taken from
    // the pools is returned here before the error goes on.
    try {
        InitScene();
        InitCharacter();
        InitPet();
    } catch (...) {
        Dispose();
        throw;
    }
}

Ptr<RandomMonsterDataGenerate> FightScene::GetGroup() const {
    return DataGenerateManager<RandomMonsterDataGenerate>::GetData(fightData->randomMonsterKey);
}

void FightScene::InitScene() {
    const Ptr<RandomMonsterDataGenerate> group = GetGroup();
    GameSceneManager::ShowScene(group->m_level);
    const bool isBoss =
        group->m_monsterType == MonsterType::LittleBoss || group->m_monsterType == MonsterType::Boss;
    // Level 1 gives FightBoss1 for a boss or little boss and Fight1 for little monsters.
    if (isBoss || group->m_monsterType == MonsterType::LittleMonsters)
        scenceMusic = Concat(isBoss ? "FightBoss" : "Fight", group->m_level);
    AudioGroupSystem::Play(scenceMusic, c_musicFadeTime);
    PreloadSkillEffects();
}

void FightScene::InitCharacter() {
    for (const Ptr<FightCharacterBase>& character : fightData->characters) {
        // A fight may be built from data in which enemies are already dead or gone; they get no
        // view, while the player gets one in any state.
        if (character->camp != Camp::Player && (character->GetIsDie() || character->escape)) continue;
        const Ref<CharacterViewBase> view = CreateView(character);
        view->PlayFirstAnim();
        characterList.push_back(view);
        view->Init();
    }
    // Only after the loop, so that every status window is given the same final number of views.
    SetCharacterPos();
}

void FightScene::SetCharacterPos() {
    for (const Ref<CharacterViewBase>& view : characterList) {
        if (view->characterData->camp != Camp::Enemy) {
            view->SetPosition(c_playerPosition);
            playerView = view;
        } else if (view->characterData->summon) {
            SetCreatCharacterPos(view);
        } else {
            PlaceEnemy(view);
        }
        ShowManager::GetInsatnece().CreatCharacterStatusWindow(view->GetGameObject(), view->characterData,
                                                               int(characterList.size()) - 1);
    }
}

void FightScene::PlaceEnemy(const Ref<CharacterViewBase>& view) {
    const std::vector<Vector3> spots = GetGroup()->m_pos;
    const int id = view->characterData->id;
    // Ids count from 1: monster 1 stands on spots[0]. An id outside the list is logged and the
    // view isn't moved.
    if (id >= 1 && id <= int(spots.size()))
        view->SetPosition(spots[id - 1]);
    else
        Logger::Error(Concat("The group ", fightData->randomMonsterKey, " has no place for monster ", id));
    view->ResetAnim();
}

void FightScene::SetCreatCharacterPos(const Ref<CharacterViewBase>& view) {
    if (summonPos.empty()) summonPos = GetGroup()->m_childPos;
    int slot = 0;
    // Takes the lowest free slot: with 0 and 2 in use it is 1. RemoveEnemy frees slots. A slot
    // beyond the last place is still recorded, though the view is not moved.
    while (summonList.contains(slot))
        ++slot;
    if (slot < int(summonPos.size()))
        view->SetPosition(summonPos[slot]);
    else
        Logger::Error(Concat("战斗场景", fightData->randomMonsterKey, "没有坑位 ", slot));
    summonList[slot] = view;
    view->ResetAnim();
}

void FightScene::InitPet() {
    if (!fightData->pet) return;
    const auto object =
        GameObjectManager::CreateGameObjectByPool(fightData->pet->GetData()->m_FightFerfabName);
    petView = object->GetComponent<PetViewBase>();
    object->SetLocalPosition(petPosition);
    petView->InitPet(fightData->pet);
    EventGuideData::Raise(GuideEventConst::HavePet, nullptr, {object});
}

// --- During the fight

void FightScene::ReceviceAnim(const Ptr<FightAnimEvent>& e) {
    // The copy is stored before the event is handed on, so that AddCharacter finds it under the
    // summon's id.
    const auto summon = CastPtr<CharacterAnimEvent>(e);
    if (summon && summon->characterAnimType == CharacterAnimType::Create)
        comingSummons[summon->character->id] = CopyOf(*summon->character);
    if (e->effectType == EffectType::Control)
        ShowManager::GetInsatnece().UpdateNowAnimGroup(e);
    else
        ShowManager::GetInsatnece().AddAnimQueue(e);
}

void FightScene::AddCharacter(const Ptr<FightCharacterBase>& character) {
    const Ref<CharacterViewBase> view = CreateView(character);
    // Taken before the view is added, this equals the size() - 1 that SetCharacterPos passes.
    const int viewsBefore = int(characterList.size());
    characterList.push_back(view);
    SetCreatCharacterPos(view);
    ShowManager& show = ShowManager::GetInsatnece();
    // The copy is handed over once; without a stored one the window gets null.
    show.CreatCharacterStatusWindow(view->GetGameObject(), character, viewsBefore,
                                    std::exchange(comingSummons[character->id], nullptr));
    Logger::Warning(Concat("添加角色", character->id));
    if (character->GetIsDie())
        view->PlayAnim("idle01", true);  // its death is still to be shown
    else
        view->PlayFirstAnim();
    show.PlayEffect("Summon", "EFX_Summon", {0, 0, 0}, view);
}

void FightScene::CharacterDie(const Ptr<FightCharacterBase>& character) {
    const Ref<CharacterViewBase> view = GetCharacter(character);
    if (!view) return;
    AudioPlayManager::PlaySFX2D("SFX_Game_Die");
    // A failure in showing the death must not keep the enemy from being removed, or the player
    // from being asked, below.
    try {
        character->characterStatusWindow->PlayAnim(true);
        view->PlayAnim("death01", false);
        ShowManager::GetInsatnece().PlayEffect("Death", GetDeathEffect(*character), {0, 0, 0}, view);
    } catch (const std::exception&) {
        Logger::Error("播放死亡动画出错" + character->key);
    }
    if (character->camp == Camp::Enemy)
        RemoveEnemy(view);
    else
        ShowManager::GetInsatnece().AskResurgence();
}

void FightScene::CharacterEscape(const Ptr<FightCharacterBase>& character) {
    const Ref<MonsterViewBase> monster = AsMonster(GetCharacter(character));
    if (!monster) return;  // the player leaves with the end of the fight
    monster->RunAway();
    // Released at once, whereas a dead enemy keeps its window until the delay in RemoveEnemy is
    // over.
    ShowManager::GetInsatnece().ReleaseCharacterStatusWindow(character);
    RemoveEnemy(monster);
}

// It is out of the fight at once, but stays visible until its last animation has ended.
void FightScene::RemoveEnemy(const Ref<CharacterViewBase>& view) {
    ShowManager::GetInsatnece().MissNowEnemy(AsMonster(view));
    view->RemoveLastingEffects();
    // view must not refer to an element of characterList, as erasing shifts the elements that it
    // is compared with.
    std::erase(characterList, view);
    // Frees the slot now, so a new summon can take the place while the old figure is still seen.
    std::erase_if(summonList, [&](const auto& slot) { return slot.second == view; });
    leavingViews.push_back(view);
    // The lambda holds its own reference to the view, and the timer belongs to this scene, so
    // Dispose can cancel it.
    Timer::DelayCallBack(this, ShowManager::c_dieDelayTime, [this, view] {
        std::erase(leavingViews, view);
        ShowManager::GetInsatnece().ReleaseCharacterStatusWindow(view->characterData);
        GameObjectManager::DestroyGameObjectByPool(view->GetGameObject());
    });
}

Ref<CharacterViewBase> FightScene::GetCharacter(const Ptr<FightCharacterBase>& character) const {
    const Ref<CharacterViewBase> view = character ? FindView(characterList, character->id) : nullptr;
    if (!view && character) Logger::Error(Concat("没有找到对应的角色！", character->id));
    if (!view) Logger::Error("没有找到对应的角色！character =" + (character ? character->key : ""));
    return view;
}

Ref<CharacterViewBase> FightScene::FindCharacter(const Ptr<FightCharacterBase>& character) const {
    if (!character) return nullptr;
    const Ref<CharacterViewBase> view = FindView(characterList, character->id);
    return view ? view : FindView(leavingViews, character->id);
}

// The enemy with this id is left out whether it lives or not; leaving views don't count, and with
// no other enemy the answer is true.
bool FightScene::IsLastEnemy(int id) const {
    return std::ranges::none_of(characterList, [id](const Ref<CharacterViewBase>& view) {
        const FightCharacterBase& other = *view->characterData;
        return other.id != id && other.camp == Camp::Enemy && !other.GetIsDie();
    });
}

// --- Teardown

void FightScene::Dispose() {
    // Must come first: a delayed removal that ran after DisposeCharacter would return its view to
    // the pool a second time.
    Renew();  // cancels the delayed calls of this fight
    TalkWindow::CloseAll();
    DisposeScene();
    DisposeCharacter();
    DisposePet();
}

void FightScene::DisposeScene() {
    GameSceneManager::DisposeScene();
}

void FightScene::DisposeCharacter() {
    ReturnViews(characterList);
    ReturnViews(leavingViews);
    ShowManager::GetInsatnece().ReleaseData();
    summonList.clear();
    summonPos.clear();
}

void FightScene::DisposePet() {
    if (!petView) return;
    petView->ReleaseView();
    GameObjectManager::DestroyGameObjectByPool(petView->GetGameObject());
    petView = nullptr;
}
