// The card stage outside of fights: a row of cards that another screen lets the player choose from or turn
// over.
#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "framework/ui/Window.h"
#include "game/cards/browser/AllCardBg.h"
#include "game/cards/browser/CardButton_Filter.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"

namespace {

using ManyCardType = CardContainer::ManyCardType;

constexpr Vector3 c_contenStartPos{0, -2.88f, -3.5f};
constexpr Vector3 c_contenStartPos_miniGame{0, 0, -3.5f};

// These modes show only the cards, over the window that opened the browser.
bool IsBare(ManyCardType mode) {
    return mode == ManyCardType::OpenPackage || mode == ManyCardType::MiniGame;
}

}  // namespace

void CardContainer::FindBrowserParts() {
    go_rootSelect = GetGameObject()->FindChild("root_select");
    go_rootShop = GetGameObject()->FindChild("root_shop");
    go_rootAll = GetGameObject()->FindChild("root_all");
    tr_bg = go_rootAll->FindChild("bg");
    tr_bg_OpenPackage = go_rootAll->FindChild("bg_OpenPackage");
    go_allContent = go_rootAll->FindChild("content");
    go_Btns = go_rootAll->FindChild("Btns");
    TMP_OK = go_Btns->FindChild("TMP_OK")->GetComponent<TextMesh>();
    TMP_Close = go_Btns->FindChild("TMP_Close")->GetComponent<TextMesh>();
    choiceHint = tr_bg->FindChild("Hint")->GetComponent<TextMesh>();
    allCardBg = tr_bg->GetComponent<AllCardBg>();
}

// --- Opening and closing

void CardContainer::InitManyCard(const Cards& cardList, const ChooseCallBack& onChosen, int maxChosen,
                                 bool isFaceUp, PriceType price, ManyCardType mode) {
    Cards cards = cardList;  // the caller's list may be one that closing empties
    ReceiveManyItems();
    manyCardType = mode;
    manyCardList = std::move(cards);
    isShow = isFaceUp;
    cardPrice = price;
    OpenBrowser(onChosen, maxChosen, IsBare(mode) ? c_contenStartPos_miniGame : c_contenStartPos);
    InitBg();
    InitBtns();
}

void CardContainer::InitManyCard(const std::vector<Ptr<FightCardInfo>>& cardList,
                                 const ChooseCallBack& onChosen, int maxChosen) {
    ReceiveManyItems();
    manyCardList_fight = cardList;
    OpenBrowser(onChosen, maxChosen, c_contenStartPos);
}

void CardContainer::OpenBrowser(const ChooseCallBack& onChosen, int maxChosen, const Vector3& contentPlace) {
    qualityFilter.clear();
    for (const Ref<GameObject>& button : cardButton_Filters)
        button->GetComponent<CardButton_Filter>()->InitFilter();
    cardChoose = onChosen;
    maxChooseNum = maxChosen;
    offer = "Choose";
    canDrawCard = true;
    TMP_Close->SetText(Localize("UI/Public/Cancel"));
    go_allContent->SetLocalPosition(contentPlace);
    PlaceBrowser();
    go_rootAll->SetActive(true);
    CreatManyCard();
}

// Brings the row to the middle of the screen, with the background and the buttons around it.
void CardContainer::PlaceBrowser() {
    const float rowHeight = go_allContent->GetLocalPosition().y;
    const float eyeHeight = cardCamera->GetGameObject()->GetPosition().y;
    go_rootAll->SetLocalPosition({0, eyeHeight - rowHeight, go_rootAll->GetLocalPosition().z});
    tr_bg->SetLocalPosition({0, rowHeight, 0});
    go_Btns->SetLocalPosition({0, rowHeight, 0});
}

void CardContainer::InitBg() {
    tr_bg->SetActive(!IsBare(manyCardType));
    tr_bg_OpenPackage->SetActive(false);
}

void CardContainer::InitBtns() {
    ShowBtns(!IsBare(manyCardType));
    if (manyCardType == ManyCardType::OpenPackage) SetIsBackCardNum(static_cast<int>(manyCardList.size()));
}

void CardContainer::ShowBtns(bool isShown) {
    go_Btns->SetActive(isShown);
}

void CardContainer::SetIsBackCardNum(int count) {
    isBackCardNum = count;
    if (count > 0 || manyCardType != ManyCardType::OpenPackage) return;
    ShowBtns(true);
    OnPackRevealed();
}

void CardContainer::ReceiveManyItems() {
    ReturnCards(allCardItems);
    chooseItems.clear();
    manyCardList.clear();
    manyCardList_fight.clear();
    cardChoose = nullptr;
    go_rootAll->SetActive(false);
}

