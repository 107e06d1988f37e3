// A card under the pointer. A finger on the hand browses it and holds each card up to be read, wherever it
// touched the first one. Once it has moved up, the card follows it, and is played when it is let go.
#include <algorithm>
#include <cmath>

#include "engine/input/Collider.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "framework/ui/Window.h"
#include "game/cards/browser/AllCardBg.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardMotion.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/fight/FightData.h"
#include "game/model/rows/CardRows.h"

namespace {

// The hand zone reaches up to here, as a share of the screen's height, and to this far above the press.
constexpr float c_minInputPosY = 0.15f;
constexpr float c_liftDistance = 40;
constexpr float c_usedLimitY = 1.3f;  // the play line
constexpr float c_endDragTimer = 0.2f;

constexpr float c_cardScale_detail = 1.7f;
constexpr float c_cardScale_used = 1;
constexpr float c_returningScale = 1.6f;
constexpr float c_pressedScale = 0.9f;
constexpr float c_minAimPosY = 5.3f;
constexpr float c_dragingCardBaseZ = -7;
constexpr float c_heldLeftmost = -6, c_heldRightmost = 6.8f;
constexpr float c_holdSpeed = 5, c_followSpeed = 20, c_growSpeed = 7;

// What the camera sees at the depth of the hand, and how far a dragged card goes to cover that.
constexpr float c_handDistance = 39.4f;
constexpr Vector2 c_viewHalfSize{12.2f, 6.9f};
constexpr float c_cardLoacl_sceneWidth = 20.2f;
constexpr float c_cardLoacl_sceneHeight = 10;

// A moving card leans: the degrees per unit of motion, the largest angle, and how fast it straightens.
constexpr float c_angleChange_x = -25, c_angleChange_y = 20;
constexpr float c_angleMax_x = 30, c_angleMax_y = 25;
constexpr float c_angleChangeSpeed_drag = 70, c_angleChangeSpeed_used = 200;
constexpr float c_angleChangeMin = 2;

float GetHandZone(const PointerEventData& data) {
    return std::max(c_minInputPosY * Screen::GetHeight(), data.pressPosition.y + c_liftDistance);
}

bool IsInHandZone(const PointerEventData& data) {
    return data.position.y < GetHandZone(data);
}

const PointerInput::Touch* FindTouch(int pointer) {
    const std::vector<PointerInput::Touch>& touches = PointerInput::GetTouches();
    const auto found = std::ranges::find(touches, pointer, &PointerInput::Touch::pointer);
    return found == touches.end() ? nullptr : &*found;
}

float Straighten(float angle, float degrees) {
    if (std::abs(angle) <= c_angleChangeMin) return angle;
    return angle - std::copysign(std::min(degrees, std::abs(angle)), angle);
}

bool IsInputOn() {
    return CardContainer::GetInstance()->GetCanDrawCard();
}

}  // namespace

// --- Pointer events

void CardItem::OnPointerDown(const PointerEventData& data) {
    if (!IsInputOn() || cardStatus == CardStatus::OpenPackage) return;
    if (IsInBrowser()) {
        GetGameObject()->SetLocalScale(Vector3(c_pressedScale));
        if (cardStatus == CardStatus::ManyCard) CardContainer::GetInstance()->allCardBg->BegionDrag();
        return;
    }
    isMouseDrag = true;
    BeginDrag(data);
}

void CardItem::OnPointerEnter(const PointerEventData& data) {
    if (isDragInHand && IsInHandZone(data)) BeginDrag(data);
}

void CardItem::OnPointerExit(const PointerEventData& data) {
    if (cardStatus == CardStatus::OpenPackage) OnPointerUp(data);  // a swipe turns the cards of a pack over
    // A quick move out of the zone leaves the card too, but it is the start of a play.
    if (cardStatus != CardStatus::Drag || !IsInputOn() || !isDragInHand || !IsInHandZone(data)) return;
    ResetEndDragTimer();
    BackToHand();
}

void CardItem::OnPointerUp(const PointerEventData& data) {
    if (!IsInputOn()) return;
    if (data.pointer == finger) fingerPosition = data.position;
    clickCardEvent->cardID = cardID;
    clickCardEvent->cardKey = cardInfo->key;
    releasedCard = this;
    RaiseFightInput(clickCardEvent);
    releasedCard = nullptr;
}

void CardItem::ClickCardEventListener(const Ptr<ClickCardEvent>& event) {
    if (event->cardID != cardID || event->cardKey != cardInfo->key) return;
    // Outside of fights two copies of a card may share an id.
    if (releasedCard && releasedCard != this) return;
    if (IsInBrowser()) return TapInBrowser();
    isMouseDrag = isDragInHand = false;
    StopDrag();
}

