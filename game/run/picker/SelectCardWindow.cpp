/*
 * Turns a list of cards into tappable items and gathers the picks until they are reported. Init
 * resets the state of the choice, builds the items and connects the buttons, so it has to follow
 * each opening. SelectOneCard adds or drops a pick, and UpdateTexts then refreshes the count and
 * the close button. SelectComplete passes the picks to the callback and closes the window after a
 * short delay. The seleced flag keeps one choice from being reported twice.
 */
#include "game/run/picker/SelectCardWindow.h"

#include "base/PlainText.h"
#include "engine/ui/layout/Layout.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/fight/hud/FightWindow.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/player/Player.h"
#include "game/run/reward/RewardItemWindow.h"

namespace {

using Mode = CardContainer::ManyCardType;

constexpr size_t c_mostCardsInRow = 4;  // more go into the scrolling grid
constexpr float c_fullRowScale = 0.9f;
constexpr float c_fullRowSizeDelta = -9.5f;
constexpr float c_shortRowScale = 1.3f;
constexpr float c_shortRowSizeDelta = -560;
const Vector3 TitleAnimFrom(0, 200, 0);
const Vector3 CenterAnimFrom(0, -200, 0);

}  // namespace

// Turns card drawing off for the hand and sends its cards back. OnClose turns drawing on again, so
// the two must stay paired.
void SelectCardWindow::OnOpen() {
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    hand->SetCanDrawCard(false);
    hand->AllBackToHand();
}

void SelectCardWindow::OnClose() {
    CleanAnim();
    ClearCards();
    // The callback may hold on to objects of its caller, so it is let go with the window.
    selectCompleteCallBack = nullptr;
    CardContainer::GetInstance()->SetCanDrawCard(true);
}

void SelectCardWindow::Init(const Cards& cards, int min, int max, bool l_canCancel,
                            const CompleteCallBack& callBack, Mode l_manyCardType,
                            const std::optional<std::string>& l_title, const Ptr<ADPlayData>& aDPlayData) {
    Renew();  // cancels the delayed close of an earlier choice
    // Without a title the text is only the placeholder, which UpdateTexts turns into the bare
    // count, such as "(0/1)".
    title = l_title && !l_title->empty() ? Localize("UI/SelectCardWindow/" + *l_title) : "|";
    manyCardType = l_manyCardType;
    selectCount = max;
    selectCount_min = min;
    // Where the minimum can't be reached, cancelling is the only way out.
    canCancel = l_canCancel || std::ssize(cards) < min || max < min;
    selectCompleteCallBack = callBack;
    seleced = false;

    // This also empties the picks, so UpdateTexts below starts from zero.
    BuildCards(cards);
    // Init can run more than once on the same window, so earlier listeners go before the new ones
    // are added.
    RemoveAllListener();
    AddOnClickListener("Btn_close", {this, &SelectCardWindow::SelectComplete});
    AddOnClickListener("Btn_ShowHide", [this] { SetShowState(!isShowBtn); });
    SetActive("Btn_ShowHide", manyCardType == Mode::SelectInFight);
    SetActive("Text_Award", manyCardType == Mode::CardAward && !l_title);  // explains the bare count
    SetShowState(false);
    UpdateTexts();
    SetActive("Button_AD", aDPlayData != nullptr);
    advert.Attach(*this, aDPlayData);
}

// Each fight card is wrapped in a new GameCardInfo. The callback gets these copies, so the caller
// has to match them to its own cards. There is no advert here.
void SelectCardWindow::Init(const std::vector<Ptr<FightCardInfo>>& cards, int min, int max, bool l_canCancel,
                            const CompleteCallBack& callBack, Mode l_manyCardType,
                            const std::optional<std::string>& l_title) {
    Cards copies;
    for (const Ptr<FightCardInfo>& card : cards)
        copies.push_back(MakePtr<GameCardInfo>(card));
    Init(copies, min, max, l_canCancel, callBack, l_manyCardType, l_title);
}

// --- The cards

