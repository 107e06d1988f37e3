/*
 * Puts a card's data on the parts of its 3D model: pictures, texts, level pips, tag badges, price,
 * cost colour and glow. InitComponent has to run first, because the drawing methods work on the
 * renderers and texts that it finds. ChangeCardShow then redraws the whole card, while price, cost
 * colour, glow and text widths can also change alone. Pictures and badges are borrowed:
 * loadSpriteNames and cardTagItems record them, and Release gives them back.
 */
#include "game/cards/hand/CardFace.h"

#include <algorithm>

#include "engine/render/MeshRenderer.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardTagItem.h"
#include "game/cards/hand/FaceContent.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"

namespace {

constexpr Color c_white;
constexpr Color c_red{1, 0.25f, 0.2f, 1};
constexpr Color c_green{0.38f, 1, 0.38f, 1};

// At order 0 the glow is drawn with its own card, and so above the cards behind that.
constexpr int c_glowBehindAllCards = -1;

// In the pixels of the face. The gap allows for the fan, in which the cards draw closer at the bottom.
constexpr float c_faceWidth = 396;
constexpr float c_gapToCoveringCard = 22;

// Narrows a centred text of that width so that it ends at `right`, at the latest.
void EndTextAt(TextMesh& text, float fullWidth, float right) {
    GameObject* object = text.GetGameObject();
    const float pixelsPerUnit = object->GetLocalScale().x;
    // Half of the text lies right of its centre, so this is how many pixels pass `right`. A text
    // 300 pixels wide with `right` at 77 loses 73: it becomes 227 wide and its centre moves to
    // -36.5, so it still begins at -150 and now ends at 77.
    const float cutOff = std::max(0.f, fullWidth * pixelsPerUnit / 2 - right);
    text.SetSize({fullWidth - cutOff / pixelsPerUnit, text.GetSize().y});
    object->SetLocalPosition({-cutOff / 2, object->GetLocalPosition().y, 0});
}

bool CanPay(int price, PriceType type) {
    const Ptr<UserData>& user = Player::GetUserData();
    const Ptr<GameData>& run = Player::GetGameData();
    if (type == PriceType::Debris) return user->debris >= price;
    if (type == PriceType::Coin) return user->coin >= price;
    // Money belongs to a run, so without one such a price can't be paid.
    return type == PriceType::Money && run && run->roleInfo->money >= price;
}

}  // namespace

void CardFace::InitComponent() {
    // mat_Image marks that the search is done. A second one would append the pips to mats_Level
    // again and take narrowed texts for full ones.
    if (!mat_Image) FindAllComponent();
}

void CardFace::FindAllComponent() {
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
    mats_EFXBgLight = go_EFXBgLight->GetComponentsBelow<Renderer>(true);
}

void CardFace::Release() {
    ClearTagItem();
    // The list is emptied as it is read, so a second Release returns nothing twice. A name loaded
    // four times gives back four counts.
    for (const std::string& name : std::exchange(loadSpriteNames, {}))
        ResourceManager::DestoryAssetsCounter(name, 1);
}

// --- The card

void CardFace::ChangeCardShow(FightCardInfo& card) {
    const CardDataGenerate& row = *card.GetData();
    ChangeDescribe(card);
    ChangePhyType(row);
    ChangeTextMesh(txt_phyNum, std::to_string(card.cost));
    ChangeTextMesh(txt_name, Localize(row.m_Name));
    ChangeLevelShow(card.level);
    ChangeTexture(mat_Image, GetCardPicture(row));
    ChangeQuality(row);
    ChangeProfession(row);
    ChangeCardType(row);
    ChangeCadTag(row);
    ChangePrice(card, priceType, -1);
}

void CardFace::ChangeDescribe(FightCardInfo& card) {
    card.GetCardDescribes();
    card.PackageDescibe();
    ChangeTextMesh(txt_info, TidyRuleText(card.GetDescribe()));
}

void CardFace::ChangePhyType(const CardDataGenerate& row) {
    go_phyNum->SetActive(row.m_CanPut);
}

void CardFace::ChangeLevelShow(int level) {
    int pipLevel = 0;
    // Pips count from 0 and the level's own pip is included: level 1 lights two, and level -1, a
    // card still to be unlocked, lights none.
    for (const Ref<GameObject>& pip : gos_Level)
        pip->SetActive(pipLevel++ <= level);
}

