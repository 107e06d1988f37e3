/*
 * Shows a list of cards as one scrolling row and reports which of them the player chose. Each
 * opening clears the previous one, stores either a list of game cards or one of fight cards, and
 * builds pooled card objects for the entries that the quality filter lets through. Taps change the
 * list of choices, from which the ribbon, the buttons and the marks on the cards are redrawn.
 * Choices refer to places in the list, not to objects, so they outlive every rebuilding of the
 * row. Completing passes the result to the callback of the opening screen.
 */
#include "game/cards/browser/CardBrowser.h"

#include <algorithm>
#include <set>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "framework/ui/Window.h"
#include "game/cards/browser/AllCardBg.h"
#include "game/cards/browser/CardButton_Filter.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/PooledCards.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"

namespace {

constexpr Vector3 c_contenStartPos{0, -2.88f, -3.5f};
constexpr Vector3 c_contenStartPos_miniGame{0, 0, -3.5f};
constexpr Color c_idleShade{0.6f, 0.6f, 0.6f, 1};

// These modes show only the cards, over the window that opened the browser.
bool IsBare(CardBrowser::ManyCardType mode) {
    return mode == CardBrowser::ManyCardType::OpenPackage || mode == CardBrowser::ManyCardType::MiniGame;
}

// Enlarges the cards of a pack as far as the screen has room for them.
float GetPackScale(const Camera& camera, const GameObject& content, size_t cards) {
    // The two screen edges are projected to the depth of the row, which gives the width visible
    // there. If that is 20 units, five cards at a spacing of 4 get a scale of 1, ten get 0.5, and
    // three would get 1.67 but stop at 1.3. The count must not be zero.
    constexpr float largest = 1.3f;
    const float distance = camera.WorldToScreenPoint(content.GetPosition()).z;
    const float left = camera.ScreenToWorldPoint({0, 0, distance}).x;
    const float right = camera.ScreenToWorldPoint({Screen::GetWidth(), 0, distance}).x;
    return std::min(largest, (right - left) / (AllCardBg::cardSpacing * float(cards)));
}

}  // namespace

void CardBrowser::FindParts(CardContainer& cardStage, const std::vector<Ref<GameObject>>& filterButtons) {
    stage = &cardStage;
    cardButton_Filters = filterButtons;
    go_rootAll = stage->GetGameObject()->FindChild("root_all");
    tr_bg = go_rootAll->FindChild("bg");
    tr_bg_OpenPackage = go_rootAll->FindChild("bg_OpenPackage");
    go_allContent = go_rootAll->FindChild("content");
    go_Btns = go_rootAll->FindChild("Btns");
    TMP_OK = go_Btns->FindChild("TMP_OK")->GetComponent<TextMesh>();
    TMP_Close = go_Btns->FindChild("TMP_Close")->GetComponent<TextMesh>();
    ribbon = tr_bg->FindChild("Hint")->GetComponent<TextMesh>();
    // The stage keeps this one because the cards ask it on a tap whether the row was scrolled.
    stage->allCardBg = tr_bg->GetComponent<AllCardBg>();
}

// The root takes eye height minus row height, and the row, the background and the buttons add the
// row height again. With the row at -2.88 the root lies 2.88 above the eye, which brings all three
// back to it.
void CardBrowser::Place() {
    const float rowHeight = go_allContent->GetLocalPosition().y;
    const float eyeHeight = stage->cardCamera->GetGameObject()->GetPosition().y;
    go_rootAll->SetLocalPosition({0, eyeHeight - rowHeight, go_rootAll->GetLocalPosition().z});
    tr_bg->SetLocalPosition({0, rowHeight, 0});
    go_Btns->SetLocalPosition({0, rowHeight, 0});
}

// --- Opening and closing

void CardBrowser::InitManyCard(const Cards& cardList, const ChooseCallBack& onChosen, int maxChosen,
                               bool isFaceUp, PriceType price, ManyCardType mode) {
    Cards cards = cardList;  // the caller's list may be one that closing empties
    // This also empties the fight list. Only one of the two lists may be filled, since AddManyCard
    // tells them apart by whether the first is empty.
    ReceiveManyItems();
    // The mode, the side shown and the price have to be set before Open, which already builds the
    // cards from them.
    stage->manyCardType = mode;
    manyCardList = std::move(cards);
    isShow = isFaceUp;
    cardPrice = price;
    Open(onChosen, maxChosen, IsBare(mode) ? c_contenStartPos_miniGame : c_contenStartPos);
    tr_bg->SetActive(!IsBare(mode));
    tr_bg_OpenPackage->SetActive(false);
    ShowBtns(!IsBare(mode));
    // This comes last, because an empty pack has nothing to turn over: its count of 0 shows the
    // buttons that were hidden just before.
    if (mode == ManyCardType::OpenPackage) SetIsBackCardNum(int(manyCardList.size()));
}

