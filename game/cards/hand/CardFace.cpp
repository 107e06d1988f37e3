// The face of a 3D card: its pictures and texts, its price, the colour of its cost, and the glow that tells
// that it can be played.
#include <algorithm>

#include "engine/input/Collider.h"
#include "engine/render/MeshRenderer.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardTagItem.h"
#include "game/cards/hand/FaceContent.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"

namespace {

constexpr Color c_white;
constexpr Color c_red{1, 0.25f, 0.2f, 1};
constexpr Color c_green{0.38f, 1, 0.38f, 1};
constexpr Color c_unplayableShade{0.68f, 0.66f, 0.72f, 1};

// At order 0 the glow is drawn with its own card, and so above the cards behind that.
constexpr int c_glowBehindAllCards = -1;

constexpr Vector2 c_tipsPlace{3.46f, 1.81f};
constexpr float c_tipsFromScale = 1.6f;

// In the pixels of the face. The gap allows for the fan, in which the cards draw closer at the bottom.
constexpr float c_faceWidth = 396;
constexpr float c_gapToCoveringCard = 22;

// Narrows a centred text of that width so that it ends at `right`, at the latest.
void EndTextAt(TextMesh& text, float fullWidth, float right) {
    GameObject* object = text.GetGameObject();
    const float pixelsPerUnit = object->GetLocalScale().x;
    const float cutOff = std::max(0.f, fullWidth * pixelsPerUnit / 2 - right);
    text.SetSize({fullWidth - cutOff / pixelsPerUnit, text.GetSize().y});
    object->SetLocalPosition({-cutOff / 2, object->GetLocalPosition().y, 0});
}

bool CanPay(int price, PriceType type) {
    const Ptr<UserData>& user = Player::GetUserData();
    const Ptr<GameData>& run = Player::GetGameData();
    if (type == PriceType::Debris) return user->debris >= price;
    if (type == PriceType::Coin) return user->coin >= price;
    return type == PriceType::Money && run && run->roleInfo->money >= price;
}

}  // namespace

void CardItem::InitComponent() {
    if (!mat_Image) FindAllComponent();
}

void CardItem::FindAllComponent() {
    mat_Image = go_Image->GetComponent<MeshRenderer>();
    mat_border = go_border->GetComponent<MeshRenderer>();
    mat_cardType = go_cardType->GetComponent<MeshRenderer>();
    for (const Ref<GameObject>& pip : gos_Level)
        mats_Level.push_back(pip->GetComponent<MeshRenderer>());
    mat_quality = go_quality->GetComponent<MeshRenderer>();
    txt_phyNum = go_phyNum->GetComponentBelow<TextMesh>(true);
    txt_name = go_name->GetComponent<TextMesh>();
    txt_info = go_Info->GetComponent<TextMesh>();
    fullNameWidth = txt_name->GetSize().x;
    fullInfoWidth = txt_info->GetSize().x;
    txt_price = go_Price->GetComponentBelow<TextMesh>(true);
    boxCollider2D = GetGameObject()->GetComponent<Collider>();
    mats_EFXBgLight = go_EFXBgLight->GetComponentsBelow<Renderer>(true);
}

void CardItem::ChangeCardShow() {
    if (!cardInfo) return;
    const CardDataGenerate& row = *cardInfo->GetData();
    ChangeDescribe();
    ChangePhyType();
    ChangeTextMesh(txt_phyNum, std::to_string(cardInfo->cost));
    ChangeTextMesh(txt_name, Localize(row.m_Name));
    ChangeLevelShow();
    ChangePicture();
    ChangeQuality(row.m_qualityType);
    ChangeProfession();
    ChangeCardType();
    ChangeCadTag();
    ChangePrice(priceType, -1);
    SetShade(shade);  // the badges are new
    tips.ClearKeysItems();
}

void CardItem::ChangeDescribe() {
    cardInfo->GetCardDescribes();
    cardInfo->PackageDescibe();
    ChangeTextMesh(txt_info, TidyRuleText(cardInfo->GetDescribe()));
}

