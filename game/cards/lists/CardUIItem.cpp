/*
 * Draws a card's face from its data and handles taps and long presses on it. The InitCard
 * overloads funnel into the one for a fight card, which resets the whole face; the others then add
 * what is special to them, such as a price or a callback. Collection cards may be stored first and
 * drawn by LateFrame once they scroll near the screen. LateFrame also rescales the face whenever
 * the item's rectangle changes.
 */
#include "game/cards/lists/CardUIItem.h"

#include <algorithm>
#include <cmath>

#include "engine/render/Screen.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/FaceContent.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/cards/lists/CardPicker.h"
#include "game/cards/lists/CardTypeUIItem.h"
#include "game/fight/FightStatus.h"
#include "game/meta/collection/CardInfoWindow.h"
#include "game/meta/collection/CardPrices.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"

namespace {

const Vector2 c_faceSize(396, 580);
const std::string c_pips[] = {"lv_0", "lv_1", "lv_2", "lv_3", "lv_4"};
constexpr int c_lastCardDrawnAtOnce = 9;

// The smaller ratio wins, so the whole face fits: a rectangle of 198 x 580 gives min(0.5, 1) =
// 0.5.
float GetFaceScale(Vector2 size) {
    return std::min(size.x / c_faceSize.x, size.y / c_faceSize.y);
}

// Both materials are shared by all cards and kept for the process.
const Ptr<Material>& GetLockedMaterial(bool isAffordable) {
    // The first call loads both materials, whichever one it returns.
    static const Ptr<Material> grayMaterial_blue =
        ResourceManager::Load<Material>(CardUIItem::c_Mat_GrayBlue);
    static const Ptr<Material> grayMaterial_yellow =
        ResourceManager::Load<Material>(CardUIItem::c_Mat_GrayYellow);
    return isAffordable ? grayMaterial_blue : grayMaterial_yellow;
}

}  // namespace

// --- Lifecycle and size

// A pooled card still has the rectangle that its last owner gave it.
void CardUIItem::OnInit() {
    root = GetGameObject("root");
    const Ref<RectTransform> rect = GetRectTransform();
    // The position is read before the anchors and size change and written back afterwards, so the
    // new rectangle doesn't shift the card.
    const Vector3 position = GetGameObject()->GetLocalPosition();
    rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    rect->SetSizeDelta(c_faceSize);
    GetGameObject()->SetLocalPosition(position);
    FitFace();
}

// Clearing gameCardInfo matters for reuse: the fight overload of InitCard keeps one that is
// already set, so a leftover would pair the new face with the old card.
void CardUIItem::OnUIDestroy() {
    isCollectInit = false;
    collect_cardInfo = nullptr;
    collect_callback = nullptr;
    selectCompleteCallBack = nullptr;
    gameCardInfo = nullptr;
    goodsInfo = nullptr;
    EatCard = false;
    cardTypeUIItems.clear();
}

Ref<CardUIItem> CardUIItem::CreateInHolder(UIBase& owner, const std::string& holder, int id,
                                           int describeSize) {
    const Ref<CardUIItem> card =
        GameObjectManager::CreateGameObject("CardUIItem", owner.GetGameObject(holder))
            ->GetComponent<CardUIItem>();
    card->Init(owner.GetUIEventKey(), id);
    card->GetGameObject()->SetLocalScale(Vector3(1));
    card->ResetSizePos();
    // The text sits on the scaled face, so its size is divided by the scale: 20 units in the
    // holder at scale 0.5 need font size 40. ResetSizePos has to run first, because the scale
    // comes from the stretched rectangle.
    const float scale = GetFaceScale(card->GetRectTransform()->GetSize());
    const int size = int(std::lround(float(describeSize) / scale));
    card->GetText("Text_Describe")->SetFontSize(size);
    card->GetText("Text_Describe")->SetMaxSize(size);
    return card;
}

