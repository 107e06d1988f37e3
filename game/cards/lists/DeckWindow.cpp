/*
 * Fills a scrolling grid with flat cards and slides the window in from the left and out again.
 * InitCards rebuilds the list on each call, and the fight variant converts its cards and goes
 * through it too. OnOpen sets the static isOpen and the cell width; OnClose empties the lists and
 * clears the flag. Closing by the button also brings the hand back.
 */
#include "game/cards/lists/DeckWindow.h"

#include "engine/render/Screen.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/Layout.h"
#include "framework/ui/Window.h"
#include "framework/ui/widgets/ScrollArrows.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/run/end/AskResurgenceWindow.h"

namespace {

constexpr float c_cardsPerRow = 5;
constexpr float c_slideTime = 0.5f;

Vector3 GetHiddenPosition() {
    // One full screen width to the left, the start of the entry and the end of the exit.
    return {-Screen::GetWidth(), 0, 0};
}

}  // namespace

void DeckWindow::OnOpen() {
    isOpen = true;
    AddOnClickListener("Btn_GoBack", {this, &DeckWindow::CloseWindow});
    AddOnClickListener("Btn_Setting", {this, &DeckWindow::OpenSettingWindow});
    const Ref<GridLayoutGroup> grid = GetPart<GridLayoutGroup>("Content");
    // The width is split into five columns and the height kept: a content width of 1500 gives
    // cells 300 wide.
    grid->SetCellSize({GetRectTransform("Content")->GetWidth() / c_cardsPerRow, grid->GetCellSize().y});
}

void DeckWindow::OnClose() {
    CleanUp();
    cardUIItems.clear();
    gameCardList.clear();
    isOpen = false;
}

void DeckWindow::InitCards(const std::vector<Ptr<GameCardInfo>>& cards, CardsType type) {
    // The old items go first, so a second call replaces the list and doesn't append to it.
    CleanItem();
    cardUIItems.clear();
    gameCardList = cards;
    cardsType = type;
    SetText("title", Localize("UI/Titles/" + EnumName(cardsType)));
    SetActive("Text_Empty", cards.empty());
    for (const Ptr<GameCardInfo>& card : gameCardList) {
        cardUIItems.push_back(CreateItem<CardUIItem>("CardUIItem", "Content"));
        cardUIItems.back()->InitCard(card, nullptr, nullptr);
    }
    // The layout is rebuilt now so that the scroll position applies to the new content height; 1
    // is the top.
    Layout::RebuildNow(*GetGameObject("Content"));
    GetScrollRect("Scroll View")->SetVerticalNormalizedPosition(1);
}

void DeckWindow::InitCardsInFight(const std::vector<Ptr<FightCardInfo>>& cards, CardsType type) {
    InitCards(CardUIItem::FightCardListToGame(cards), type);
}

void DeckWindow::EachFrame() {
    if (isOpen) ScrollArrows::Show(*this, "Scroll View");
}

void DeckWindow::CloseWindow() {
    // The offer of a revival lies below the hand.
    if (!UIManager::GetUI<AskResurgenceWindow>()) CardContainer::GetInstance()->ShowHandRoot(true);
    Close();
}

void DeckWindow::OpenSettingWindow() {
    OptionWindow::OpenWindow();
}

Routine DeckWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("SFX_UI_ViewDeck_v1");
    GetGameObject()->SetLocalEulerAngles(Vector3(0));
    GetGameObject()->SetLocalScale(Vector3(1));
    // Completion is reported when the slide ends, not when this routine returns, which happens
    // right after the start.
    const AnimCallBack done = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(
        AnimSystem::TguiMove(m_uiRoot, GetHiddenPosition(), Vector3(0),
                             {.time = c_slideTime, .interp = InterpType::OutCubic, .callBack = done}));
    co_return;
}

Routine DeckWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioPlayManager::PlaySFX2D("SFX_UI_ViewDeck_v2", 0.3f, 0, 1.5f);
    CleanAnim();
    const AnimCallBack done = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(AnimSystem::TguiMove(m_uiRoot, std::nullopt, GetHiddenPosition(),
                                     {.time = c_slideTime, .interp = InterpType::InCubic, .callBack = done}));
    co_return;
}