void CardItem::ChangePhyType() {
    go_phyNum->SetActive(cardInfo->GetData()->m_CanPut);
}

void CardItem::ChangeLevelShow() {
    int level = 0;
    for (const Ref<GameObject>& pip : gos_Level)
        pip->SetActive(level++ <= cardInfo->level);
}

void CardItem::ChangePicture() {
    ChangeTexture(mat_Image, GetCardPicture(*cardInfo->GetData()));
}

void CardItem::ChangeQuality(CardQualityType quality) {
    const bool isCurse = cardInfo->GetData()->m_CardType == CardType::Disturb;
    const std::string stone = "CLT_border_Quality_" + (isCurse ? "Curse" : EnumName(quality));
    for (const Ref<MeshRenderer>& pip : mats_Level)
        ChangeTexture(pip, stone);
    ChangeTexture(mat_quality, stone);
}

void CardItem::ChangeProfession() {
    ChangeTexture(mat_border, "CLT_border_" + cardInfo->GetData()->m_Profession);
}

void CardItem::ChangeCardType() {
    const CardDataGenerate& row = *cardInfo->GetData();
    const CardType type = row.m_Profession == "Curse" ? CardType::Disturb : row.m_CardType;
    ChangeTexture(mat_cardType, "CLT_border_Type_" + EnumName(type));
}

void CardItem::ChangeCadTag() {
    ClearTagItem();
    const CardDataGenerate& row = *cardInfo->GetData();
    const int count = int(row.m_Tag.size());
    for (int i = 0; i < count; ++i) {
        const Ref<GameObject> badge = GameObjectManager::CreateGameObjectByPool("CardTagItem", go_Tags);
        cardTagItems.push_back(badge->GetComponent<CardTagItem>());
        cardTagItems.back()->InitItem(row, i, count);
    }
}

void CardItem::ClearTagItem() {
    for (const Ref<CardTagItem>& badge : std::exchange(cardTagItems, {}))
        GameObjectManager::DestroyGameObjectByPool(badge->GetGameObject());
}

void CardItem::ChangeTexture(const Ref<MeshRenderer>& mat, const std::string& textureName) {
    mat->SetSprite(ResourceManager::Load<Sprite>(textureName));
    loadSpriteNames.push_back(textureName);
}

void CardItem::ChangeTextMesh(const Ref<TextMesh>& text, const std::string& content) {
    text->SetText(content);
}

void CardItem::ChangeTextColor(const Ref<TextMesh>& text, const Color& color) {
    text->SetColor(color);
}

void CardItem::SetShade(const Color& tint) {
    shade = tint;
    for (const Ref<Renderer>& part : go_root->GetComponentsBelow<Renderer>(true))
        part->SetShade(tint, 0);
}

// In a crowded hand the next card covers the right of this one, so the texts move into the strip that is
// left.
void CardItem::FitTextsToStrip() {
    const int count = CardContainer::GetInstance()->GetAllHandCardNum();
    const bool isCovered =
        (cardStatus == CardStatus::Hand || cardStatus == CardStatus::Trigger) && index < count;
    const float share = isCovered ? CardContainer::GetNowWidthBase(count) / CardContainer::c_cardWidth : 1;
    if (std::exchange(uncoveredShare, share) == share) return;
    const float right = (share - 0.5f) * c_faceWidth - c_gapToCoveringCard;
    EndTextAt(*txt_name, fullNameWidth, right);
    EndTextAt(*txt_info, fullInfoWidth, right);
}

// --- The keyword tips

const Ptr<DataTable>& CardItem::GetCardKeyData() {
    static const Ptr<DataTable> cardKeyData = DataManager::GetData("CardKey");
    return cardKeyData;
}

bool CardItem::ContainsString(const std::vector<std::string>& list, const std::string& text) {
    return std::ranges::find(list, text) != list.end();
}