// --- The row

void CardContainer::CreatManyCard() {
    ReturnCards(allCardItems);
    const auto count = static_cast<int>(std::max(manyCardList.size(), manyCardList_fight.size()));
    for (int entry = 0; entry < count; ++entry)
        AddManyCard(entry);
    ResetManyCardPos();
    ShowChoice();
}

void CardContainer::AddManyCard(int entry) {
    const auto at = static_cast<std::size_t>(entry);
    const bool isFightList = manyCardList.empty();
    Ptr<GameCardInfo> card = isFightList ? Ptr<GameCardInfo>(manyCardList_fight[at]) : manyCardList[at];
    if (manyCardType == ManyCardType::Bookmarks)
        for (const Ptr<GameCardInfo>& later : manyCardList)
            if (later->key == card->key) card = later;
    if (std::ranges::count(qualityFilter, card->GetData()->m_qualityType) > 0) return;

    const Ref<CardItem> item = allCardItems.emplace_back(TakeCard(go_allContent));
    item->ChangeIndex(entry);
    if (isFightList) return item->InitManyCard(manyCardList_fight[at]);
    const bool isPack = manyCardType == ManyCardType::OpenPackage;
    item->InitManyCard(card, isShow, cardPrice,
                       isPack ? CardItem::CardStatus::OpenPackage : CardItem::CardStatus::ManyCard);
}

void CardContainer::ResetManyCardPos() {
    LayOutRow(allCardItems, AllCardBg::cardSpacing);
    const Vector3 place = go_allContent->GetLocalPosition();
    go_allContent->SetLocalPosition({0, place.y, place.z});
}

bool CardContainer::ChangeQualityFilter(CardQualityType quality) {
    const bool isHidden = std::erase(qualityFilter, quality) == 0;
    if (isHidden) qualityFilter.push_back(quality);
    CreatManyCard();
    return isHidden;
}

void CardContainer::UpdateCardItemShow(const Ptr<GameCardInfo>& card) {
    for (const Ref<CardItem>& item : allCardItems)
        if (item->cardInfo->key == card->key) item->RefreshData(card);
}

void CardContainer::UpdateAllCardItemShow() {
    for (const Ref<CardItem>& item : allCardItems)
        item->RefreshData(false);
}

// --- The choice

void CardContainer::ChooseCard(const Ref<CardItem>& card) {
    const bool wasChosen =
        std::erase_if(chooseItems, [&](const Choice& choice) { return choice.entry == card->index; }) > 0;
    if (!wasChosen && maxChooseNum > 0) {
        if (ChooseCardEnd()) chooseItems.erase(chooseItems.begin());
        chooseItems.push_back({card->index, card->chooseCardInfo});
        AudioPlayManager::PlaySFX2D("SFX_UI_Click");
    }
    ShowChoice();
}

void CardContainer::ShowChoice() {
    for (const Ref<CardItem>& item : allCardItems)
        item->ChangeChooseShow(std::ranges::count(chooseItems, item->index, &Choice::entry) > 0);
    const auto chosen = static_cast<int>(chooseItems.size());
    const bool isPartial = chosen > 0 && chosen < maxChooseNum;
    choiceHint->SetText(maxChooseNum > 0 ? Localize("UI/CardBrowser/" + offer, {chosen, maxChooseNum}) : "");
    TMP_OK->SetText(isPartial ? Localize("UI/CardBrowser/Partial", {chosen, maxChooseNum})
                              : Localize("UI/Public/Ok"));

    const bool canConfirm = CanConfirmChoice();
    const Color tint = canConfirm ? Color{} : Color{0.6f, 0.6f, 0.6f, 1};
    go_Btns->FindChild("CardButton_OK")->GetComponent<SpriteRenderer>()->SetShade(tint, canConfirm ? 0 : 1);
    TMP_OK->SetShade(tint, canConfirm ? 0 : 1);
}

void CardContainer::NameOffer(GameServiceType kind) {
    offer = EnumName(kind);
    ShowChoice();
}

bool CardContainer::ChooseCardEnd() const {
    return static_cast<int>(chooseItems.size()) >= maxChooseNum;
}

const CardContainer::Cards& CardContainer::GetChooseCards() {
    cardInfos.clear();
    for (const Choice& choice : chooseItems)
        cardInfos.push_back(choice.card);
    return cardInfos;
}

void CardContainer::OnChooseComplete(bool result) {
    // Copies, because the callback usually closes the browser.
    const ChooseCallBack callBack = cardChoose;
    const Cards chosen = result ? GetChooseCards() : Cards();
    callBack(result, chosen);
}
