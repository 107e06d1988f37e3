// Where the cards of a fight belong: the fan of the hand, the row of new cards and the row of shown ones. The
// layout only sets aims; each card moves there by itself.
#include <cmath>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/GameObject.h"
#include "framework/ui/tween/AnimSystem.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardMotion.h"

namespace {

using CardStatus = CardItem::CardStatus;

constexpr int c_widthCompactStart = 6;  // more cards than this overlap
constexpr int c_rotateStart = 3;        // fewer cards than this stand upright
constexpr float c_yStepBase = -0.1f;
constexpr float c_slotDepth = -0.69f;  // each card lies in front of its left neighbour
constexpr float c_heldCardGap = 0.6f;
constexpr float c_nowClickCardBackTimer = 0.05f;
constexpr float c_createRowHeight = 5;

// The root leans against the perspective, which enlarges and lowers the cards on the right.
constexpr float c_rootEugleZStep = 0.27f;
constexpr float c_rootPosXStep = -0.037f;
constexpr float c_rootAngleY = -6.12f;
constexpr float c_rootSpeed = 100;

// The fan of many cards hangs lower at its ends. It rises so that the screen's edge doesn't cut their texts,
// and then shrinks, or it would cover the end-turn button.
constexpr int c_mostCardsAtRest = 6, c_mostCardsAtFullSize = 8;
constexpr float c_rootLiftStep = 0.2f, c_rootShrinkStep = 0.04f;
constexpr float c_sizeSpeed = 5;

float StepsAbove(int most, int count) {
    return float(std::max(0, count - most));
}

float CenterOf(int count) {
    return 0.5f * float(count) + 0.5f;
}

}  // namespace

// Narrower screens than 16:9 keep the width of the view and its lower edge.
void CardContainer::FitCamera() {
    const float aspect = std::min(Screen::GetWidth() / Screen::GetHeight(), 1.77f);
    cardCamera->GetGameObject()->SetLocalPosition({0, (aspect - 16.0f / 9) * -4.78f, 0});
    cardCamera->SetFieldOfView(aspect * -14.26f + 44.84f);
    browser.Place();
}

float CardContainer::GetNowWidthBase(int n) {
    return n < c_widthCompactStart ? c_cardWidth : c_cardWidth * c_widthCompactStart / float(n);
}

float CardContainer::GetNowYStepBase(int n) {
    return std::min(float(n - c_widthCompactStart) * 0.01f, 0.09f) + c_yStepBase;
}

float CardContainer::GetNowRotateBase(int n) {
    return n < c_rotateStart ? 0 : 6;
}

float CardContainer::CalculateCardCenter() const {
    return CenterOf(allHandCardNum);
}

Vector3 CardContainer::CalculateCardPosInHand(int index) const {
    const float offset = float(index) - CalculateCardCenter();
    float x = offset * GetNowWidthBase(allHandCardNum);
    if (nowClickCardIndex != -1 && index != nowClickCardIndex)
        x += c_heldCardGap / float(index - nowClickCardIndex);
    return {x, offset * offset * GetNowYStepBase(allHandCardNum), c_slotDepth * float(index)};
}

float CardContainer::CalculateCardTilt(int index) const {
    const float offset = float(index) - CalculateCardCenter();
    return -std::abs(offset) * GetNowRotateBase(allHandCardNum) * offset / CalculateCardCenter();
}

void CardContainer::SetAllHandCardNum(int count) {
    if (std::exchange(allHandCardNum, count) == count) return;
    ResetCard();
    ReSetRoot();
}

void CardContainer::SetNowClickCardIndex(int index) {
    ResetCard();
    nowClickCardBackTimer = c_nowClickCardBackTimer;
    nowClickCardIndex = index;
}

void CardContainer::ResetCard() {
    int slot = 0;
    for (const Ref<CardItem>& card : cardHandItems) {
        card->ChangeIndex(++slot);
        if (card->cardStatus == CardStatus::Used) continue;
        card->ChangeAimPos(CalculateCardPosInHand(slot));
        card->ChangeAimAngle({0, 0, CalculateCardTilt(slot)});
        card->ChangeAimScale(1);
    }
}

void CardContainer::ReSetRoot() {
    rootAim_eugleZ = c_rootEugleZStep * float(allHandCardNum);
    rootAim_positionX = c_rootPosXStep * float(allHandCardNum);
    rootAim_positionY = rootRestHeight + c_rootLiftStep * StepsAbove(c_mostCardsAtRest, allHandCardNum);
    rootAim_scale =
        rootRestScale * (1 - c_rootShrinkStep * StepsAbove(c_mostCardsAtFullSize, allHandCardNum));
}

void CardContainer::MoveRoot() {
    const float step = EaseStep(c_rootSpeed);
    Vector3 position = tr_rootFight->GetLocalPosition();
    position.x = std::lerp(position.x, rootAim_positionX, step);
    position.y = std::lerp(position.y, rootAim_positionY, EaseStep(c_sizeSpeed));
    tr_rootFight->SetLocalPosition(position);
    const float size = std::lerp(tr_rootFight->GetLocalScale().x, rootAim_scale, EaseStep(c_sizeSpeed));
    tr_rootFight->SetLocalScale(Vector3(size));
    const Vector3 angles = tr_rootFight->GetLocalEulerAngles();
    tr_rootFight->SetLocalEulerAngles({angles.x, c_rootAngleY, std::lerp(angles.z, rootAim_eugleZ, step)});
}

float CardContainer::CalculateCreatCardCenter() const {
    return CenterOf(GetAllCreatCardNum());
}

Vector3 CardContainer::CalculateCardPosInCreat(int index, int handNum) const {
    const float offset = float(index) - CalculateCreatCardCenter();
    return {offset * GetNowWidthBase(GetAllCreatCardNum()), c_createRowHeight,
            c_slotDepth * float(index + handNum)};
}

void CardContainer::ResetCreatCard() {
    int place = 0;
    for (const Ref<CardItem>& card : cardCreatItems) {
        const CardStatus status = card->cardStatus;
        if (status == CardStatus::Hand || status == CardStatus::ToHand || status == CardStatus::DisCard)
            continue;
        AnimSystem::StopAnim(card->GetGameObject());
        card->ChangeAimPos(CalculateCardPosInCreat(++place, GetAllCreatCardNum()));
        card->ChangeAimAngle(-tr_rootFight->GetLocalEulerAngles());
        card->ChangeAimScale(1);
    }
}

// The newest card stands at the start of the row and pushes the older ones to the right.
void CardContainer::SetAllShowCardNum(int count) {
    allShowCardNum = count;
    auto newer = float(showCreatItems.size());
    for (const Ref<CardItem>& card : showCreatItems)
        card->ChangeAimPos(CardItem::c_showStartPos + Vector3(--newer * c_cardWidth, 0, 0));
}