void CardItem::UpdateCardKeys() {
    const bool isHeldUp =
        cardStatus == CardStatus::Drag && GetGameObject()->GetLocalScale().x > c_tipsFromScale && InputTrue();
    if (!isHeldUp) return tips.HideCardCardKey();
    const bool isInLeftHalf = 2 * index < CardContainer::GetInstance()->GetAllHandCardNum() + 2;
    go_Keys->SetLocalPosition({isInLeftHalf ? c_tipsPlace.x : -c_tipsPlace.x, c_tipsPlace.y, 0});
    tips.ShowCardKey(go_Keys, *cardInfo);
}

// --- The price

void CardItem::ChangePrice(PriceType type, int num) {
    const bool isCurse = cardInfo->GetData()->m_CardType == CardType::Disturb;
    if (type == PriceType::None || (type == PriceType::Debris && isCurse)) {
        ChangePrice(false, 0, PriceType::Coin);
    } else if (type == PriceType::Coin || type == PriceType::Money) {
        ChangePrice(true, cardInfo->GetLevelUpPrice(true), type);
    } else if (type == PriceType::Debris) {
        if (cardInfo->level == -1)
            ChangePrice(true, cardInfo->GetUnlockPrice(), type);
        else if (num != 0)
            ChangePrice(true, num == -1 ? cardInfo->GetLevelUpPrice(false) : num, type);
    }
}

void CardItem::ChangePrice(bool show, int num, PriceType type) {
    const bool isShown = show && num > 0;
    const bool isDebris = type == PriceType::Debris;
    go_Price->SetActive(isShown);
    go_PriceBG_Describ->SetActive(isShown && isDebris);
    if (!isShown) return;
    ChangeTextMesh(txt_price, isDebris ? std::to_string(num) : ShowManager::GetPriceInfo(num, type));
    if (isDebris)
        ChangeTextColor(txt_price, c_white);
    else
        ChangePriceColor(num, type);
}

void CardItem::ChangePriceColor(int num, PriceType type) {
    ChangeTextColor(txt_price, CanPay(num, type) ? c_green : c_red);
}

// --- Each frame: the cost and the glow

void CardItem::UpdatePhycalNum() {
    if (!isShow) return;
    if (IsInBrowser()) return go_EFXBgLight->SetActive(false);  // nothing can be played there

    ShowManager& show = ShowManager::GetInsatnece();
    const Ref<FightWindow> window = show.GetFightWindow();
    const bool isOwnTurn = window && window->IsOwnTurn() && !show.isFightEnd;
    const bool isPlayable = IsCanUseInData(false) == NoPutType::None;
    go_EFXBgLight->SetActive((isPlayable && isOwnTurn) || cardStatus == CardStatus::DrawAnim);

    const bool isInHand = cardStatus == CardStatus::Hand || cardStatus == CardStatus::Drag;
    if (isInHand) {
        // Overlapping cards hide most of each other's glow, so the rest are dimmed as well.
        const Color& wanted = isPlayable || cardStatus == CardStatus::Drag ? c_white : c_unplayableShade;
        if (shade != wanted) SetShade(wanted);
    }

    const int change = cardInfo->costChange;
    costType = change == 0 ? CostType::Normal : change > 0 ? CostType::Add : CostType::Decrease;
    if (!isInHand && cardStatus != CardStatus::Creat)
        costType = CostType::Not;
    else if (isOwnTurn && !show.willFightEnd && lastCostType != costType)
        SetPhyNumColor(true, costType);
}

void CardItem::SetPhyNumColor(bool canUse, CostType type) {
    lastCostType = canUse ? type : CostType::Not;
    const bool isChanged = lastCostType == CostType::Add || lastCostType == CostType::Decrease;
    ChangeTextColor(txt_phyNum, !isChanged ? c_white : type == CostType::Add ? c_red : c_green);
}

void CardItem::ChangeBgLightRender(bool isUp) {
    if (std::exchange(bgLightRenderIsUp, isUp) == isUp) return;
    for (const Ref<Renderer>& glow : mats_EFXBgLight)
        glow->SetSortingOrder(isUp ? 0 : c_glowBehindAllCards);
}
