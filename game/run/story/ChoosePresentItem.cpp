/*
 * Fills one option of the start presents with its text, picture and keyword button. A tap only
 * sends the option's index to the server and logs the choice.
 */
#include "game/run/story/ChoosePresentItem.h"

#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/model/dialog/DialogContainer.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/event/DialogGameUtils.h"
#include "platform/sdk/SDKManager.h"

void ChoosePresentItem::Init(int presentIndex, const StartPresentContentDataItem& itemData) {
    index = presentIndex;
    AddOnClickListenerByCreate(GetGameObject()->GetComponent<Button>(), Concat(GetUIName(), GetUIID()),
                               {this, &ChoosePresentItem::Choose});
    const std::string text =
        DialogGameUtils::GetLanguageContent(itemData.showItemContent, itemData.insertLangusgeTexts);
    SetText("Text_content", text);
    // Index 2 looks for Present_2; if there is no such resource, the common picture Present_Any is
    // shown.
    const std::string picture = Concat("Present_", index);
    SetImageSprite("Icon", ResourceManager::GetResourceIsExist(picture) ? picture : "Present_Any");

    infoList = KeywordInfo::FindAll(text, itemData.insertLangusgeTexts);
    SetActive("Button_ShowItemExplain", !infoList.empty());
    // The button is hidden when the list is empty, so at(0) has an entry to find; only the first
    // keyword is explained.
    AddOnClickListener("Button_ShowItemExplain", [this] { infoList.at(0).ShowKeywordInfo(); });
}

void ChoosePresentItem::Choose() {
    SendRecord(StartPresentSelectItem2Server{.index = index});
    SDKManager::Log("GameSuppliesChoice", {{"SuppliesID", std::to_string(index)}});
}
