// The panel beside a card that is held up: it explains the keywords of the card's text, its tags and its
// type. The rows are built when it is first shown.
#include <algorithm>

#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardKeyItem.h"
#include "game/cards/hand/CardTagInfoItem.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"

namespace {

constexpr Vector2 panelPlace{3.46f, 1.81f};
constexpr float shownFromScale = 1.6f;

// Rows are placed by how far they are below the panel's origin.
constexpr float keywordSpacing = 1.2f;
constexpr float kindSpacing = 0.7f;
constexpr float gapBelowKeywords = 0.95f;
constexpr float firstKindWithoutKeywords = -0.23f;

}  // namespace

const Ptr<DataTable>& CardItem::GetCardKeyData() {
    static const Ptr<DataTable> cardKeyData = DataManager::GetData("CardKey");
    return cardKeyData;
}

bool CardItem::ContainsString(const std::vector<std::string>& list, const std::string& text) {
    return std::ranges::find(list, text) != list.end();
}

void CardItem::UpdateCardKeys() {
    const bool isHeldUp =
        cardStatus == CardStatus::Drag && GetGameObject()->GetLocalScale().x > shownFromScale && InputTrue();
    if (!isHeldUp) return HideCardCardKey();
    const bool isInLeftHalf = 2 * index < CardContainer::GetInstance()->GetAllHandCardNum() + 2;
    go_Keys->SetLocalPosition({isInLeftHalf ? panelPlace.x : -panelPlace.x, panelPlace.y, 0});
    ShowCardKey();
}

void CardItem::ShowCardKey() {
    if (std::exchange(isShowCardKeys, true)) return;
    InitCardKey();
    go_Keys->SetActive(true);
}

void CardItem::HideCardCardKey() {
    if (std::exchange(isShowCardKeys, false)) go_Keys->SetActive(false);
}

void CardItem::InitCardKey() {
    if (!cardInfo || std::exchange(isInitCardKeys, true)) return;
    Guard("CardItem InitCardKey ===error===", [this] {
        const CardDataGenerate& row = *cardInfo->GetData();
        float offset = AddKeywordRows();
        for (const std::string& tag : row.m_Tag) {
            AddKindRow(tag, "CLT_border_Tag_" + tag, offset);
            offset += kindSpacing;
        }
        const std::string type = EnumName(row.m_CardType);
        AddKindRow(type, "CLT_border_Type_" + type, offset);
    });
}

// Returns the place of the first row below them.
float CardItem::AddKeywordRows() {
    std::vector<std::string> names;
    float offset = -keywordSpacing;
    for (const std::string& key : GetCardKeyData()->TableIDs) {
        const Ptr<CardKeyGenerate> keyword = DataGenerateManager<CardKeyGenerate>::GetData(key);
        const std::string name = Localize(keyword->m_Name);
        if (name.empty() || cardInfo->describes.find(name) == std::string::npos ||
            ContainsString(names, name))
            continue;
        names.push_back(name);
        offset += keywordSpacing;
        const std::string text =
            "<color=#FFFF00>" + name + GameCardInfo::c_colorEnd + ": " + Localize(keyword->m_Description);
        cardKeyItems.push_back(
            GameObjectManager::CreateGameObjectByPool("CardKeyItem")->GetComponent<CardKeyItem>());
        cardKeyItems.back()->InitItem(text, offset, go_Keys);
    }
    return names.empty() ? firstKindWithoutKeywords : offset + gapBelowKeywords;
}

void CardItem::AddKindRow(const std::string& kind, const std::string& image, float offset) {
    const std::string text = Localize("CardType/" + kind) + Localize("UI/Public/Card2");
    cardTagInfoItems.push_back(
        GameObjectManager::CreateGameObjectByPool("CardTagInfoItem")->GetComponent<CardTagInfoItem>());
    cardTagInfoItems.back()->InitItem(text, image, offset, go_Keys);
}

void CardItem::ClearKeysItems() {
    for (const Ref<CardKeyItem>& row : std::exchange(cardKeyItems, {}))
        GameObjectManager::DestroyGameObjectByPool(row->GetGameObject());
    for (const Ref<CardTagInfoItem>& row : std::exchange(cardTagInfoItems, {})) {
        row->Release();
        GameObjectManager::DestroyGameObjectByPool(row->GetGameObject());
    }
    isInitCardKeys = false;
}