void CardBrowser::InitManyCard(const std::vector<Ptr<FightCardInfo>>& cardList,
                               const ChooseCallBack& onChosen, int maxChosen) {
    ReceiveManyItems();
    manyCardList_fight = cardList;
    Open(onChosen, maxChosen, c_contenStartPos);
}

void CardBrowser::Open(const ChooseCallBack& onChosen, int maxChosen, const Vector3& contentPlace) {
    // The filter and its gems are reset together, so that neither remembers the previous opening.
    // The gems appear only if the list holds more than one quality.
    qualityFilter.clear();
    const bool canFilter = HasSeveralQualities();
    for (const Ref<GameObject>& button : cardButton_Filters) {
        button->SetActive(canFilter);
        button->GetComponent<CardButton_Filter>()->InitFilter();
    }
    cardChoose = onChosen;
    maxChooseNum = maxChosen;
    offer = "Choose";
    stage->SetCanDrawCard(true);
    TMP_Close->SetText(Localize("UI/Public/Cancel"));
    // Place reads the height of the row, so the row is put there first. The cards come last,
    // because the scale of a pack is measured from the final position.
    go_allContent->SetLocalPosition(contentPlace);
    Place();
    go_rootAll->SetActive(true);
    CreatManyCard();
}

void CardBrowser::ShowBtns(bool isShown) {
    go_Btns->SetActive(isShown);
}

void CardBrowser::SetIsBackCardNum(int count) {
    isBackCardNum = count;
    // Only a pack waits for its cards to be turned over; in the other modes the count has no
    // effect.
    if (count > 0 || stage->manyCardType != ManyCardType::OpenPackage) return;
    ShowBtns(true);
    stage->OnPackRevealed();
}

void CardBrowser::ReceiveManyItems() {
    ReturnCards(stage->allCardItems);
    chooseItems.clear();
    manyCardList.clear();
    manyCardList_fight.clear();
    cardChoose = nullptr;
    go_rootAll->SetActive(false);
}

// --- The row

void CardBrowser::CreatManyCard() {
    // This runs on opening and after each change of the filter. The old objects go back to the
    // pool first, and ShowChoice then marks the chosen cards among the new ones.
    ReturnCards(stage->allCardItems);
    // One list is empty, so the larger size is that of the list in use.
    const auto count = int(std::max(manyCardList.size(), manyCardList_fight.size()));
    for (int entry = 0; entry < count; ++entry)
        AddManyCard(entry);
    ResetManyCardPos();
    ShowChoice();
}

void CardBrowser::AddManyCard(int entry) {
    const auto at = size_t(entry);
    const bool isFightList = manyCardList.empty();
    Ptr<GameCardInfo> card = isFightList ? Ptr<GameCardInfo>(manyCardList_fight[at]) : manyCardList[at];
    // A bookmark shows the last entry with its key. In a list of A1, B, A2 the entries 0 and 2
    // both show A2.
    if (stage->manyCardType == ManyCardType::Bookmarks)
        for (const Ptr<GameCardInfo>& later : manyCardList)
            if (later->key == card->key) card = later;
    if (std::ranges::count(qualityFilter, card->GetData()->m_qualityType) > 0) return;

    const Ref<CardItem> item = stage->allCardItems.emplace_back(TakeCard(go_allContent));
    // The index is the place in the list, not in the row. If entry 1 of three is filtered out, the
    // two cards shown keep 0 and 2, and choices still match.
    item->ChangeIndex(entry);
    if (isFightList) return item->InitManyCard(manyCardList_fight[at]);
    const bool isPack = stage->manyCardType == ManyCardType::OpenPackage;
    item->InitManyCard(card, isShow, cardPrice,
                       isPack ? CardItem::CardStatus::OpenPackage : CardItem::CardStatus::ManyCard);
}