void CardUIItem::ResetSizePos() {
    GetRectTransform()->Stretch();
    GetRectTransform()->SetAnchoredPosition3D(Vector3(0));
    FitFace();
}

void CardUIItem::LateFrame() {
    if (!root) return;
    FitFace();
    // Drawing clears isCollectInit, so a waiting card is drawn once and not again on the next
    // frame.
    if (isCollectInit && IsOnScreen()) DrawCollectCard();
}

void CardUIItem::FitFace() {
    const Vector2 size = GetGameObject()->GetRect()->GetSize();
    // This runs every frame, so an unchanged size returns before the scale is touched.
    if (size == fittedSize) return;
    fittedSize = size;
    root->SetLocalScale(Vector3(GetFaceScale(size)));
}

// Lists scroll vertically, so only the height counts.
bool CardUIItem::IsOnScreen() const {
    const float y = WorldPosToUIPos(GetGameObject()->GetPosition()).y;
    // The margin is a full card height, so a card is drawn shortly before it scrolls into view.
    // With a screen height of 1080 and a card height of 580, the limit is 1120.
    return std::abs(y) < Screen::GetHeight() / 2 + fittedSize.y;
}

// --- Drawing

void CardUIItem::InitCard(const Ptr<GameCardInfo>& card, const Ref<CardPicker>& picker,
                          const SelectCallBack& callBack) {
    // Set before the inner call, which would otherwise adopt the new fight copy as the owner's
    // card if none was set.
    gameCardInfo = card;
    InitCard(MakePtr<FightCardInfo>(card), picker);
    selectCompleteCallBack = callBack;
}

// The common path of all overloads. It clears the price and the shop and hides the badges, so
// callers must set theirs after it returns. It leaves selectCompleteCallBack alone.
void CardUIItem::InitCard(const Ptr<FightCardInfo>& card, const Ref<CardPicker>& picker) {
    selectCardWindow = picker;
    shopWindow = nullptr;
    canLongPress = true;
    isCollectInit = false;
    fightCardInfo = card;
    if (!gameCardInfo) gameCardInfo = card;
    shop_price = -1;

    ChangeRootActive(true);
    GetGameObject()->SetLocalEulerAngles(Vector3(0));
    // An animation or fade from earlier use could leave the card tilted or transparent, so it is
    // stopped and every graphic made opaque again.
    AnimSystem::StopAnim(GetGameObject());
    for (const Ref<Graphic>& graphic : GetGameObject()->GetComponentsBelow<Graphic>(true))
        graphic->SetAlpha(1);

    // InitSelect drops the existing listeners, so further ones, like that of the buy button, are
    // added after this. ChangeTags must come before ChangeLock, which puts its material on the
    // badges too.
    InitSelect();
    ChangeBorder();
    ChangePicture();
    ChangeTexts();
    ChangeTags();
    ChangeCost();
    ChangeLevel();
    ChangeShopPrice();
    ChangeLock(gameCardInfo->level);
    ChangeNew(false);
    ChangeDiscount(false, 0);
    ChangeLevelUp(false);
    ChangeCardNum(false);
}

void CardUIItem::InitCard(const Ptr<GameCardInfo>& card, int price, int allPrice, const Ref<ShopWindow>& shop,
                          const SelectCallBack& callBack) {
    InitCard(card, nullptr, callBack);
    // The shared InitCard has just reset the price to -1 and hidden its parts, so the price is
    // drawn a second time here.
    shop_price = price;
    ChangeShopPrice();
    AddOnClickListener("Btn_ShopBuy", [this] {
        // The callback is copied because it may redraw or destroy this card, which would replace
        // the member while it is being called.
        const SelectCallBack buy = selectCompleteCallBack;
        buy(gameCardInfo, this);
    });
    if (allPrice == 0) {
        Logger::Error("allPrice cont be zero");
    } else {
        // The share becomes whole tenths, cut off after adding 0.04, which also absorbs float
        // error just below a tenth: 70 of 100 gives 0.74 and so 7. A full price shows no discount.
        const float share = float(price) / float(allPrice);
        ChangeDiscount(share < 1, int(std::clamp(share + 0.04f, 0.f, 1.f) * 10));
    }
    // With a shop set, SelectCard opens the details on a tap and leaves the callback to the buy
    // button.
    shopWindow = shop;
}

