/*
 * Shows one option of an event page and turns a tap on it into a request with the page and the
 * option's index. Init fills the row, greys it out if it is locked and collects the keywords of
 * its text. A tap sends the request directly, or first opens a card picker whose callback adds the
 * cards and sends it.
 */
#include "game/run/event/ConditionButtonItem.h"

#include <algorithm>

#include "framework/ui/Window.h"
#include "game/flow/run/RunRequests.h"
#include "game/model/dialog/DialogContainer.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/event/DialogGameUtils.h"
#include "game/run/event/ShowDetailButtonControl.h"
#include "game/run/picker/SelectCardWindow.h"

namespace {

const Color c_lockedColor{0.5f, 0.5f, 0.5f, 1};

std::string GetPickerTitle(const ConditionContentItem& option) {
    // An option that both levels up and removes cards gets the level-up title.
    if (option.GetIsLevelUp()) return "SelectCardToLevel";
    const bool removes = std::ranges::count(option.selectItemFunctions, "RemoveChosenCards",
                                            &JavaFunctionInvokData::functionName) > 0;
    return removes ? "SelectToRemove" : "SelectCard";
}

void SendWithCards(const DialogGameSelectItem2Server& choice, const ConditionContentItem& option) {
    // The callback keeps its own copy of the choice, as the picker may answer after this function
    // has returned.
    const auto onPicked = [choice](const SelectCardWindow::Cards& picks, bool isTooFew) {
        DialogGameSelectItem2Server request = choice;
        // An empty pick leaves chooseCards unset, as for an option without cards; with too few
        // cards nothing is sent.
        if (!picks.empty()) request.chooseCards = picks;
        if (!isTooFew) SendRecord(request);
    };
    const DialogChooseCardData& rule = option.dialogChooseCardData;
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<SelectCardWindow>()->Init(
        option.GetFilterChooseCards(), rule.minChooseNumber, rule.maxChooseNumber, rule.canCancel, onPicked,
        option.GetIsLevelUp() ? CardContainer::ManyCardType::ShopLevelUp
                              : CardContainer::ManyCardType::Normal,
        GetPickerTitle(option));
}

}  // namespace

void ConditionButtonItem::Init(int page, const Ptr<ConditionContentItem>& option, int optionIndex,
                               const Ref<ShowDetailButtonControl>& keywordList) {
    pageID = page;
    itemData = option;
    index = optionIndex;
    Image_ShowDetailButtons = keywordList;

    const Ref<Button> Button_Item = GetGameObject()->GetComponent<Button>();
    AddOnClickListenerByCreate(Button_Item, Concat(GetUIName(), GetUIID()),
                               {this, &ConditionButtonItem::OnButtonClick});
    AddOnClickListener("Button_ShowItemExplain", {this, &ConditionButtonItem::OnButton_ShowItemExplain});
    Button_Item->SetInteractable(!option->lockState);
    button_Image = GetGameObject()->GetComponent<Image>();
    // Remembered before the grey is applied, so that OnUIDestroy can restore it. Otherwise a
    // reused object would stay grey, and the next Init would take that for its normal colour.
    oldColor = button_Image->GetColor();
    if (option->lockState) button_Image->SetColor(c_lockedColor);

    const std::string text =
        DialogGameUtils::GetLanguageContent(option->showItemContent, option->insertLangusgeTexts);
    SetText("Text_content", text);
    infoList = FindKeyword(text, option->insertLangusgeTexts);
    SetActive("Button_ShowItemExplain", !infoList.empty());
}

void ConditionButtonItem::OnUIDestroy() {
    if (button_Image) button_Image->SetColor(oldColor);
}

void ConditionButtonItem::OnButtonClick() {
    if (itemData->lockState) return;
    const DialogGameSelectItem2Server choice{pageID, index, std::nullopt};
    // Asked before the picker opens, so that nobody picks cards for a choice that is held back.
    if (RunRequests::HoldsBack(choice)) return;
    if (itemData->dialogChooseCardData.useDialogChooseCard)
        SendWithCards(choice, *itemData);
    else
        SendRecord(choice);
}

void ConditionButtonItem::OnButton_ShowItemExplain() {
    Image_ShowDetailButtons->Explain(GetRectTransform("Button_ShowItemExplain"), infoList);
}