// --- Picking up and letting go

void CardItem::BeginDrag(const PointerEventData& data) {
    // Any other card is still on its way to the hand, or has left it.
    const bool isInHand = cardStatus == CardStatus::Hand || cardStatus == CardStatus::Drag ||
                          (cardStatus == CardStatus::Trigger && statusBeforeTrigger == CardStatus::Hand);
    if (!isInHand || !IsInputOn()) return;
    cardStatus = CardStatus::Drag;
    finger = data.pointer;
    fingerPosition = data.position;
    handZone = GetHandZone(data);
    lastPos = GetGameObject()->GetLocalPosition();
    PointerInput::TakePress(data, *GetGameObject());
    CardContainer::GetInstance()->ChangeDragingCardItem(this);
}

void CardItem::StopDrag() {
    if (cardStatus == CardStatus::Drag) EndDrag();
}

void CardItem::EndDrag() {
    if (!IsWillUse(true)) return BackToHand();
    cardStatus = CardStatus::Used;
    aimPos = GetGameObject()->GetLocalPosition();
    aimScale = c_cardScale_used;
    ChangeCollider(false);  // it reaches down over the hand

    ShowManager& show = ShowManager::GetInsatnece();
    if (cardInfo->GetData()->m_WaitSelectCard) {  // until the server offers the choice, or refuses
        CardContainer::GetInstance()->StopDrawCard(true);
        if (const Ref<FightWindow> window = show.GetFightWindow()) window->StopInput(true);
    }
    const Ptr<FightCharacterBase> target = show.GetNowEnemy();
    putCardEvent->cardID = cardID;
    putCardEvent->targetID = target ? target->id : -1;
    RaiseFightInput(putCardEvent);
}

void CardItem::BackToHand() {
    cardStatus = CardStatus::Hand;
    aimScale = 1;
    aimPos = CardContainer::GetInstance()->CalculateCardPosInHand(index);
    PreventRenderLayerBug();
    SetCardRotateToHand();
    SetColliderSize(true);
    ChangeCollider(true);
    face.ChangeBgLightRender(false);
    isSendPressCardEvent = false;
}

// Takes its depth at once, or it would cover the card that is held next.
void CardItem::PreventRenderLayerBug() {
    GetGameObject()->SetLocalScale(Vector3(c_returningScale));
    SetDepth(aimPos.z);
}

void CardItem::SetCardRotateToHand() {
    aimAngle = {0, 0, CardContainer::GetInstance()->CalculateCardTilt(index)};
    GetGameObject()->SetEulerAngles(aimAngle);
}

// --- The rule for playing

bool CardItem::IsWillUse(bool showText) {
    const bool isOnField = GetGameObject()->GetLocalPosition().y > c_usedLimitY && !LimitPosYLastInput();
    const bool isAllowed = IsCanUseInData(isOnField && showText) == NoPutType::None;
    return isOnField && isAllowed && IsInputOn() && CardContainer::GetInstance()->GetCanPutCard();
}

CardItem::NoPutType CardItem::IsCanUseInData(bool log) {
    return ApplicationStatusManager::GetStatus<FightStatus>()->GetCanPut(
        cardInfo, log, ShowManager::GetInsatnece().GetNowEnemy());
}

// --- While it is dragged

void CardItem::UpdateDrag() {
    if (const PointerInput::Touch* touch = FindTouch(finger)) fingerPosition = touch->position;
    isDragInHand = LimitPosYLastInput();
    ShowWillUse();
    if (isDragInHand || !InputTrue()) {
        if (!EndDragTimer()) return BackToHand();
        HoldInHand();
    } else {
        FollowFinger();
    }
    ScaleToAim(c_growSpeed);
    UpdateEugle();
    if (isDragInHand) KeepTouchAreaOnSlot();
    CardContainer::GetInstance()->SetNowClickCardIndex(index);
}

void CardItem::HoldInHand() {
    SendPressCardEvent();
    face.ChangeBgLightRender(true);
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    const float nudge = (hand->CalculateCardCenter() - float(index)) * 0.2f;
    aimPos.x = std::clamp(hand->CalculateCardPosInHand(index).x + nudge, c_heldLeftmost, c_heldRightmost);
    aimPos.z = c_dragingCardBaseZ;
    LimitAimY();
    KeepHeldHeight();
    SetDepth(c_dragingCardBaseZ);
    MoveToAim(c_holdSpeed);
}

void CardItem::FollowFinger() {
    aimPos = MouseInputToCardLocalPosition(fingerPosition);
    MoveToAim(c_followSpeed);
    if (IsCanUseInData(false) != NoPutType::None) KeepHeldHeight();
}