void SelectCardWindow::ClearCards() {
    // The items and both records of the picks are emptied together, because a pick left over would
    // refer to an item of the old list.
    CleanItem();
    cardUIItems.clear();
    gameCardInfos.clear();
    gameCardInfos2.clear();
}

void SelectCardWindow::BuildCards(const Cards& cards) {
    ClearCards();
    // Three cards give a plain row at scale 1.3, four a plain row at 0.9, and five the scrolling
    // grid with its arrow.
    isShowArrow = cards.size() > c_mostCardsInRow;
    SetActive("Arrow", isShowArrow);
    SetActive("Scroll View", isShowArrow);
    const Ref<GameObject> parent = GetGameObject(isShowArrow ? "Content" : "ContentLess");
    if (!isShowArrow) {
        const bool isFull = cards.size() == c_mostCardsInRow;
        parent->SetLocalScale(Vector3(isFull ? c_fullRowScale : c_shortRowScale));
        parent->GetRect()->SetSizeDelta(
            {isFull ? c_fullRowSizeDelta : c_shortRowSizeDelta, parent->GetRect()->GetSizeDelta().y});
    }
    for (const Ptr<GameCardInfo>& card : cards) {
        // In a fight the values are the server's, not the table's.
        if (manyCardType != Mode::SelectInFight) card->RefreshCardInfo();
        const Ref<CardUIItem> item = CreateItem<CardUIItem>("CardUIItem", parent);
        cardUIItems.push_back(item);
        item->InitCard(card, this, {this, &SelectCardWindow::OnTapped});
        item->ChangeLevelUp(IsLevelUped(card));
        item->AddAnimData(AnimSystem::TguiAlpha(item->GetGameObject(), 0.f, 1, {.time = 0.2f}));
    }
    // The new items change the height of the content, so it is laid out before the scroll position
    // is set. The value 1 is the top of the list.
    Layout::RebuildNow(*parent);
    GetScrollRect("Scroll View")->SetVerticalNormalizedPosition(1);
}

// This can only be true while the reward list is open. A reward at level 3 counts if the
// collection has the card at level 2, but not if it lacks the card.
bool SelectCardWindow::IsLevelUped(const Ptr<GameCardInfo>& card) const {
    if (!UIManager::GetUI<RewardItemWindow>()) return false;
    const Ptr<GameCardInfo> owned = Player::GetUserData()->GetUnlockedCard(card->key);
    return owned && owned->level < card->level;
}

// If several cards share the key, the first one is hidden and used. An unknown key hides nothing
// and gives the zero position.
Vector3 SelectCardWindow::GetCardPackagePos(const std::string& key) {
    for (const Ref<CardUIItem>& item : cardUIItems) {
        if (item->gameCardInfo->key != key) continue;
        item->ChangeRootActive(false);
        return WorldPosToUIPos(item->GetGameObject()->GetPosition() - m_uiRoot->GetPosition(), cameraKey);
    }
    return Vector3(0);
}

// The arrow turns over near the end of the list.
void SelectCardWindow::EachFrame() {
    // The angle is written only when the state changes. isArrowUp isn't reset for a new list,
    // because it has to match the angle the arrow really has; the next frame corrects both.
    if (!isShowArrow) return;
    const bool isAtEnd = GetScrollRect("Scroll View")->GetVerticalNormalizedPosition() < 0.1f;
    if (isAtEnd == isArrowUp) return;
    isArrowUp = isAtEnd;
    GetGameObject("Arrow")->SetLocalEulerAngles({0, 0, isArrowUp ? 180 : 0});
}

// --- Picking

// A picked upgrade is shown at once. Cancelling there drops the card again.
void SelectCardWindow::OnTapped(const Ptr<GameCardInfo>& /*card*/, const Ref<CardUIItem>& item) {
    // For an upgrade, SelectComplete is handed on as the callback of the next window, so the
    // choice can end there without Btn_close.
    if (item->SelectThisCard() && manyCardType == Mode::ShopLevelUp)
        LevelUpCardWindow::OpenWindow(item, m_uiRoot, true, {this, &SelectCardWindow::SelectComplete});
}

