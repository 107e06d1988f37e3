/*
 * Fills one item of a reward row with an icon and a text or with a card. CreateAll makes the items
 * and picks one of two ways: InitItem with the reward, which also prepares the explanation of a
 * relic, or the plain ShowAmount. Both end in the InitItem that takes strings, where the choice
 * between icon and card is made. A tap opens NetErrorCodeWindow, which in turn uses CreateAll for
 * its own list.
 */
#include "game/dialogs/GoodItem.h"

#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/rows/FightRows.h"

void GoodItem::OnUIDestroy() {
    cardUIItem = nullptr;
}

void GoodItem::CreateAll(UIBase& dialog, const std::string& row,
                         const std::vector<Ptr<UserRewardData>>& rewards, bool isExplained) {
    for (const Ptr<UserRewardData>& reward : rewards) {
        // The item has to exist before it can be filled, so a reward that fails leaves a
        // half-filled item behind, which is destroyed below.
        const Ref<GoodItem> item = dialog.CreateItem<GoodItem>("GoodItem", row);
        const bool isShown = Guard("A reward can't be shown: ",
                                   [&] { isExplained ? item->InitItem(reward) : item->ShowAmount(*reward); });
        if (!isShown) dialog.DestroyItem(item);
    }
}

void GoodItem::InitItem(const Ptr<UserRewardData>& userRewardData) {
    const UserRewardData& reward = *userRewardData;
    // OnClick takes an empty text to mean that there is nothing to explain. The text of an earlier
    // relic must not stay when the item is filled again.
    describe.clear();
    name = UserRewardData::GetRewardTypeName(reward.rewardType, reward.key);
    if (reward.rewardType == UserRewardType::Relic) {
        // A relic passes its name where other rewards pass their number, so the name is what the
        // player reads.
        InitItem(name, UserRewardData::GetRewardTypeIcon(reward.rewardType, reward.key), false, name);
        describe = Localize(DataGenerateManager<RelicDataGenerate>::GetData(reward.key)->m_explain);
    } else {
        ShowAmount(reward);
    }
    // Added for every kind of reward; OnClick sorts out those without an explanation.
    AddOnClickListener("Icon", {this, &GoodItem::OnClick});
}

void GoodItem::ShowAmount(const UserRewardData& reward) {
    InitItem(UserRewardData::GetRewardTypeName(reward.rewardType, reward.key),
             UserRewardData::GetRewardTypeIcon(reward.rewardType, reward.key),
             reward.rewardType == UserRewardType::Card, reward.number);
}

void GoodItem::InitItem(const std::string& rewardName, const std::string& icon, bool isCard, int num) {
    InitItem(rewardName, icon, isCard, std::to_string(num));
}

void GoodItem::InitItem(const std::string& rewardName, const std::string& icon, bool isCard,
                        const std::string& num) {
    // The amount goes into "Name", while "Num" stays hidden: a number of 50 reads "50" there. For
    // a card, InitCard then writes the card's name over it.
    SetText("Name", num);
    SetActive("Num", false);
    SetActive("Icon", !isCard);
    SetActive("CardRoot", isCard);
    if (isCard)
        InitCard(rewardName, icon);
    else
        SetImageSprite("Icon", icon);
}

void GoodItem::InitCard(const std::string& rewardName, const std::string& key) {
    SetText("Name", rewardName);
    // The card is made once and filled anew on later calls, so that "CardRoot" never holds two of
    // them.
    if (!cardUIItem) cardUIItem = CreateItem<CardUIItem>("CardUIItem", "CardRoot");
    cardUIItem->InitCard(MakePtr<GameCardInfo>(key, 0, nullptr), nullptr, nullptr);
}

void GoodItem::OnClick() {
    if (describe.empty()) return;
    // The single button has no callback, so it just closes the explanation.
    NetErrorCodeWindow::OpenWindow(name, describe, {Localize("UI/Public/Ok")});
}
