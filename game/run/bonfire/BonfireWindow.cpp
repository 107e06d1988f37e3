/*
 * Offers the options of a bonfire, sends the chosen one and words its outcome. OnOpen adds the
 * listeners and then builds an item for each option that has a config row. Send closes the other
 * items, which an ErrorMessage opens again. Change records of the run set the tip if they fit the
 * type of `selectItem`, and BonfireActionComplete ends the visit by swapping the list for the
 * exit.
 */
#include "game/run/bonfire/BonfireWindow.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/model/player/Player.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/RunRows.h"
#include "game/run/bonfire/BonfireItem.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_fullHP = "Game/Data/BonfireHint/FullHP";
constexpr const char* c_petFull = "Game/Data/BonfireHint/PetFullRemain";
constexpr const char* c_noRelic = "Game/Data/BonfireHint/NoRelic";

}  // namespace

void BonfireWindow::OnOpen() {
    ListenForOutcome();
    AddEventListener<ErrorMessage>([this] { OpenOtherItems(true); });  // the choice was refused
    AddOnClickListener("Button_Exit", &MapNodeIntoRoomSystem::LeaveRoom);
    SetText("Text_tip", "");
    SetActive("Text_tip", false);
    SetActive("Scroll View", true);
    // This object is the template for CreateItems and isn't an option itself.
    SetActive("BonfireItem", false);
    CreateItems();
    // With nothing to choose, the player would be stuck.
    SetActive("Button_Exit", !HasUsableItem());
    // This has to follow CreateItems, because it measures the filled list.
    ResetScrolling();
    AudioGroupSystem::Play("Bonfire", 0.6f);
    GameSceneManager::ShowScene(Player::GetGameData()->level);
}

void BonfireWindow::OnClose() {
    CleanUp();
    bonfireItems.clear();
    selectItem = nullptr;
    relicInfo = nullptr;
    GameSceneManager::DisposeScene();
}

void BonfireWindow::CreateItems() {
    const Ptr<BonfireData> bonfire = Player::GetGameData()->bonfireData;
    // The list then stays empty, HasUsableItem gives false and OnOpen shows the exit.
    if (!bonfire) return Logger::Error("The bonfire has no options.");
    for (const Ptr<BonfireEventData>& option : bonfire->bonfireEventDatas) {
        // The config row is looked up by the name of the enum value. An option without one is
        // logged and left out, and the others still appear.
        if (!option || !DataGenerateManager<BonfireEventConfigDataGenerate>::GetExistKey(
                           EnumName(option->bonfireEventType))) {
            Logger::Error("The bonfire has an unknown option.");
            continue;
        }
        bonfireItems.push_back(CreateItem<BonfireItem>(GetGameObject("BonfireItem"), "Content"));
        bonfireItems.back()->Init(this, option);
    }
}

// An item counts if it isn't used up and FindRefusal has nothing against it. An empty list gives
// false.
bool BonfireWindow::HasUsableItem() const {
    return std::ranges::any_of(
        bonfireItems, [](const Ref<BonfireItem>& item) { return !item->IsUsedUp() && !item->FindRefusal(); });
}

void BonfireWindow::Send(const BonfireSelectItem2Server& choice) {
    SendRecord(choice);
    OpenOtherItems(false);
}

void BonfireWindow::OpenOtherItems(bool isOpen) {
    // The chosen item is passed over, so its button keeps its state. Used-up items stay closed
    // even when the others open again.
    for (const Ref<BonfireItem>& item : bonfireItems)
        if (item != selectItem) item->SetButtonInteractable("Button", isOpen && !item->IsUsedUp());
}

void BonfireWindow::ResetScrolling() {
    // The widths are read right below, so the new items must be laid out by now.
    Layout::RebuildNow(*GetGameObject("Content"));
    const bool scrolls =
        GetRectTransform("Content")->GetWidth() > GetRectTransform("Scroll View")->GetWidth();
    SetActive("RightLeft_Tip_Obj", scrolls);
    GetScrollRect("Scroll View")->SetHorizontalNormalizedPosition(0);
}

// The tip tells what the chosen option has brought. A relic may change more at once, such as the health.
bool BonfireWindow::HasChosen(BonfireEventType type) const {
    // This is false while nothing is selected, so records that come before a choice leave no tip.
    return selectItem && selectItem->bonfireEventData->bonfireEventType == type;
}