void CardUIItem::InitCard(const Ptr<GameCardInfo>& card, bool isLongPressOn, int index,
                          const SelectCallBack& callBack) {
    ChangeRootActive(false);
    // After the first load the index is passed as 0, which makes PrestoreCollectCard draw the card
    // at once wherever it stands in the list.
    PrestoreCollectCard(card, isFirstLoadCollectCard ? index : 0, callBack);
    canLongPress = isLongPressOn;
}

// Indices 0 to 9 are drawn immediately; from 10 on the card and callback wait here until LateFrame
// finds the card near the screen.
void CardUIItem::PrestoreCollectCard(const Ptr<GameCardInfo>& card, int index,
                                     const SelectCallBack& callBack) {
    isCollectInit = true;
    collect_cardInfo = card;
    collect_callback = callBack;
    if (index <= c_lastCardDrawnAtOnce) DrawCollectCard();
}

void CardUIItem::InitCollectShow(int index, const Ptr<GameCardInfo>& card, const SelectCallBack& callBack) {
    constexpr int cardsWithoutDelay = 5;
    constexpr float delayPerCard = 0.07f;
    ChangeRootActive(false);
    // Cards appear one after another: index 10 waits 0.35 s, index 15 waits 0.7 s. The lambda
    // holds its own copies of the card and callback.
    Timer::DelayCallBack(this, float(index - cardsWithoutDelay) * delayPerCard,
                         [=, this] { PrestoreCollectCard(card, index, callBack); });
}

void CardUIItem::DrawCollectCard() {
    // The stored card and callback are moved out, so nothing is kept once drawn. InitCard also
    // clears isCollectInit, without which ChangeAffordable would return early, and hides the
    // badges, so these are set after it.
    InitCard(std::exchange(collect_cardInfo, nullptr), nullptr, std::exchange(collect_callback, nullptr));
    ChangeNew(gameCardInfo->newCard);
    ChangeCardNum(true);
    ChangeAffordable();
}

std::vector<Ptr<GameCardInfo>> CardUIItem::FightCardListToGame(const std::vector<Ptr<FightCardInfo>>& cards) {
    // The pointers are converted to the base type; the result refers to the same cards.
    return {cards.begin(), cards.end()};
}

// --- The parts of the face

void CardUIItem::ChangeRootActive(bool active) {
    SetActive("root", active);
}

void CardUIItem::ChangeBorder() {
    const CardDataGenerate& row = *fightCardInfo->GetData();
    SetImageSprite("Img_Border", "CLT_border_" + row.m_Profession);
    SetImageSprite("Img_Type", "CLT_border_Type_" + EnumName(row.m_CardType));
}

void CardUIItem::ChangePicture() {
    SetImageSprite("Img_Main", GetCardPicture(*fightCardInfo->GetData()));
}

void CardUIItem::ChangeTexts() {
    SetText("Text_Describe", TidyRuleText(fightCardInfo->GetDescribe()));
    GetText("Text_Describe")->SetBestFit(!LanguageManager::CurrentLanguageIsChinese());
    SetText("Text_Name", Localize(fightCardInfo->GetData()->m_Name));
}

void CardUIItem::ChangeTags() {
    CleanItem();
    // Cleared with the items themselves, so ChangeLock doesn't reach badges of the previous face.
    cardTypeUIItems.clear();
    const CardDataGenerate& row = *fightCardInfo->GetData();
    const int count = int(row.m_Tag.size());
    for (int i = 0; i < count; ++i) {
        cardTypeUIItems.push_back(CreateItem<CardTypeUIItem>("CardTypeUIItem", "Img_CardTag"));
        cardTypeUIItems.back()->InitItem(row, i, count);
    }
}

