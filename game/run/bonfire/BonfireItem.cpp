/*
 * Shows one bonfire option and sends the player's choice through the window. Init fills the labels
 * from the option and its table row, and disables the button once the uses are spent. A tap passes
 * several checks, selects the item in the window, then sends at once or after a card has been
 * picked.
 */
#include "game/run/bonfire/BonfireItem.h"

#include <algorithm>
#include <cmath>

#include "framework/ui/Window.h"
#include "game/flow/run/RunRequests.h"
#include "game/model/player/Player.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/RunRows.h"
#include "game/run/bonfire/BonfireWindow.h"
#include "game/run/picker/DeckChoice.h"

namespace {

constexpr int c_unlimited = -1;

// The share that a rest restores in percent, and the hit points that it would restore now.
Values GetRestAmounts() {
    const GameData& run = *Player::GetGameData();
    const float ratio = run.bonfireData->rest_RecoverPlayerHPRatio;
    const GameRoleInfo& role = *run.roleInfo;
    // The product is cut to a whole number before the extra is added. A ratio of 0.3 with 75
    // maximum gives 22, plus an extra 5 makes 27; at 60 of 75 the shown amount is capped at 15.
    const int amount = int(ratio * float(role.maxHp)) + run.bonfireData->rest_ExtraRecoverPlayerHP;
    const float percent = std::round(ratio * 10000) / 100;  // not 30.000002
    return {percent, std::min(amount, role.maxHp - role.currentHp)};
}

// Cards with an empty m_Loss never count. Others count once lossCount is below the amount for
// their level, such as 2 of 3.
bool IsUsedPotion(const Ptr<GameCardInfo>& card) {
    const CardDataGenerate& row = *card->GetData();
    return !row.m_Loss.empty() && card->lossCount < GameCardInfo::GetLoseCount(row, card->level);
}

}  // namespace

void BonfireItem::Init(const Ref<BonfireWindow>& window, const Ptr<BonfireEventData>& option) {
    win = window;
    bonfireEventData = option;
    data = DataGenerateManager<BonfireEventConfigDataGenerate>::GetData(EnumName(option->bonfireEventType));
    SetActive("Text_UserTimes", option->maxCanUseTimes != c_unlimited);
    SetText("Text_UserTimes", Concat("(", option->currentUseTimes, "/", option->maxCanUseTimes, ")"));
    if (!data->m_IconName.empty() && data->m_IconName != "Null")
        SetImageSprite("Image_Icon", data->m_IconName);
    SetText("Text_Title", Localize(data->m_titleName));
    const bool isRest = option->bonfireEventType == BonfireEventType::Rest;
    SetText("Text_Description", Localize(data->m_description, isRest ? GetRestAmounts() : Values()));
    SetButtonInteractable("Button", !IsUsedUp());
    AddOnClickListener("Button", {this, &BonfireItem::OnButton_Item});
}

bool BonfireItem::IsUsedUp() const {
    return bonfireEventData->maxCanUseTimes != c_unlimited &&
           bonfireEventData->currentUseTimes == bonfireEventData->maxCanUseTimes;
}

const char* BonfireItem::FindRefusal() const {
    const GameRoleInfo& role = *Player::GetGameData()->roleInfo;
    const BonfireEventType type = bonfireEventData->bonfireEventType;
    if (type == BonfireEventType::PetRemain && !role.pet) return "Game/Data/BonfireHint/NotPet";
    if (type == BonfireEventType::PetRemain && !role.pet->CanAddRemainCount())
        return "Game/Data/BonfireHint/PetFullRemain";
    if (type == BonfireEventType::RecoverPotionCard && std::ranges::none_of(role.cardInfos, &IsUsedPotion))
        return "Game/Data/BonfireHint/NoPotion";
    return nullptr;
}

void BonfireItem::OnButton_Item() {
    const BonfireEventType type = bonfireEventData->bonfireEventType;
    if (IsUsedUp()) return Logger::Error(Concat("篝火事件已用尽次数：", EnumName(type)));
    // Asked before looking for a refusal, so a held-back tap shows no hint either.
    if (RunRequests::HoldsBack(BonfireSelectItem2Server{type, 0})) return;
    if (const char* refusal = FindRefusal()) return MiniHintWindow::ShowHint(refusal);
    win->SelectItem(this);

    // Captures the type and the window by value, so the callback does not read this item when the
    // choice arrives later. A null card sends nothing.
    const auto sendWithCard = [type, window = win](const Ptr<GameCardInfo>& card) {
        if (card) window->Send({type, card->id});
    };
    if (type == BonfireEventType::UpgradeCard)
        DeckChoice::AskToUpgrade(sendWithCard);
    else if (type == BonfireEventType::RemoveCard)
        DeckChoice::AskToRemove(CardContainer::ManyCardType::Normal, sendWithCard);
    else
        win->Send({type, 0});
}
