/*
 * Presents opened packs in one of two modes, which InitWindow picks by whether it gets a record.
 * Without one, the cards wait in CardContainer for a long enough swipe, EachFrame looks out for
 * golden ones, and OnPackRevealed brings the close button. With one, a text summary and the button
 * are there from the start. The flag hasCards also means that CardContainer has yet to be told
 * what becomes of the cards; Btn_Close or OnClose, whichever takes the flag first, does that once.
 */
#include "game/meta/store/OpenPackageWindow.h"

#include <algorithm>

#include "base/GameTime.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/flow/services/EvaluationController.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/rows/CardRows.h"
#include "game/run/guide/GuideSyetem.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr float c_swipeLength = 300;
constexpr float c_swipeTestTime = 0.1f;
constexpr float c_turnDelay = 0.2f;
constexpr float c_summaryHeight = 491;

std::string Summarize(const OpenPackage2Client& packs) {
    std::string text =
        Concat(Localize("UI/ShopWindow/White"), Localize("UI/Public/Colon"), packs.white, "\n");
    // White is listed even at zero, these only when there are some. With 7 white, 2 blue, 0 purple
    // and 1 golden the text has three lines: White, Blue and Gold.
    const std::pair<const char*, int> rarer[] = {
        {"Blue", packs.blue}, {"Purple", packs.purple}, {"Gold", packs.golden}};
    for (const auto& [quality, count] : rarer)
        if (count > 0)
            text +=
                Concat(Localize(Concat("UI/ShopWindow/", quality)), Localize("UI/Public/Colon"), count, "\n");
    return text;
}

}  // namespace

void OpenPackageWindow::OnOpen() {
    InitEvent(GetUIEventKey());
    ShowBtns(false);
    SetActive("Golden", false);
    AddOnClickListener("Btn_Close", {this, &OpenPackageWindow::Btn_Close});
    ListenTo(CardContainer::GetInstance()->OnPackRevealed, [this] {
        CardContainer::GetInstance()->ShowBtns(false);
        ShowBtns(true);
    });
}

void OpenPackageWindow::OnClose() {
    CleanUp();
    // The pointers are only compared, never followed. If they stayed, a later card at the same
    // address would pass for celebrated and get no rays.
    celebrated.clear();
    // A change of status closes the window without its button.
    if (std::exchange(hasCards, false)) CardContainer::GetInstance()->ReceiveManyItems();
}

void OpenPackageWindow::InitWindow(const Ptr<OpenPackage2Client>& record) {
    hasCards = !record;
    // In the summary there is nothing to turn, so swipes count as done from the start.
    showed = !hasCards;
    SetActive("NumBg", showed);
    ShowBtns(showed);
    if (record) {
        SetText("allCardInfo", Summarize(*record));
        // No card gives a position here, so one set of rays goes to half the screen's width and
        // height, however many golden cards there are.
        if (record->golden > 0) Celebrate(Vector2(Screen::GetWidth(), Screen::GetHeight()) / 2.f);
    }
    SDKManager::Log("UserOpenCardPackage", {{"Num", std::to_string(record ? record->number : 1)}});
}

void OpenPackageWindow::ShowBtns(bool show) {
    // Button and hint exclude each other: while a swipe is still asked for, the button is hidden.
    SetActive("Btn_Close", show);
    SetActive("Text_SwipeHint", !show);
}

void OpenPackageWindow::Btn_Close() {
    Close();
    // Taking the flag here keeps a later OnClose from calling ReceiveManyItems for the same cards.
    if (std::exchange(hasCards, false)) CardContainer::GetInstance()->OnChooseComplete(true);
    if (const auto store = UIManager::GetUI<StoreWindow>()) store->OpenPackageItemToCenter(false);
    EvaluationController::FirstShowUI();  // first, so that the guide waits for the answer
    GuideSyetem::GetInstance().AddTriggerGuideByStartKey("GetCardWarning");
}

Routine OpenPackageWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    const float width = Screen::GetWidth();
    AnimSystem::TguiSizeDelta(GetGameObject("NumBg"), Vector2(width, 0), {width, c_summaryHeight});
    // The routine itself ends at once; it is the end of the fade that reports the window as open.
    AnimSystem::TguiAlpha(GetGameObject(), 0, 1,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

Routine OpenPackageWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    CleanItem();
    AnimSystem::TguiAlpha(GetGameObject(), 1, 0,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

// --- The swipe

void OpenPackageWindow::OnBeginDragEvent(const Ptr<InputUIOnBeginDragEvent>& e) {
    startDragPos = e->m_dragPosition;
}

void OpenPackageWindow::OnDragEvent(const Ptr<InputUIOnDragEvent>& e) {
    // The timer runs only on drag events, so the distance is tested about every 0.1 seconds of
    // dragging. The end of the drag is tested without it, so a quick swipe is not missed.
    endDragTimer -= GameTime::GetDeltaTime();
    if (endDragTimer > 0) return;
    endDragTimer = c_swipeTestTime;
    JudgeShow(e->m_dragPosition);
}

void OpenPackageWindow::OnEndDragEvent(const Ptr<InputUIOnEndDragEvent>& e) {
    JudgeShow(e->m_dragPosition);
}

void OpenPackageWindow::JudgeShow(const Vector2& endDragPos) {
    // The direction is free and the length must exceed 300. From (100, 0) to (350, 200) is about
    // 320 and counts.
    if (showed || !hasCards || glm::distance(startDragPos, endDragPos) <= c_swipeLength) return;
    showed = true;
    std::vector<Ref<CardItem>> cards = CardContainer::GetInstance()->allCardItems;
    // A swipe to the left starts with the last card. The list is a copy, so the order in
    // CardContainer stays as it is.
    if (startDragPos.x > endDragPos.x) std::ranges::reverse(cards);
    float delay = 0;
    for (const Ref<CardItem>& card : cards) {
        // The turns overlap: five cards start at 0, 0.2, 0.4, 0.6 and 0.8 seconds.
        Timer::DelayCallBack(card, delay, [card] { card->CardShowAnim(); });
        delay += c_turnDelay;
    }
}

// --- Golden cards. A tap on a card turns it too, so the cards are watched.

void OpenPackageWindow::EachFrame() {
    if (!hasCards) return;
    const Ref<CardContainer> browser = CardContainer::GetInstance();
    for (const Ref<CardItem>& card : browser->allCardItems) {
        const bool isGolden = card->cardInfo->GetData()->m_qualityType == CardQualityType::Golden;
        // A turned card stays turned, so without the list it would get new rays on every frame.
        if (!isGolden || !card->isShow || std::ranges::count(celebrated, card.Get()) > 0) continue;
        celebrated.push_back(card.Get());
        Celebrate(Vector2(browser->cardCamera->WorldToScreenPoint(card->GetGameObject()->GetPosition())));
    }
}

void OpenPackageWindow::Celebrate(const Vector2& screenPos) {
    CreateItem("GoldenRaysItem", "Rays")->GetRectTransform()->SetAnchoredPosition(screenPos);
    // Each call adds rays, but the sound plays once per opening: Golden stays active until the
    // next OnOpen hides it.
    if (GetGameObject("Golden")->IsActiveSelf()) return;
    SetActive("Golden", true);
    AudioPlayManager::PlaySFX2D("SFX_Store_Golden");
}
