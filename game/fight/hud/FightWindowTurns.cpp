// The fight window's end-turn button: when it takes taps, what a tap sends, and when it glows.

#include <algorithm>

#include "base/GameTime.h"
#include "engine/anim/Animator.h"
#include "framework/ui/Window.h"
#include "framework/util/input/InputManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/fight/FightData.h"
#include "game/model/rows/CardRows.h"
#include "game/run/guide/GuideSyetem.h"

namespace {

constexpr float c_trunEndTimer = 0.2f;
constexpr float c_sliderAnimTimer = 1;
// The set-up timer starts at 1 and loses 3 per second, so the button is free after a third of a
// second.
constexpr float c_setUpLockSpeed = 3;
constexpr float c_updateEndTipTimer = 0.5f;
constexpr float c_endTipFadeTime = 0.5f;

// Counts the timer down. True once, in the frame after it has run out.
bool HasJustRunOut(float& timer, float& last) {
    // The old value is kept before the subtraction, which delays the signal by a frame. With 0.01
    // left and frames of 0.02 s, this call returns false and leaves -0.01, the next returns true,
    // and the one after that false. A timer that was never started has 0 in both and stays silent.
    const bool hasRunOut = timer <= 0 && last > 0;
    last = timer;
    if (timer > 0) timer -= GameTime::GetDeltaTime();
    return hasRunOut;
}

bool CanUsePet(const FightData& fight) {
    return fight.pet && fight.pet->remainCount >= 1 && fight.pet->canUse;
}

// Held by the player, or dropped and not yet played by the server.
bool IsOnItsWay(const Ref<CardItem>& card) {
    return card->cardStatus == CardItem::CardStatus::Drag || card->cardStatus == CardItem::CardStatus::Used;
}

}  // namespace

void FightWindow::OnInit() {
    // One event object is made here and sent again at the end of each turn.
    fightEndEvent = MakePtr<FightEndEvent>();
    btn_turnEnd = GetButton("Btn_TurnEnd");
    turnStartAnimtor = GetPart<Animator>("root");
}

void FightWindow::OpenTurns() {
    AddOnClickListener("Btn_TurnEnd", {this, &FightWindow::ReadyTurnEnd});
    InputManager::AddListener<FightEndEvent>({this, &FightWindow::FightEndEventListener});
    btn_turnEnd->SetInteractable(false);
    SetActive("Btn_EnemyTurn", false);
    SetActive("TrunLight", false);
    isFirstTurn = true;
}

void FightWindow::CloseTurns() {
    InputManager::RemoveListener<FightEndEvent>({this, &FightWindow::FightEndEventListener});
    // With IsInit false, EachFrame no longer runs the turn, and a tip callback still pending
    // leaves isInitTip false.
    isShowEndTip = isInitTip = IsInit = false;
    InitTurnTimer();
    AnimSystem::StopAnim(GetGameObject("TrunLight"));
}

void FightWindow::InitTurnTimer() {
    trunEndTimer = 0;
    sliderAnimTimer = c_sliderAnimTimer;
    // With both at zero the turn timer cannot report an end by itself; only TurnStart arms it.
    l_lastTrunEndTimer = l_lastSliderAnimTimer = 0;
}

void FightWindow::InitTurn() {
    // Index 0 is the player's turn. For any other the turn counts as over until TurnStart's timer
    // has run out.
    isTurnEnd = fightData->turnIndex != 0;
    SetActive("Btn_EnemyTurn", !isTurnEnd);
    isSliderAnim = true;
    ShowEndTip(false);
    IsInit = isFirstTurn = true;
    turnEndTimer = 1;
}

void FightWindow::TurnStart() {
    // The turn is not handed over here: UpdateTurnEnd does that after 0.2 s, and taps count only
    // after 1 s, when isSliderAnim is cleared.
    trunEndTimer = c_trunEndTimer;
    sliderAnimTimer = c_sliderAnimTimer;
    isSliderAnim = true;
    AudioPlayManager::PlaySFX2D("SFX_UI_FightStart");
}