// The cost is compared with the card's previous state if that differs, else with the table.
void CardUIItem::ChangeCost() {
    const CardDataGenerate& row = *fightCardInfo->GetData();
    const int cost = fightCardInfo->cost;
    const Ptr<GameCardInfo>& last = fightCardInfo->lastCardInfo;
    // A card that went from 2 to 1 shows a green 1, one that went from 1 to 2 a red 2. If the
    // previous cost is the same or missing, the table's cost for this level decides.
    const int usual =
        last && last->cost != cost ? last->cost : GameCardInfo::GetCost(row, fightCardInfo->level);
    std::string text = std::to_string(cost);
    if (cost != usual)
        text = (cost < usual ? GameCardInfo::c_colorGreen : GameCardInfo::c_colorRed) + text +
               GameCardInfo::c_colorEnd;
    SetText("Text_Phy", text);
    // Cards that can't be put down show no cost.
    SetActive("Text_Phy", row.m_CanPut);
    SetActive("Img_Phy", row.m_CanPut);
}

void CardUIItem::ChangeLevel() {
    const bool isFight = ApplicationStatusManager::IsCurrent<FightStatus>();
    // In a fight the displayed copy's level counts, elsewhere that of the owner's card. Level 2
    // lights lv_0 to lv_2, and -1 lights none. The loop indexes c_pips, so CardMaxLevel must stay
    // within its five names.
    const int level = isFight ? fightCardInfo->level : gameCardInfo ? gameCardInfo->level : -1;
    const CardDataGenerate& row = *fightCardInfo->GetData();
    const std::string sprite =
        "CLT_border_Quality_" + (row.m_Profession == "Curse" ? "Curse" : EnumName(row.m_qualityType));
    for (int i = 0; i <= GameCardInfo::CardMaxLevel; ++i) {
        SetActive(c_pips[i], i <= level);
        if (i <= level) SetImageSprite(c_pips[i], sprite);
    }
    SetImageSprite("Img_Quality", sprite);
}

void CardUIItem::ChangeShopPrice() {
    const bool hasPrice = shop_price != -1;
    for (const char* part : {"Img_Price", "Text_Price", "Btn_ShopBuy"})
        SetActive(part, hasPrice);
    if (!hasPrice) return;
    SetText("Text_Price", std::to_string(shop_price));
    // The run's money may change later in this frame.
    Timer::DelayCallBack(this, 0.02f, [this] {
        const Ptr<GameData>& run = Player::GetGameData();
        // Without a run the price keeps its normal colour.
        SetTextColor("Text_Price", run && run->roleInfo->money < shop_price ? c_tooDearColor : c_priceColor);
    });
}

void CardUIItem::ChangeLock(int level) {
    // Level -1 means locked. An unlocked card gets a null material, which takes off the gray that
    // an earlier draw may have set.
    const bool isLocked = level == -1;
    const CardPrices prices(*fightCardInfo);
    const Ptr<Material> material = isLocked ? GetLockedMaterial(prices.HasUnlockPrice()) : nullptr;
    for (const char* part : {"Img_Main", "Img_Border", "Img_Type", "Img_Phy"})
        GetImage(part)->SetMaterial(material);
    for (const Ref<CardTypeUIItem>& tag : cardTypeUIItems)
        tag->SetMaterial(material);
    // A locked curse is grayed but shows no lock.
    SetActive("Img_Lock", isLocked && !prices.IsCurse());
}

// --- Badges

void CardUIItem::ChangeNew(bool isNew) {
    for (const char* part : {"NewCard", "Img_Tip", "Text_Tip"})
        SetActive(part, isNew);
    if (isNew) SetText("Text_Tip", Localize("UI/CollectWindow/New"));
}

