/*
 * Builds the rows of the panel on demand and stacks them downwards: keywords first, then the tags,
 * then the type, with a running offset handed from one step to the next. Hiding only switches the
 * panel off, so the rows stay for the next show. Clearing returns them to the pool, and the next
 * show then builds for the card it is given.
 */
#include "game/cards/hand/CardTips.h"

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardKeyItem.h"
#include "game/cards/hand/CardTagInfoItem.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"

namespace {

// Rows are placed by how far they are below the panel's origin.
constexpr float c_keywordSpacing = 1.2f;
constexpr float c_kindSpacing = 0.7f;
constexpr float c_gapBelowKeywords = 0.95f;
constexpr float c_firstKindWithoutKeywords = -0.23f;

}  // namespace

void CardTips::ShowCardKey(const Ref<GameObject>& keyPanel, const FightCardInfo& card) {
    panel = keyPanel;
    // While the panel is up, a further call builds nothing, even for another card.
    if (std::exchange(isShowCardKeys, true)) return;
    InitCardKey(card);
    panel->SetActive(true);
}

void CardTips::HideCardCardKey() {
    if (std::exchange(isShowCardKeys, false)) panel->SetActive(false);
}

void CardTips::InitCardKey(const FightCardInfo& card) {
    // The flag is set before the build, so a build that fails halfway is not repeated until the
    // rows are cleared.
    if (std::exchange(isInitCardKeys, true)) return;
    Guard("CardItem InitCardKey ===error===", [&] {
        float offset = AddKeywordRows(card.describes);
        const CardDataGenerate& row = *DataGenerateManager<CardDataGenerate>::GetData(card.key);
        for (const std::string& tag : row.m_Tag) {
            AddKindRow(tag, "CLT_border_Tag_" + tag, offset);
            offset += c_kindSpacing;
        }
        // The enumerator's name becomes part of both the sprite name and the text key, so renaming
        // one breaks these lookups.
        const std::string type = EnumName(row.m_CardType);
        AddKindRow(type, "CLT_border_Type_" + type, offset);
    });
}

// Returns the place of the first row below them.
float CardTips::AddKeywordRows(const std::string& ruleText) {
    std::vector<std::string> names;
    // Starts one spacing above the origin, so that the first keyword lands at 0.
    float offset = -c_keywordSpacing;
    for (const std::string& key : CardItem::GetCardKeyData()->TableIDs) {
        const Ptr<CardKeyGenerate> keyword = DataGenerateManager<CardKeyGenerate>::GetData(key);
        const std::string name = Localize(keyword->m_Name);
        // Keys that share a name get a single row.
        if (name.empty() || ruleText.find(name) == std::string::npos || CardItem::ContainsString(names, name))
            continue;
        names.push_back(name);
        offset += c_keywordSpacing;
        const std::string text = "<color=#FFFF00>" + name + GameCardInfo::c_colorEnd +
                                 Localize("UI/Public/Colon") + Localize(keyword->m_Description);
        cardKeyItems.push_back(
            GameObjectManager::CreateGameObjectByPool("CardKeyItem")->GetComponent<CardKeyItem>());
        cardKeyItems.back()->InitItem(text, offset, panel);
    }
    // Two keywords stand at 0 and 1.2, so the first tag goes to 2.15 and the next to 2.85.
    return names.empty() ? c_firstKindWithoutKeywords : offset + c_gapBelowKeywords;
}

void CardTips::AddKindRow(const std::string& kind, const std::string& image, float offset) {
    const std::string text = Localize("CardType/" + kind) + Localize("UI/Public/Card2");
    cardTagInfoItems.push_back(
        GameObjectManager::CreateGameObjectByPool("CardTagInfoItem")->GetComponent<CardTagInfoItem>());
    cardTagInfoItems.back()->InitItem(text, image, offset, panel);
}

void CardTips::ClearKeysItems() {
    HideCardCardKey();
    for (const Ref<CardKeyItem>& row : std::exchange(cardKeyItems, {}))
        GameObjectManager::DestroyGameObjectByPool(row->GetGameObject());
    for (const Ref<CardTagInfoItem>& row : std::exchange(cardTagInfoItems, {})) {
        // The sprite goes back here, since the row has no recycle hook to do it.
        row->Release();
        GameObjectManager::DestroyGameObjectByPool(row->GetGameObject());
    }
    isInitCardKeys = false;
}