void FightWindow::UpdateTurn() {
    if (!isTurnEnd) {
        turnEndTimer -= c_setUpLockSpeed * GameTime::GetDeltaTime();
        // Repeated every frame of the player's turn, so disabling the button lasts only if
        // isTurnEnd is set as well.
        if (turnEndTimer <= 0) SetTurnButton(true);
        UpdateEndTip();
    }
    UpdateTurnEnd();
}

void FightWindow::UpdateTurnEnd() {
    // The countdown must stand first, because it has to run each frame, whichever status is
    // current.
    if (HasJustRunOut(trunEndTimer, l_lastTrunEndTimer) &&
        ApplicationStatusManager::IsCurrent<FightStatus>()) {
        isTurnEnd = false;
        turnStartAnimtor->Play("TurnStartShow");
        SetTurnButton(true);
    }
    if (HasJustRunOut(sliderAnimTimer, l_lastSliderAnimTimer)) isSliderAnim = false;
}

void FightWindow::SetTurnButton(bool isUsable) {
    btn_turnEnd->SetInteractable(isUsable);
    SetActive("Btn_EnemyTurn", !isUsable);
}

bool FightWindow::CanEndTurn() const {
    return IsOwnTurn() && !isSliderAnim;
}

bool FightWindow::IsWaitingForPlayer() const {
    // The player may act, yet a queued show, a card still to be drawn or one in the air means that
    // the table is not at rest.
    return CanEndTurn() && ShowManager::GetInsatnece().IsIdle() &&
           CardContainer::GetInstance()->GetWillDrawCardNum() == 0 &&
           std::ranges::none_of(CardContainer::GetInstance()->GetHandCards(), IsOnItsWay);
}

bool FightWindow::CanPlayAnyCard() {
    // Looks only at whether the card can be put at all and at its cost: with 1 point a card of
    // cost 2 does not count, one of cost 0 does. No fight gives false.
    return fightData && std::ranges::any_of(fightData->hand, [](const Ptr<FightCardInfo>& card) {
               return card->GetData()->m_CanPut && card->cost <= fightData->actionPoints;
           });
}

void FightWindow::ReadyTurnEnd() {
    // Also stops a second tap, because the first one sets isTurnEnd.
    if (!CanEndTurn()) return;
    SetTurnButton(false);
    RaiseFightInput(fightEndEvent);
    Logger::Warning("回合结束");
    isTurnEnd = true;
    AudioPlayManager::PlaySFX2D("SFX_UI_FightEnd");
}

void FightWindow::FightEndEventListener() {
    // The turn really ends here, not in the button's handler. The flag is set again for an event
    // that did not come from the button.
    ApplicationStatusManager::GetStatus<FightStatus>()->EndTurn();
    isTurnEnd = true;
    ShowEndTip(false);
    isFirstTurn = false;
}

void FightWindow::ShowEndTip(bool show) {
    // Until the first fade to 0 is over the light stays switched off, so it does not flash when
    // the fight opens. If the window closes within that half second, IsInit is false and the tip
    // stays off.
    if (!isInitTip)
        Timer::DelayCallBack(this, c_endTipFadeTime, [this] {
            SetActive("TrunLight", true);
            isInitTip = IsInit;
        });
    isShowEndTip = show;
    AnimSystem::StopAnim(GetGameObject("TrunLight"));
    AnimSystem::TguiAlpha(GetGameObject("TrunLight"), std::nullopt, show ? 1 : 0, {.time = c_endTipFadeTime});
}

void FightWindow::UpdateEndTip() {
    if (!isInitTip) return;
    if (updateEndTipTimer > 0) {
        updateEndTipTimer -= GameTime::GetDeltaTime();
        return;
    }
    // The hand is checked twice a second instead of in each frame.
    updateEndTipTimer = c_updateEndTipTimer;
    if (IsWaitingForPlayer()) GuideSyetem::GetInstance().StartWaitingGuide();
    const bool isStuck = !CanPlayAnyCard() && !CanUsePet(*fightData);
    // Only a change goes on from here; otherwise each check would restart the fade and trigger the
    // guide again.
    if (isStuck == isShowEndTip) return;
    ShowEndTip(isStuck);
    if (isStuck) GuideSyetem::GetInstance().AddTriggerGuideByStartKey("FightTurnEnd");
}