void BonfireWindow::ListenForOutcome() {
    using enum BonfireEventType;
    AddEventListener<GeneralHPChange2Client>([this](const Ptr<GeneralHPChange2Client>& e) {
        if (!HasChosen(Rest)) return;
        SetTip({e->changeHP});
        SDKManager::Log("GameBonfireRest", {{"RecoverHP", std::to_string(e->changeHP)}});
    });
    AddEventListener<GeneralRelicChange2Client>([this](const Ptr<GeneralRelicChange2Client>& e) {
        if (!HasChosen(Relic_Get)) return;
        // FindClosingTip needs the relic again when the choice is complete.
        relicInfo = e->relicInfo;
        SetTip({Localize(relicInfo->GetData()->m_name)});
        SDKManager::Log("GameBonfireRelic_Get", {{"GetRelic", relicInfo->key}});
    });
    AddEventListener<GeneralMaxHPChange2Client>([this](const Ptr<GeneralMaxHPChange2Client>& e) {
        if (HasChosen(MaxHP_Get)) SetTip({e->changeHP});
    });
    AddEventListener<GeneralPetRemainChange2Client>([this](const Ptr<GeneralPetRemainChange2Client>& e) {
        if (HasChosen(PetRemain)) SetTip({e->changeValue});
    });
    AddEventListener<GeneralCardsChange2Client>([this](const Ptr<GeneralCardsChange2Client>& e) {
        if (HasChosen(RemoveCard)) SetTipByCards(e->cardInfos);
    });
    AddEventListener<GeneralUpgradeCard2Client>([this](const Ptr<GeneralUpgradeCard2Client>& e) {
        if (HasChosen(UpgradeCard)) SetTipByCards(e->cardInfos);
    });
    AddEventListener<GeneralRecoverCardAllLossCount2Client>([this] {
        // Without values SetTip can't see a zero, so the option's own hint is shown.
        if (HasChosen(RecoverPotionCard)) SetTip({});
    });
}

void BonfireWindow::SetTipByCards(const std::vector<Ptr<GameCardInfo>>& cards) {
    // Only the last card is named: of two removed cards, the second. An empty list leaves the tip
    // as it was.
    if (!cards.empty()) SetTip({Localize(cards.back()->GetData()->m_Name)});
}

void BonfireWindow::SetTip(const Values& ss) {
    if (!selectItem) return;
    const BonfireEventType type = selectItem->bonfireEventData->bonfireEventType;
    // For Rest, a first value of 0 gives c_fullHP and for PetRemain c_petFull, while MaxHP_Get
    // shows its own hint even with 0. The check for empty has to come before front().
    const bool isZero = !ss.empty() && ss.front().ToText() == "0";
    SetActive("Text_tip", true);
    if (isZero && type == BonfireEventType::Rest)
        SetText("Text_tip", Localize(c_fullHP));
    else if (isZero && type == BonfireEventType::PetRemain)
        SetText("Text_tip", Localize(c_petFull));
    else
        SetText("Text_tip", Localize(selectItem->data->m_hint, ss));
}

void BonfireWindow::BonfireActionComplete() {
    SetActive("Button_Exit", true);
    SetActive("Scroll View", false);
    SetActive("RightLeft_Tip_Obj", false);
    SetActive("Text_tip", true);
    // Null keeps the text that an earlier record has set through SetTip.
    if (const char* tip = FindClosingTip()) SetText("Text_tip", Localize(tip));
    relicInfo = nullptr;
}

// Judges by the state of the role, not by the size of the change. If a rest has healed 30 and the
// health now stands at 80 of 80, c_fullHP replaces the hint that named the 30.
const char* BonfireWindow::FindClosingTip() const {
    if (!selectItem || !Player::GetGameData()) return nullptr;
    const GameRoleInfo& role = *Player::GetGameData()->roleInfo;
    const BonfireEventType type = selectItem->bonfireEventData->bonfireEventType;
    if (type == BonfireEventType::PetRemain && role.pet && !role.pet->CanAddRemainCount()) return c_petFull;
    if (type == BonfireEventType::Rest && role.currentHp == role.maxHp) return c_fullHP;
    // No reported relic and a relic with this key both count as finding none.
    if (type == BonfireEventType::Relic_Get && (!relicInfo || relicInfo->key == "NothingnessRelic"))
        return c_noRelic;
    return nullptr;
}
