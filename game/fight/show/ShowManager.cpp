/*
 * Holds what the show of a fight works on: the scene, the fight window, the target and a map from
 * characters to their status windows, and passes changes on to those windows. InitFightData has to
 * bind a scene first, since the counters and action points are read from its fight data.
 * ReleaseData drops the target and the map.
 */
#include "game/fight/show/ShowManager.h"

#include "engine/anim/Animator.h"
#include "engine/render/Camera.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/cards/PriceText.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/picker/SelectCardWindow.h"

// The listener is added in the same step as the object, so later calls don't add it again. A
// result that arrives before the first call isn't heard.
ShowManager& ShowManager::GetInsatnece() {
    if (!insatnece) {
        insatnece = GameObject::Create("ShowManager")->AddComponent<ShowManager>();
        GlobalEvent::AddTypeEvent<GameFightFinished2Client>({insatnece.Get(), &ShowManager::OnGameResult});
    }
    return *insatnece;
}

std::string ShowManager::GetPriceInfo(int num, PriceType cardPrice) {
    return std::to_string(num) + GetPriceText(cardPrice);
}

void ShowManager::InitFightData(const Ptr<FightScene>& scene) {
    // Makes GetFightWindow look the window up again; the reference held so far may be of the last
    // fight.
    fightWindow = nullptr;
    fightScene = scene;
    InitAnimGroupIndex();
    willFightEnd = false;
    anim_mainCameraShake = Camera::GetMain()->GetGameObject()->GetComponent<Animator>();

    // The index is kept inside the list: with 3 characters a targetID of 5 becomes 2. An empty
    // list gives -1, and neither that nor 0 picks a target.
    const int target = std::min(int(scene->characterList.size()) - 1, scene->fightData->targetID);
    if (target > 0) ChangeNowEnemy(AsMonster(scene->characterList[target]));
    if (GamePlayerStateWindow::Instance) GamePlayerStateWindow::Instance->UpdateAllInfo();
}

void ShowManager::ReleaseData() {
    monsterViewBase = nullptr;
    enemyMiss = true;
    // Only forgets the status windows; ReleaseCharacterStatusWindow is what closes one.
    allCharacterStatusWindow.clear();
}

Ref<FightWindow> ShowManager::GetFightWindow() {
    if (!fightWindow) fightWindow = UIManager::GetUI<FightWindow>();
    return fightWindow;
}

// --- Status windows

void ShowManager::CreatCharacterStatusWindow(const Ref<GameObject>& parent,
                                             const Ptr<FightCharacterBase>& character, int maxNum,
                                             const Ptr<FightCharacterBase>& earlier) {
    const auto window = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<CharacterStatusWindow>();
    window->InitWindow(parent, character, maxNum, earlier);
    // The window is recorded in the map and on the character, so ReleaseCharacterStatusWindow has
    // to clear both.
    allCharacterStatusWindow[character] = window;
    character->characterStatusWindow = window;
}

void ShowManager::ReleaseCharacterStatusWindow(const Ptr<FightCharacterBase>& character) {
    if (const auto window = FindStatusWindow(character)) window->Close();
    character->characterStatusWindow = nullptr;
    allCharacterStatusWindow.erase(character);
}

Ref<CharacterStatusWindow> ShowManager::FindStatusWindow(const Ptr<FightCharacterBase>& character) const {
    const auto found = allCharacterStatusWindow.find(character);
    return found != allCharacterStatusWindow.end() ? found->second : nullptr;
}

void ShowManager::ClearComboNum(bool withHitGroups) {
    comboNum = 0;
    if (!withHitGroups) return;
    for (const auto& entry : allCharacterStatusWindow)
        entry.second->ClearHitGroup();
}

// --- The fight window

void ShowManager::PlayWaringAnim(bool isPlay) {
    if (!GetFightWindow()) return;
    if (isPlay)
        fightWindow->PlayWarningAnim();
    else
        fightWindow->BackWarningAnim(false);
}

void ShowManager::ChangeCardGroup() {
    GetFightWindow()->UpdateCardGroup(int(fightScene->fightData->deck.size()));
}

void ShowManager::ChangeDiscard() {
    GetFightWindow()->UpdateDiscrarcNum(int(fightScene->fightData->cemetery.size()));
}

void ShowManager::ChangeActionPoint(int change, int max) {
    GetFightWindow()->UpdateActionPoints(change, max);
}

// The amount isn't used: the maximum is read from the fight's data and passed on with a change of
// 0.
void ShowManager::ChangeMaxActionPoint(int /*change*/) {
    ChangeActionPoint(0, fightScene->fightData->maxActionPoints);
}

void ShowManager::ChangeRelic(const Ptr<RelicAnimEvent>& e) {
    GetFightWindow()->UpdateRelic(e);
}

void ShowManager::OpenSelectCard(const Ptr<SelectCardAnimEvent>& e) {
    // A max of 0 leaves nothing to pick, so an empty answer goes out at once and no window opens.
    // A negative max sends nothing and opens nothing.
    if (e->max == 0) SendRecord(OperationSelectCard2Server{.cardIDs = {}, .cancel = e->canCancel});
    if (e->max <= 0) return;
    // Captures nothing, which works because fightScene is static. The scene is thus the one that
    // is current when the player answers, not when the window opened.
    const auto answer = [](const SelectCardWindow::Cards& chosen, bool isCancelled) {
        OperationSelectCard2Server request{.cardIDs = {}, .cancel = isCancelled};
        for (const Ptr<GameCardInfo>& card : chosen)
            request.cardIDs.push_back(card->id);
        fightScene->fightData->selectCardHandle = nullptr;
        SendRecord(request);
    };
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<SelectCardWindow>()->Init(
        e->cards, e->min, e->max, e->canCancel, answer, CardContainer::ManyCardType::SelectInFight,
        e->content);
}
