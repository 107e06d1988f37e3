/*
 * Deals the stored cards face up, turns them over, swaps random pairs and reports the player's
 * pick. The shared CardContainer holds the cards on the table and calls cardChoose with the chosen
 * ones. Turning and shuffling are separate routines that start together and are kept in order only
 * by their delays. EndSelect stores the pick, reveals the cards, sends the ids and starts the
 * leave, after which isWaitingLeave blocks further picks.
 */
#include "game/run/minigames/LuckyChooseCardWindow.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "framework/util/random/EffectRandom.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/minigames/MiniGameStartData.h"
#include "game/run/minigames/MiniGameStatus.h"

namespace {

constexpr float c_faceUpTime = 2;
// Counted from the deal, like c_faceUpTime, so the cards get two seconds to turn over before the
// first swap. It must stay the longer of the two.
constexpr float c_shuffleDelay = 4;
constexpr float c_revealOthersDelay = 0.5f;
constexpr float c_leaveDelay = 3;

constexpr int maxMoveIndex = 5;       // swaps
constexpr float c_moveTimer = 0.25f;  // from one swap to the next
// Must stay below c_moveTimer: ChangeAim reads the cards' current places, and a slide still
// running would start the next swap from a point between two places.
constexpr float c_slideTime = 0.15f;
// The two cards dodge each other for so long, and take as long to return.
constexpr float c_moveStep = 0.075f;
constexpr float c_ySpeed = 15;

// The won card's picture waits for the real one to turn over.
constexpr float c_flightDelay = 1;
constexpr float c_flightScale = 0.8f;

std::vector<Ref<CardItem>> GetCardItems() {
    return CardContainer::GetInstance()->allCardItems;
}

}  // namespace

void LuckyChooseCardWindow::OnOpen() {
    isWaitingLeave = false;
    AddOnClickListener("Button_Leave", [this] {
        if (!isWaitingLeave) LeaveGame(c_leaveDelay);
    });
    // An earlier LeaveGame left the button off and the flag set. Both are reset before the deal,
    // because InitAllCard may leave at once.
    SetButtonInteractable("Button_Leave", true);
    const auto startData = ReadMiniGameStartData<MiniGame_LuckyChooseCardRuntimeData>();
    if (!startData) Logger::Error("The card game has no start data.");
    runtimeData = startData.value_or(MiniGame_LuckyChooseCardRuntimeData());
    // The loop runs over the old list while the emptied one is refilled, so only cards whose Init
    // succeeded are dealt.
    for (const Ptr<GameCardInfo>& card : std::exchange(runtimeData.allCards, {}))
        Guard("The card game can't deal a card: ", [&] {
            card->Init();
            runtimeData.allCards.push_back(card);
        });
    InitAllCard(c_faceUpTime);
}

void LuckyChooseCardWindow::OnClose() {
    // The routines stop first, because Hop uses the two roots unchecked and they become null
    // below.
    StopAllRoutines();
    CleanAnim();
    ResetCardRootPos();
    startCard_root = endCard_root = nullptr;
    CardContainer::GetInstance()->ReceiveManyItems();
    CardContainer::GetInstance()->manyCardType = CardContainer::ManyCardType::Normal;
}

void LuckyChooseCardWindow::InitAllCard(float delayTime) {
    CardContainer::GetInstance()->InitManyCard(
        runtimeData.allCards, {this, &LuckyChooseCardWindow::cardChoose}, runtimeData.maxSelectNum, true,
        PriceType::None, CardContainer::ManyCardType::MiniGame);
    // A pick made before the window was reopened is final: the cards stay as dealt, without a
    // shuffle, and the game is left with no delay.
    if (runtimeData.nowSelectNum >= runtimeData.maxSelectNum) return LeaveGame(0);
    HideAllCard(delayTime);
    PlayMoveAnim(c_shuffleDelay);
}

void LuckyChooseCardWindow::HideAllCard(float delayTime) {
    StartRoutine(TurnCards(delayTime));
}

Routine LuckyChooseCardWindow::TurnCards(float delayTime) {
    co_await WaitSeconds(delayTime);
    for (const Ref<CardItem>& card : GetCardItems()) {
        card->HideBack(false);
        card->CardHideAnim();
    }
}

void LuckyChooseCardWindow::PlayMoveAnim(float delayTime) {
    StartRoutine(Shuffle(delayTime));
}

Routine LuckyChooseCardWindow::Shuffle(float delayTime) {
    co_await WaitSeconds(delayTime);
    // An empty table ends the loop here, since ChangeAim would set no roots for Hop to move.
    for (int moveIndex = 0; moveIndex < maxMoveIndex && !GetCardItems().empty(); ++moveIndex) {
        ChangeAim();
        co_await Hop();
    }
    for (const Ref<CardItem>& card : GetCardItems())
        card->ChangeCollider(true);
}