// Discount and level-up have separate plates but share Text_Tip_2, so the last call decides its
// text and visibility. Hiding one tip also hides the text of the other.
void CardUIItem::ShowTip(const std::string& plate, bool show, const std::string& text) {
    SetActive(plate, show);
    SetActive("Text_Tip_2", show);
    if (show) SetText("Text_Tip_2", text);
}

void CardUIItem::ChangeDiscount(bool isDiscount, int off) {
    std::string text;
    // For off = 7, Chinese shows the 7 tenths to pay, and other languages the reduction, (10 - 7)
    // * 10 = "30% Off".
    if (isDiscount)
        text = LanguageManager::CurrentLanguageIsChinese()
                   ? Concat(off, " ", Localize("UI/SelectCardWindow/Discount"))
                   : Concat((10 - off) * 10, "% Off");
    ShowTip("Img_Tip_Discount", isDiscount, text);
}

void CardUIItem::ChangeLevelUp(bool isUp) {
    ShowTip("Img_Tip_Up", isUp, isUp ? Localize("UI/SelectCardWindow/LevelUp") : "");
}

void CardUIItem::ChangeAffordable() {
    // A card still waiting to be drawn is skipped; DrawCollectCard calls this again when its turn
    // comes.
    if (isCollectInit) return;
    const CardPrices prices(*gameCardInfo);
    ChangeLock(gameCardInfo->level);
    if (prices.CanUnlock())
        ShowTip("Img_Tip_Up", true, Localize("UI/LevelUpCardWindow/Unlock"));
    else
        ChangeLevelUp(prices.CanLevelUpWithDebris() || prices.CanLevelUpWithCopies());
}

void CardUIItem::ChangeCardNum(bool show) {
    // The number shown is that of the spare copies: owning 3 shows 2, while a single copy or a
    // locked card shows nothing.
    const bool hasSpares = show && gameCardInfo && gameCardInfo->level >= 0 && gameCardInfo->number > 1;
    SetActive("Img_NumBg", hasSpares);
    SetActive("Text_Num", hasSpares);
    if (hasSpares) ChangeCardOnlyNum();
}

void CardUIItem::ChangeCardOnlyNum() {
    if (gameCardInfo) SetText("Text_Num", std::to_string(gameCardInfo->number - 1));
}

// --- Input

void CardUIItem::InitSelect() {
    // Cards are drawn repeatedly, and without this each redraw would add another listener to the
    // border.
    RemoveAllListener();
    SetActive("Select", false);
    AddOnClickListener("Img_Border", {this, &CardUIItem::SelectCard});
    if (canLongPress) AddLongPressListener("Img_Border", {this, &CardUIItem::SeeCardInfo});
}

bool CardUIItem::SelectThisCard() {
    // Without a picker the result is false and the selection mark stays hidden.
    const bool isPicked = selectCardWindow && selectCardWindow->SelectOneCard(this);
    SetActive("Select", isPicked);
    return isPicked;
}

void CardUIItem::SelectCard() {
    // Copied for the same reason as in the buy button: the call may change this card.
    const SelectCallBack callBack = selectCompleteCallBack;
    if (callBack && !shopWindow)
        callBack(gameCardInfo, this);
    else
        OpenCardInfoWindow();
}

void CardUIItem::SeeCardInfo(const Ptr<InputUILongPressEvent>& event) {
    if (event->m_type == InputUIEventType::LongPress && !CardInfoWindow::isOpen) OpenCardInfoWindow();
}

void CardUIItem::OpenCardInfoWindow() {
    if (UIManager::GetUI<CardInfoWindow>()) return;
    const Ref<CardInfoWindow> window =
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<CardInfoWindow>();
    if (!window) return;
    window->InitCard(gameCardInfo);
    CardInfoWindow::isOpen = true;
    // The event is created on first use and raised again on later openings.
    if (!cardLongPressEvent) cardLongPressEvent = MakePtr<CardLongPressEvent>();
    RaiseFightInput(cardLongPressEvent);
}