// The enlarged card is wider than three slots of a full hand. So that a sliding finger skips none of them, it
// is only touched in the strip of the screen that its own slot has left.
void CardItem::KeepTouchAreaOnSlot() {
    constexpr float gapToNeighbour = 0.6f, height = 12;
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    GameObject* object = GetGameObject();
    const float distance = hand->cardCamera->WorldToScreenPoint(object->GetPosition()).z;
    const auto besideSlot = [&](float offset) {
        const Vector3 point = hand->CalculateCardPosInHand(index) + Vector3(offset, 0, 0);
        const Vector3 seen = hand->cardCamera->WorldToScreenPoint(hand->tr_rootFight->LocalToWorld(point));
        return object->WorldToLocal(hand->cardCamera->ScreenToWorldPoint({seen.x, seen.y, distance})).x;
    };
    const int count = hand->GetAllHandCardNum();
    const float strip = index == count ? CardContainer::c_cardWidth : CardContainer::GetNowWidthBase(count);
    const float left = besideSlot(-CardContainer::c_cardWidth / 2 - gapToNeighbour);
    const float right = besideSlot(-CardContainer::c_cardWidth / 2 + strip + gapToNeighbour);
    boxCollider2D->SetOffset({(left + right) / 2, -height / 2, 0});
    boxCollider2D->SetSize({right - left, height, 1});
}

Vector3 CardItem::MouseInputToCardLocalPosition(Vector2 point) {
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    const Vector3 world = hand->cardCamera->ScreenToWorldPoint({point, c_handDistance});
    const Vector2 place{world.x / c_viewHalfSize.x * c_cardLoacl_sceneWidth / 2,
                        (world.y / c_viewHalfSize.y + 1) * c_cardLoacl_sceneHeight / 2};
    return {place / hand->tr_rootFight->GetLocalScale().x, c_dragingCardBaseZ};
}

bool CardItem::InputTrue() const {
    return FindTouch(finger) != nullptr;
}

bool CardItem::LimitPosYLastInput() const {
    return fingerPosition.y < handZone;
}

bool CardItem::LimitPosYInput() const {
    return LimitPosYLastInput() && InputTrue();
}

// True while the hold goes on: the finger is down, and in the hand zone or within the grace time.
bool CardItem::EndDragTimer() {
    return InputTrue() && (!HasRunOut(endDragTimer) || LimitPosYInput());
}

void CardItem::ResetEndDragTimer() {
    if (endDragTimer < c_endDragTimer / 2) endDragTimer = c_endDragTimer;
}

void CardItem::SendPressCardEvent() {
    if (std::exchange(isSendPressCardEvent, true)) return;
    pressCardEvent->cardID = cardID;
    RaiseFightInput(pressCardEvent);
}

void CardItem::ShowWillUse() {
    aimScale = IsWillUse(false) ? c_cardScale_used : c_cardScale_detail;
}

// High enough for the enlarged card to be seen whole.
float CardItem::GetMinAimPos() const {
    return c_minAimPosY - 0.1f * float(index);
}

void CardItem::LimitAimY() {
    aimPos.y = std::max(aimPos.y, GetMinAimPos());
}

void CardItem::KeepHeldHeight() {
    const Vector3 position = GetGameObject()->GetLocalPosition();
    GetGameObject()->SetLocalPosition({position.x, std::max(position.y, GetMinAimPos()), position.z});
}

// --- Leaning

void CardItem::UpdateEugle() {
    const bool isHeldUp = cardStatus == CardStatus::Drag && isDragInHand;
    if (!isHeldUp && IsWillUse(false)) {
        const float speed =
            cardStatus == CardStatus::Used ? c_angleChangeSpeed_used : c_angleChangeSpeed_drag;
        const float degrees = speed * GameTime::GetDeltaTime();
        l_angle = {Straighten(l_angle.x, degrees), Straighten(l_angle.y, degrees), 0};
    } else {
        l_angle = {0, 0, 0};
    }
    LocalPosToAddCardLocalEugle(GetGameObject()->GetLocalPosition(), isHeldUp);
}

void CardItem::LocalPosToAddCardLocalEugle(const Vector3& position, bool isUpright) {
    const Vector3 back = std::exchange(lastPos, position) - position;
    l_angle.x = std::clamp(l_angle.x + back.y * c_angleChange_x, -c_angleMax_x, c_angleMax_x);
    l_angle.y = std::clamp(l_angle.y + back.x * c_angleChange_y, -c_angleMax_y, c_angleMax_y);
    GetGameObject()->SetEulerAngles(isUpright ? Vector3(0, 0, 0) : l_angle);
}
