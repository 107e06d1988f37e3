/*
 * Shows one reward with the icon and text of its table row, and passes a tap on to the window,
 * which makes the claim.
 */
#include "game/run/reward/RewardItem.h"

#include "framework/ui/Window.h"
#include "game/flow/run/RunRequests.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/rows/RunRows.h"
#include "game/run/reward/RewardItemWindow.h"

void RewardItem::Init(RewardItemsType type, const Ref<RewardItemWindow>& window, int amount) {
    itemsType = type;
    win = window;
    const auto row = DataGenerateManager<RewardItemDataGenerate>::GetData(EnumName(type));
    SetImageSprite("Image_Icon", row->m_iconName);
    const std::string text = Localize(row->m_description);
    SetText("Text_Description", type == RewardItemsType::Money ? Concat(amount, " ", text) : text);
    AddOnClickListener("Image_BG", {this, &RewardItem::OnButtonSelectRewardItem});
}

void RewardItem::OnButtonSelectRewardItem() {
    // The check uses the kind of record that a claim sends. If it is held back, the window neither
    // remembers the row nor opens the picker.
    if (RunRequests::HoldsBack(SelectRewardItemsData2Server{itemsType, {}})) return;
    win->SelectItem(this, itemsType);
}