void LuckyChooseCardWindow::ChangeAim() {
    ResetCardRootPos();
    const std::vector<Ref<CardItem>> cards = GetCardItems();
    const int count = int(cards.size());
    if (count == 0) return;
    const int first = EffectRandom::Range(0, count);
    // An offset of 1 to count - 1 never lands on the first card: with 5 cards, first 3 and offset
    // 4 give 7 % 5 = 2. A single card is paired with itself.
    const int second = count > 1 ? (first + EffectRandom::Range(1, count)) % count : first;
    const Ref<CardItem> startCard = cards[size_t(first)];
    const Ref<CardItem> endCard = cards[size_t(second)];
    startCard_root = startCard->go_root;
    endCard_root = endCard->go_root;

    // The slide moves the card object and Hop moves the root inside it, so the two motions add up
    // instead of overwriting each other.
    const Vector3 startPos = startCard->GetGameObject()->GetLocalPosition();
    const Vector3 endPos = endCard->GetGameObject()->GetLocalPosition();
    AddAnimData(AnimSystem::Move(startCard->GetGameObject(), startPos, endPos, {.time = c_slideTime}));
    AddAnimData(AnimSystem::Move(endCard->GetGameObject(), endPos, startPos, {.time = c_slideTime}));
}

// While they slide, one card passes above the row and the other below it.
Routine LuckyChooseCardWindow::Hop() {
    for (float elapsed = 0; elapsed < c_moveTimer; elapsed += GameTime::GetDeltaTime()) {
        // The height rises from 0 to 15 * 0.075 = 1.125 at 0.075 seconds, is back at 0 by 0.15 and
        // stays there.
        const float height = c_ySpeed * std::max(0.f, c_moveStep - std::abs(elapsed - c_moveStep));
        startCard_root->SetLocalPosition({0, height, 0});
        endCard_root->SetLocalPosition({0, -height, 0});
        co_await WaitFrame();
    }
    // A long frame can end the loop in the middle of a hop, so the bodies are put back explicitly.
    ResetCardRootPos();
}

void LuckyChooseCardWindow::ResetCardRootPos() {
    if (startCard_root) startCard_root->SetLocalPosition(Vector3(0));
    if (endCard_root) endCard_root->SetLocalPosition(Vector3(0));
}

void LuckyChooseCardWindow::cardChoose(bool, const Cards& chosen) {
    if (!isWaitingLeave) EndSelect(chosen);
}

void LuckyChooseCardWindow::EndSelect(const Cards& chosen) {
    if (std::ssize(chosen) < runtimeData.maxSelectNum) return;
    std::string ids;
    for (const Ptr<GameCardInfo>& card : chosen) {
        // Two cards with the ids 12 and 7 are sent as 12|7.
        ids += Concat(ids.empty() ? "" : "|", card->id);
        runtimeData.selectedCardIDs.push_back(card->id);
    }
    runtimeData.nowSelectNum = int(std::ssize(chosen));
    KeepMiniGameMove(runtimeData);
    StartRoutine(Reveal(chosen));
    SendRecord(MiniGamePlayerOperate2Server{ids});
    LeaveGame(c_leaveDelay);
}

Routine LuckyChooseCardWindow::Reveal(Cards chosen) {
    std::vector<Ref<CardItem>> others;
    for (const Ref<CardItem>& card : GetCardItems()) {
        card->ChangeCollider(false);
        if (std::find(chosen.begin(), chosen.end(), card->chooseCardInfo) != chosen.end())
            card->CardShowAnim();
        else
            others.push_back(card);
    }
    co_await WaitSeconds(c_revealOthersDelay);
    for (const Ref<CardItem>& card : others)
        card->CardShowAnim();
}

void LuckyChooseCardWindow::LeaveGame(float delay) {
    isWaitingLeave = true;
    SetButtonInteractable("Button_Leave", false);
    Timer::DelayCallBack(this, delay, [] {
        // The server may have ended the game during the delay, and the request is then no longer
        // due.
        if (ApplicationStatusManager::IsCurrent<MiniGameStatus>()) SendRecord(MiniGameLeave2Server());
    });
}

// The cards have a camera of their own, so their place is converted through the screen.
Vector3 LuckyChooseCardWindow::GetCardPackagePos(const std::string& key) {
    for (const Ref<CardItem>& card : GetCardItems()) {
        if (card->chooseCardInfo->key != key) continue;
        const Vector2 point = CardContainer::GetInstance()->cardCamera->WorldToScreenPoint(
            card->GetGameObject()->GetPosition());
        return {m_uiRoot->GetRect()->FromScreenPoint(point), 0};
    }
    return Vector3(0);
}

std::optional<FlightSource::FlightStart> LuckyChooseCardWindow::GetCardFlightStart(
    const std::string& cardKey) {
    // A start is returned even for a card that wasn't dealt; its position is then zero.
    return FlightStart{GetCardPackagePos(cardKey), c_flightDelay, c_flightScale};
}
