/*
 * Puts the monsters of one table group on their stage without a fight, to look through the groups
 * by number. Load clears the last group, shows the level, creates the views and then gives each a
 * status window with sample buffs and an intention. characterList holds the views on stage;
 * ClearMonster gives them back and disposes of the stage.
 */
#include "devtools/scenes/MonsterTest.h"

#include <charconv>
#include <utility>

#include "engine/ui/controls/InputField.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/rows/FightRows.h"

namespace {

using Groups = DataGenerateManager<RandomMonsterDataGenerate>;

constexpr const char* c_shownBuffs[] = {"WeakBuff", "FragileBuff", "FrozenBuff", "Poison"};
constexpr float c_effectTime = 3;

// Takes the number as a row's key first. If there is no such row, it counts as a position that
// wraps around: 12 among 5 rows gives the row at index 2.
Ptr<RandomMonsterDataGenerate> FindGroup(int key) {
    if (Groups::GetExistKey(Concat(key))) return Groups::GetData(Concat(key));
    const std::vector<Ptr<RandomMonsterDataGenerate>> all = Groups::GetAllDataList();
    return all.at(size_t(key) % all.size());
}

Ref<CharacterViewBase> CreateMonster(const std::string& key, const Vector3& position) {
    const auto monster = MakePtr<FightCharacterBase>();
    monster->key = key;
    monster->camp = Camp::Enemy;
    monster->currentHp = monster->maxHp = 100;
    const auto view = GameObjectManager::CreateGameObjectByPool(monster->GetPerfabName())
                          ->GetComponent<CharacterViewBase>();
    // Data and view point to each other: ShowStatus and ClearMonster reach the monster through its
    // view. The data is set before the first animation plays.
    view->characterData = monster;
    monster->characterViewBase = view;
    view->PlayFirstAnim();
    view->SetPosition(position);
    view->ResetAnim();
    return view;
}

void ShowStatus(const CharacterViewBase& view, int others) {
    const Ptr<FightCharacterBase> monster = view.characterData;
    // Comes first, because the buffs and the intention below are shown through the monster's
    // characterStatusWindow.
    ShowManager::GetInsatnece().CreatCharacterStatusWindow(view.GetGameObject(), monster, others);
    for (const char* key : c_shownBuffs) {
        const auto buff = MakePtr<FightBuffInfo>();
        buff->key = key;
        buff->count = buff->time = 1;
        buff->Init();
        monster->characterStatusWindow->ChangeStatue_Buff(monster, key, 1, 1, buff, BuffChangeType::Add);
    }
    const auto intention = MakePtr<IntentionAnimEvent>();
    intention->intentionType = IntentionType::AttackBuff;
    monster->characterStatusWindow->ChangeStatue_Intention(intention);
}

}  // namespace

void MonsterTest::OnOpen() {
    GetInputField("inputField")->SetText(Concat(nowRandomKey));
    // Set after the field has got its first text, so filling it doesn't call ChangeIndex.
    GetInputField("inputField")->onValueChanged = {this, &MonsterTest::ChangeIndex};
    GetInputField("inputField_EFX")->SetText(efxName);
    AddOnClickListener("Button_Last", {this, &MonsterTest::LastRandomMonster});
    AddOnClickListener("Button_Next", {this, &MonsterTest::NextRandomMonster});
    AddOnClickListener("Button_Load", {this, &MonsterTest::Load});
    AddOnClickListener("Button_Effect", {this, &MonsterTest::PlayEffect});
    AddOnClickListener("Button_Talk", {this, &MonsterTest::Talk});
    AddOnClickListener("Button_Clear", {this, &MonsterTest::ClearMonster});
}

// While somebody types, the field is not always a number.
void MonsterTest::ChangeIndex(const std::string& value) {
    // Without a leading number the key stays as it was: "" and "abc" change nothing, "12a" gives
    // 12. Nothing is loaded until a button asks for it.
    std::from_chars(value.data(), value.data() + value.size(), nowRandomKey);
}

void MonsterTest::SetNowRandomKey(int key) {
    // Stepping back from 0 stays at 0.
    nowRandomKey = std::max(0, key);
    GetInputField("inputField")->SetText(Concat(nowRandomKey));
    Load();
}

void MonsterTest::Load() {
    if (const Ref<UIWindowBase> menu = UIManager::GetUI("MainMenuWindow")) UIManager::CloseUIWindow(menu);
    ClearMonster();
    const Ptr<RandomMonsterDataGenerate> group = FindGroup(nowRandomKey);
    GameSceneManager::ShowScene(group->m_level);
    for (size_t i = 0; i < group->m_mosterArray.size(); ++i)
        characterList.push_back(CreateMonster(group->m_mosterArray[i], group->m_pos.at(i)));
    // A second pass, because each window is told how many other monsters there are: with three on
    // stage, each gets 2.
    for (const Ref<CharacterViewBase>& view : characterList)
        ShowStatus(*view, int(characterList.size()) - 1);
    Talk();
}

void MonsterTest::PlayEffect() {
    efxName = GetInputField("inputField_EFX")->GetText();
    const Ref<GameObject> effect = GameObjectManager::CreateGameObjectByPool(efxName);
    // The effect hangs on the first monster's "effect" child. With no monster or no such child it
    // keeps no new parent.
    if (!characterList.empty())
        if (const Ref<GameObject> point = characterList[0]->GetGameObject()->FindChild("effect"))
            effect->SetParent(point);
    // Set after the parent, since local values are relative to it; a pooled object may also bring
    // values from its last use.
    effect->SetLocalScale({1, 1, 1});
    effect->SetLocalPosition({0, 0, 0});
    GameObjectManager::DestroyGameObjectByPool(effect, c_effectTime);
}

void MonsterTest::ClearMonster() {
    // The list is emptied before the loop, which runs over the old content, so it never holds
    // views that are already back in the pool. Each status window goes first, while the view still
    // leads to its monster.
    for (const Ref<CharacterViewBase>& view : std::exchange(characterList, {})) {
        ShowManager::GetInsatnece().ReleaseCharacterStatusWindow(view->characterData);
        GameObjectManager::DestroyGameObjectByPool(view->GetGameObject());
    }
    // Runs even when no monsters are on stage.
    GameSceneManager::DisposeScene();
}

void MonsterTest::Talk() {
    for (const Ref<CharacterViewBase>& view : characterList)
        view->PlayTalkAnim("------");
}