// Toggles a card and returns whether it is picked afterwards. Once the picks have been reported,
// or with a maximum of zero, nothing changes and the answer is false.
bool SelectCardWindow::SelectOneCard(const Ref<CardUIItem>& item) {
    const Ptr<GameCardInfo>& card = item->gameCardInfo;
    if (seleced || selectCount <= 0) return false;
    // erase returns 1 for a card that was picked and 0 for one that wasn't, so this call both
    // drops an old pick and tells the two cases apart.
    const bool isPicked = !gameCardInfos.erase(card);
    if (isPicked) {
        // The front is the oldest pick. With a maximum of 2 and A and B picked, a tap on C first
        // lets A go, which leaves B and C. The drop goes through A's own item instead of editing
        // the lists here.
        if (std::ssize(gameCardInfos2) == selectCount)
            gameCardInfos.at(gameCardInfos2.front())->SelectThisCard();
        // The map finds the item of a pick and the vector keeps the order. Both must hold the same
        // cards, because the lookup with at() above throws for a card that is only in the vector.
        gameCardInfos[card] = item;
        gameCardInfos2.push_back(card);
    } else {
        std::erase(gameCardInfos2, card);
    }
    UpdateTexts();
    return isPicked;
}

void SelectCardWindow::UpdateTexts() {
    const int picks = int(gameCardInfos2.size());
    SetText("Text_Select", PlainText::Replace(title, "|", Concat("(", picks, "/", selectCount, ")")));
    SetText("Text_Close", Localize(picks == 0 ? "UI/Public/GiveUp" : "UI/Public/Ok"));
    // One button serves for giving up and for confirming. With a minimum of 2 and no way to
    // cancel, it stays hidden at 0 and 1 picks and appears at 2.
    SetActive("Btn_close", canCancel || picks >= selectCount_min);
}

void SelectCardWindow::SelectComplete() {
    // Only the first call gets through; Init clears the flag for the next choice.
    if (std::exchange(seleced, true)) return;
    const bool fewer = std::ssize(gameCardInfos2) < selectCount_min;
    // The lease is taken before the callback, which may call Init for another choice on this
    // window. Renew then ends this lease, and the delayed close can't shut the new choice.
    const Lease choice(this);
    // Copies, because the callback may close this window.
    const CompleteCallBack callBack = selectCompleteCallBack;
    callBack(Cards(gameCardInfos2), fewer);
    // A finished choice stays in view for 1 second, but only 0.1 if it fell short of the minimum
    // or if the reward list or the fight is open.
    const bool lingers = !fewer && !UIManager::GetUI<RewardItemWindow>() && !UIManager::GetUI<FightWindow>();
    Timer::DelayCallBack(choice, lingers ? 1 : 0.1f, [this] {
        selectCount = 0;
        Close();
    });
}

// With false the background is shown and the button offers to hide it; with true it is the other
// way round.
void SelectCardWindow::SetShowState(bool isFightShown) {
    isShowBtn = isFightShown;
    SetActive("Image_BG", !isShowBtn);
    SetText("Text_ShowHide", Localize(isShowBtn ? "UI/Public/Show" : "UI/Public/Hide"));
}

// --- Animations

Routine SelectCardWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AddAnimData(AnimSystem::TguiMove(GetGameObject("title"), TitleAnimFrom, Vector3(0), {.time = 0.3f}));
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Center"), CenterAnimFrom, Vector3(0),
                                     {.interp = InterpType::OutBack}));
    return FadingWindow::EnterAnim(animComplete, callBack, objs);
}

Routine SelectCardWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // Enter animations that are still running are stopped first, so that they don't move the same
    // objects as the exit.
    CleanAnim();
    AddAnimData(AnimSystem::TguiMove(GetGameObject("title"), std::nullopt, TitleAnimFrom));
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Center"), std::nullopt, CenterAnimFrom));
    return FadingWindow::ExitAnim(animComplete, callBack, objs);
}