void CardFace::ChangeQuality(const CardDataGenerate& row) {
    const bool isCurse = row.m_CardType == CardType::Disturb;
    const std::string stone = "CLT_border_Quality_" + (isCurse ? "Curse" : EnumName(row.m_qualityType));
    for (const Ref<MeshRenderer>& pip : mats_Level)
        ChangeTexture(pip, stone);
    ChangeTexture(mat_quality, stone);
}

void CardFace::ChangeProfession(const CardDataGenerate& row) {
    ChangeTexture(mat_border, "CLT_border_" + row.m_Profession);
}

void CardFace::ChangeCardType(const CardDataGenerate& row) {
    // The profession overrides a card type that says otherwise.
    const CardType type = row.m_Profession == "Curse" ? CardType::Disturb : row.m_CardType;
    ChangeTexture(mat_cardType, "CLT_border_Type_" + EnumName(type));
}

void CardFace::ChangeCadTag(const CardDataGenerate& row) {
    ClearTagItem();
    const int count = int(row.m_Tag.size());
    for (int i = 0; i < count; ++i) {
        const Ref<GameObject> badge = GameObjectManager::CreateGameObjectByPool("CardTagItem", go_Tags);
        cardTagItems.push_back(badge->GetComponent<CardTagItem>());
        cardTagItems.back()->InitItem(row, i, count);
    }
}

void CardFace::ClearTagItem() {
    for (const Ref<CardTagItem>& badge : std::exchange(cardTagItems, {}))
        GameObjectManager::DestroyGameObjectByPool(badge->GetGameObject());
}

void CardFace::ChangeTexture(const Ref<MeshRenderer>& mat, const std::string& textureName) {
    mat->SetSprite(ResourceManager::Load<Sprite>(textureName));
    // Noted on every load, even of a name already listed, because Release returns one count for
    // each entry. Redrawing a card lengthens the list until then.
    loadSpriteNames.push_back(textureName);
}

void CardFace::ChangeTextMesh(const Ref<TextMesh>& text, const std::string& content) {
    text->SetText(content);
}

void CardFace::ChangeTextColor(const Ref<TextMesh>& text, const Color& color) {
    text->SetColor(color);
}

void CardFace::FitTexts(float share) {
    // CardItem asks for this every frame, so an unchanged share stops here.
    if (std::exchange(uncoveredShare, share) == share) return;
    // Measured from the middle of the face, where the texts are centred: a share of 0.75 gives
    // 0.25 * 396 - 22 = 77.
    const float right = (share - 0.5f) * c_faceWidth - c_gapToCoveringCard;
    EndTextAt(*txt_name, fullNameWidth, right);
    EndTextAt(*txt_info, fullInfoWidth, right);
}

// --- The price

void CardFace::ChangePrice(FightCardInfo& card, PriceType type, int num) {
    const bool isCurse = card.GetData()->m_CardType == CardType::Disturb;
    if (type == PriceType::None || (type == PriceType::Debris && isCurse)) {
        ChangePrice(false, 0, PriceType::Coin);
    } else if (type == PriceType::Coin || type == PriceType::Money) {
        ChangePrice(true, card.GetLevelUpPrice(true), type);
    } else if (type == PriceType::Debris) {
        // `num` counts only for an unlocked card priced in debris: -1 asks for its level-up price,
        // 0 leaves the display as it was, and another value is passed on as given.
        if (card.level == -1)
            ChangePrice(true, card.GetUnlockPrice(), type);
        else if (num != 0)
            ChangePrice(true, num == -1 ? card.GetLevelUpPrice(false) : num, type);
    }
}

void CardFace::ChangePrice(bool show, int num, PriceType type) {
    // A price of 0 or less hides the label even if `show` is set.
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

void CardFace::ChangePriceColor(int num, PriceType type) {
    ChangeTextColor(txt_price, CanPay(num, type) ? c_green : c_red);
}

// --- The cost and the glow

void CardFace::SetPhyNumColor(bool canUse, CostType type) {
    // CardItem compares this with the type it wants and skips the call when they agree.
    lastCostType = canUse ? type : CostType::Not;
    const bool isChanged = lastCostType == CostType::Add || lastCostType == CostType::Decrease;
    ChangeTextColor(txt_phyNum, !isChanged ? c_white : type == CostType::Add ? c_red : c_green);
}

void CardFace::ShowGlow(bool isShown) {
    go_EFXBgLight->SetActive(isShown);
}

void CardFace::ChangeBgLightRender(bool isUp) {
    if (std::exchange(bgLightRenderIsUp, isUp) == isUp) return;
    for (const Ref<Renderer>& glow : mats_EFXBgLight)
        glow->SetSortingOrder(isUp ? 0 : c_glowBehindAllCards);
}