void CardBrowser::ResetManyCardPos() {
    LayOutRow(stage->allCardItems, AllCardBg::cardSpacing);
    const Vector3 place = go_allContent->GetLocalPosition();
    // Scrolling moves the content sideways, so a new row starts centred again.
    go_allContent->SetLocalPosition({0, place.y, place.z});
    const size_t cards = stage->allCardItems.size();
    // An empty pack keeps the scale 1, as its size can't be divided by zero cards. The other modes
    // set 1 too, which undoes the scale of an earlier pack.
    const bool isPack = stage->manyCardType == ManyCardType::OpenPackage && cards > 0;
    go_allContent->SetLocalScale(
        Vector3(isPack ? GetPackScale(*stage->cardCamera, *go_allContent, cards) : 1));
}

bool CardBrowser::HasSeveralQualities() const {
    std::set<CardQualityType> qualities;
    for (const Ptr<GameCardInfo>& card : manyCardList)
        qualities.insert(card->GetData()->m_qualityType);
    for (const Ptr<FightCardInfo>& card : manyCardList_fight)
        qualities.insert(card->GetData()->m_qualityType);
    return qualities.size() > 1;
}

// If the quality was in the filter, erasing it shows its cards again; if nothing was erased, it is
// added. The returned value is the new state, true for hidden.
bool CardBrowser::ChangeQualityFilter(CardQualityType quality) {
    const bool isHidden = std::erase(qualityFilter, quality) == 0;
    if (isHidden) qualityFilter.push_back(quality);
    CreatManyCard();
    return isHidden;
}

// --- The choice

void CardBrowser::NameOffer(GameServiceType kind) {
    // Opening resets both texts, so this has to be called after InitManyCard.
    offer = EnumName(kind);
    TMP_Close->SetText(Localize("UI/Public/GiveUp"));  // it is offered only once
    ShowChoice();
}

void CardBrowser::ChooseCard(const Ref<CardItem>& card) {
    // A tap on a chosen card takes the choice back.
    const bool wasChosen =
        std::erase_if(chooseItems, [&](const Choice& choice) { return choice.entry == card->index; }) > 0;
    if (!wasChosen && maxChooseNum > 0) {
        // A full choice drops its oldest card: with two allowed and A and B chosen, a tap on C
        // leaves B and C. The test for a maximum above zero keeps this from erasing from an empty
        // list.
        if (ChooseCardEnd()) chooseItems.erase(chooseItems.begin());
        chooseItems.push_back({card->index, card->chooseCardInfo});
        AudioPlayManager::PlaySFX2D("SFX_UI_Click");
    }
    ShowChoice();
}

void CardBrowser::ShowChoice() {
    for (const Ref<CardItem>& item : stage->allCardItems)
        item->ChangeChooseShow(std::ranges::count(chooseItems, item->index, &Choice::entry) > 0);

    const auto chosen = int(chooseItems.size());
    const bool isPartial = chosen > 0 && chosen < maxChooseNum;
    // A single choice has a text of its own: "Choose" with a maximum of 1 gives the key
    // UI/CardBrowser/ChooseOne.
    const std::string task = "UI/CardBrowser/" + offer + (maxChooseNum == 1 ? "One" : "");
    ribbon->SetText(maxChooseNum > 0 ? Localize(task, {chosen, maxChooseNum}) : "");
    TMP_OK->SetText(isPartial ? Localize("UI/CardBrowser/Partial", {chosen, maxChooseNum})
                              : Localize("UI/Public/Ok"));

    const Color tint = CanConfirmChoice() ? Color{} : c_idleShade;
    const float grey = CanConfirmChoice() ? 0 : 1;
    go_Btns->FindChild("CardButton_OK")->GetComponent<SpriteRenderer>()->SetShade(tint, grey);
    TMP_OK->SetShade(tint, grey);
}

bool CardBrowser::ChooseCardEnd() const {
    return int(chooseItems.size()) >= maxChooseNum;
}

// With nothing to choose the choice can be confirmed at once; otherwise one card is enough, even
// if more are allowed.
bool CardBrowser::CanConfirmChoice() const {
    return maxChooseNum == 0 || !chooseItems.empty();
}

// The result refers to a member that the next call refills, so a caller that keeps it needs a
// copy. The cards are in the order of the taps.
const CardBrowser::Cards& CardBrowser::GetChooseCards() {
    cardInfos.clear();
    for (const Choice& choice : chooseItems)
        cardInfos.push_back(choice.card);
    return cardInfos;
}

void CardBrowser::OnChooseComplete(bool result) {
    // Copies, because the callback usually closes the browser.
    const ChooseCallBack callBack = cardChoose;
    const Cards chosen = result ? GetChooseCards() : Cards();
    callBack(result, chosen);
}
