// How a card enters and leaves the hand. Its timers belong to this use of the pooled object, so they lapse
// when the hand is released in the middle of an animation.
#include <cmath>

#include "engine/scene/Routine.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardMotion.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/FightRows.h"
#include "game/run/guide/GuideSyetem.h"

namespace {

constexpr Vector3 c_up{0, 1, 0};
constexpr Vector3 c_forward{0, 0, 1};
constexpr Vector3 c_normalSize{1, 1, 1};
constexpr Vector3 c_pulseSize{1.2f, 1.2f, 1.2f};

constexpr float c_flightTime = 0.5f;  // to either pile
constexpr float c_playPause = 0.3f;   // before a played card flies off
constexpr float c_scaleOnDiscardPile = 0.2f;
constexpr float c_scaleOnDrawPile = 0.5f;
constexpr float c_burnTime = 1;
constexpr float c_neutralizeTime = 0.5f;
constexpr float c_creatTimer = 1;
constexpr float c_showTimer = 1.5f;

constexpr Color c_charred{0.45f, 0.1f, 0.02f, 0};
constexpr Color c_faded{0.5f, 0.7f, 1, 0};

// The effect has no parent, so the scale of the fight's root is multiplied in by hand to keep it
// in proportion to the cards.
Ref<GameObject> PlaceEffect(const std::string& name, const Vector3& position,
                            const Vector3& scale = c_normalSize) {
    const Ref<GameObject> effect = GameObjectManager::CreateGameObjectByPool(name);
    effect->SetPosition(position);
    effect->SetLocalScale(scale * CardContainer::GetInstance()->tr_rootFight->GetLocalScale());
    return effect;
}

// Skill effects are made for the stage; this one is lent to the card camera for as long as it plays.
void PlaySkillEffect(const std::string& effectID, const GameObject& card) {
    // The effect outlasts the card, which is back in the pool after half a second. The timer
    // therefore belongs to the effect and not to the card.
    constexpr float lifetime = 2;
    const std::string name = DataGenerateManager<SkillEffectDataGenerate>::GetData(effectID)->m_AttackFX;
    if (name.empty()) return;
    const Ref<GameObject> effect = PlaceEffect(name, card.GetPosition() - c_forward, card.GetLocalScale());
    // The layer is remembered and restored before the effect returns to the pool; otherwise its
    // next user would get it on the card's layer.
    const int stageLayer = effect->GetLayer();
    effect->SetLayerOfTree(card.GetLayer());
    Timer::DelayCallBack(effect, lifetime, [effect, stageLayer] {
        effect->SetLayerOfTree(stageLayer);
        GameObjectManager::DestroyGameObjectByPool(effect);
    });
}

}  // namespace

void CardItem::WaitAt(const Vector3& position) {
    cardStatus = CardStatus::Free;
    aimPos = position;
    GetGameObject()->SetLocalPosition(position);
}

// --- Drawn

void CardItem::EnterDrawStatus(const Vector3& deckPosition) {
    // The card starts at the deck, face down and at size zero.
    cardStatus = CardStatus::DrawAnim;
    HideBack(true);
    GetGameObject()->SetLocalEulerAngles({0, 180, 0});
    GetGameObject()->SetPosition(deckPosition);
    GetGameObject()->SetLocalScale({0, 0, 0});
}

// It may have been taken away or triggered in the meantime.
void CardItem::FinishDraw() {
    if (cardStatus == CardStatus::DrawAnim) cardStatus = CardStatus::Hand;
    // A trigger during the draw has saved DrawAnim. Without this line the end of its pulse would
    // put the card back into a draw that is already over.
    if (statusBeforeTrigger == CardStatus::DrawAnim) statusBeforeTrigger = CardStatus::Hand;
}

// --- Created

void CardItem::EnterCreatStatus() {
    cardStatus = CardStatus::Creat;
    creatTimer = c_creatTimer;
    GetGameObject()->SetLocalPosition(cardCreatPos);
    face.SetPhyNumColor(true, CostType::Normal);
}

void CardItem::UpdateCreat() {
    if (!HasRunOut(creatTimer)) return;
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    hand->FinishAnim();
    // A card for the hand stays in the list of created cards until LandInHand removes it. For the
    // two piles that happens below, as the flight starts.
    if (cardInfo->creatPosition == CreateCardPosition::Hand) return FlyToHand();
    if (cardInfo->creatPosition == CreateCardPosition::Deck)
        ToCemetery();
    else
        Discard();
    hand->RemoveCreatCardList(this);
}

void CardItem::FlyToHand() {
    // The card lands after 0.45 seconds, slightly before its rotation of 0.5 would end; LandInHand
    // stops what is left of it.
    constexpr Vector3 aboveHand{7.22f, 5.12f, 6.82f}, control{4.18f, 16.65f, 9.91f}, angles{0, 0, -32.32f};
    constexpr float time = 0.45f;
    cardStatus = CardStatus::ToHand;
    AnimSystem::BezierMove(GetGameObject(), std::nullopt, aboveHand, std::vector{control}, {.time = time});
    AnimSystem::Rotation(GetGameObject(), std::optional<Vector3>(), angles, {.time = c_flightTime});
    Timer::DelayCallBack(this, time, {this, &CardItem::LandInHand});
}

void CardItem::LandInHand() {
    AnimSystem::StopAnim(GetGameObject());
    // The discard flight was stopped a line earlier, so the pile becomes the card's aim instead. A
    // card that is already DisCard, such as one burning, keeps its status and isn't added to the
    // hand.
    if (cardStatus == CardStatus::ToCemetery) {  // discarded in flight
        cardStatus = CardStatus::DisCard;
        aimPos = c_cemeteryPos;
    } else if (cardStatus != CardStatus::DisCard) {
        cardStatus = CardStatus::Hand;
        CardContainer::GetInstance()->AddToHandCardList(this);
        RefreshData(true);  // the hand passes changes on only to the cards that it holds
    }
    CardContainer::GetInstance()->RemoveCreatCardList(this);
}

// --- Shown at the side

void CardItem::EnterShowStatus() {
    cardStatus = CardStatus::Show;
    showTimer = c_showTimer;
    GetGameObject()->SetLocalPosition(c_showCreatPos);
    face.SetPhyNumColor(true, CostType::Normal);
}

void CardItem::UpdateShow() {
    GetGameObject()->SetEulerAngles({0, 0, 0});
    if (!HasRunOut(showTimer)) return;
    // The card leaves the list of shown cards before it flies off, and returns to the pool when
    // the move ends.
    CardContainer::GetInstance()->FinishAnim();
    CardContainer::GetInstance()->RemoveShowCardList(this);
    AnimSystem::Move(GetGameObject(), std::nullopt, c_showCreatPos + c_forward * 2.0f,
                     {.time = c_flightTime, .callBack = {this, &CardItem::ReturnToPool}});
    // Waiting and fading take 0.25 seconds each, so the card is gone just as its move of 0.5 ends.
    StartRoutine(FadeTo({1, 1, 1, 0}, c_flightTime / 2, c_flightTime / 2));  // wide screens see where it ends
}

// --- Pulses

void CardItem::TriggerCard() {
    constexpr float time = 0.4f;
    // A second trigger during the pulse must not save Trigger itself, or the card would never get
    // its real status back.
    if (cardStatus != CardStatus::Trigger) statusBeforeTrigger = cardStatus;
    cardStatus = CardStatus::Trigger;
    Pulse(time, time, [this] {
        // Whatever changed the status in the meantime, such as a discard, takes precedence over
        // the saved one.
        if (cardStatus == CardStatus::Trigger) cardStatus = statusBeforeTrigger;
    });
}

void CardItem::LevelUp(const Ptr<FightCardInfo>& info) {
    constexpr Vector3 effectOffset{0.85f, 1.89f, -0.3f};
    constexpr float effectDelay = 0.5f, effectTime = 1.7f;
    constexpr float pulseDelay = 0.4f, growTime = 0.3f, shrinkTime = 0.5f;
    // The new data shows at once. The pulse begins after 0.4 seconds, peaks at 0.7 and ends at
    // 1.2, while the effect appears at 0.5, close to the peak.
    ChangeCardData(info);
    RefreshData(true);
    Timer::DelayCallBack(this, effectDelay, [this, effectOffset] {
        // The position is read when the timer fires, because the card may have moved since the
        // call.
        const Vector3 position = GetGameObject()->GetPosition() + effectOffset;
        GameObjectManager::DestroyGameObjectByPool(PlaceEffect("EFX_Cardeffect_ToolKit", position),
                                                   effectTime);
    });
    Timer::DelayCallBack(this, pulseDelay, [this] {
        // A card in the player's hand is left at its size while it is being dragged.
        if (cardStatus != CardStatus::Drag) Pulse(growTime, shrinkTime, {});
    });
}

// Growing starts the shrinking when it ends, and onEnd follows after both. The pulse always ends
// at normal size, whatever size it began with.
void CardItem::Pulse(float growTime, float shrinkTime, const CallBack<>& onEnd) {
    const auto shrink = [this, shrinkTime, onEnd] {
        AnimSystem::Scale(GetGameObject(), std::nullopt, c_normalSize,
                          {.time = shrinkTime, .callBack = [onEnd] { onEnd(); }});
    };
    AnimSystem::Scale(GetGameObject(), std::nullopt, c_pulseSize, {.time = growTime, .callBack = shrink});
}

// --- To the piles

void CardItem::Putted() {
    constexpr float effectTime = 1;
    // The status is set first, because the timer below checks it before the card flies off.
    cardStatus = CardStatus::ToCemetery;
    AnimSystem::StopAnim(GetGameObject());
    // The card is moved before the effect is made, so that the effect appears at its new place.
    PutToFar();
    GameObjectManager::DestroyGameObjectByPool(
        PlaceEffect("EFX_Card_Rongjie", GetGameObject()->GetPosition(), GetGameObject()->GetLocalScale()),
        effectTime);
    Timer::DelayCallBack(this, c_playPause, [this] {
        if (cardStatus == CardStatus::ToCemetery) FlyToDiscardPile(180);
    });
    // The pause of 0.3 seconds and the flight of 0.5 add up to 0.8, when the card has reached the
    // pile.
    Timer::DelayCallBack(this, c_playPause + c_flightTime, {this, &CardItem::UsedCardCallBack});
}

// Each card of a turn stays a little nearer than the one before, so that it lies on top.
void CardItem::PutToFar() {
    constexpr float firstDistance = 10, step = 0.5f;
    const auto playedBefore = float(CardContainer::GetInstance()->GetUsedCardNum());
    // The first card moves back by 10, and one with two played before it by 9.
    const float distance = firstDistance - step * playedBefore;
    GetGameObject()->SetLocalPosition(GetGameObject()->GetLocalPosition() + c_forward * distance);
}

// Unlike ToCemeteryCallBack, this neither reports the end of an animation to the hand nor touches
// the collider.
void CardItem::UsedCardCallBack() {
    ReturnToPool();
}

void CardItem::Discard() {
    cardStatus = CardStatus::ToCemetery;
    AnimSystem::StopAnim(GetGameObject());
    FlyToDiscardPile(160);
    AudioPlayManager::PlaySFX2D("UI_Paper0");
    Timer::DelayCallBack(this, c_flightTime, [this] {
        DiscardCallBack();
        GuideSyetem::GetInstance().AddTriggerGuideByStartKey("DiscardPile");
    });
}

// Discarding and burning both end here. The card is taken out of the hand only if the hand still
// holds this very object under its id; created cards that never reached it go straight to the
// pool.
void CardItem::DiscardCallBack() {
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    // The same card may have been drawn again by now, as another object.
    if (hand->FindHandCard(cardID) == this) hand->RemoveHandItem(cardID, "gone", true);
    ToCemeteryCallBack();
}

// Despite the name, the card flies to the draw pile; the discard pile is the one at c_cemeteryPos.
// The high control point makes a much steeper arc than that of a discard.
void CardItem::ToCemetery() {
    constexpr float arcHeight = 20;
    cardStatus = CardStatus::ToCemetery;
    aimScale = c_scaleOnDrawPile;
    const Vector3 stage = CardContainer::GetInstance()->GetGameObject()->GetLocalPosition();
    FlyToPile(c_deckPos, (stage + c_deckPos) / 2.0f + c_up * arcHeight, -114);
    Timer::DelayCallBack(this, c_flightTime, {this, &CardItem::ToCemeteryCallBack});
}

void CardItem::ToCemeteryCallBack() {
    // Burning switches the collider off. It must be on again before the object returns to the
    // pool, or its next card couldn't be touched.
    ChangeCollider(true);
    ReturnToPool();
    CardContainer::GetInstance()->FinishAnim();
}

void CardItem::FlyToDiscardPile(float angle) {
    constexpr float arcHeight = 5;
    aimScale = c_scaleOnDiscardPile;
    // A curve with a single control point rises only half as far as the point itself, so a height
    // of 5 lifts the middle of the path by 2.5.
    const Vector3 middle = (GetGameObject()->GetLocalPosition() + c_cemeteryPos) / 2.0f;
    FlyToPile(c_cemeteryPos, middle + c_up * arcHeight, angle);
}

void CardItem::FlyToPile(const Vector3& pile, const Vector3& control, float angle) {
    AnimSystem::BezierMove(GetGameObject(), std::nullopt, pile, std::vector{control}, {.time = c_flightTime});
    AnimSystem::Rotation(GetGameObject(), std::optional<Vector3>(), Vector3(0, 0, angle),
                         {.time = c_flightTime});
}

// --- Gone for good

void CardItem::Consume() {
    constexpr float effectTime = 1.5f;
    // A burning card can no longer be picked up.
    ChangeCollider(false);
    AnimSystem::StopAnim(GetGameObject());
    lastPos = GetGameObject()->GetLocalPosition();
    // A card that was used keeps its aim. Any other is held where it is, upright and at full size.
    // The test has to come before the status is overwritten.
    if (cardStatus != CardStatus::Used) {
        aimAngle = {0, 0, 0};
        aimScale = 1;
        aimPos = lastPos;
    }
    cardStatus = CardStatus::DisCard;
    go_consume = PlaceEffect("EFX_Card_Exoend", GetGameObject()->GetPosition());
    // The fade waits 0.2 seconds and takes 0.75, so it is over at 0.95, just before the card is
    // returned at 1.
    StartRoutine(FadeTo(c_charred, c_burnTime * 0.2f, c_burnTime * 0.75f));
    Timer::DelayCallBack(this, c_burnTime, {this, &CardItem::DiscardCallBack});
    // The flames last 1.5 seconds, longer than the card, so their timer belongs to them. They are
    // captured by value, because the card may be in use again and hold another effect by then.
    Timer::DelayCallBack(go_consume, effectTime, [burn = go_consume] { DiscardCallBack2(burn); });
    AudioPlayManager::PlaySFX2D("SFX_Game_BurnAppear");
}

void CardItem::DiscardCallBack2(const Ref<GameObject>& burn) {
    // An effect that is already inactive isn't returned a second time.
    if (burn->IsActiveSelf()) GameObjectManager::DestroyGameObjectByPool(burn);
}

void CardItem::NeutralizeCard(const std::string& effectID) {
    cardStatus = CardStatus::DisCard;
    lastPos = GetGameObject()->GetLocalPosition();
    StartRoutine(FadeTo(c_faded, 0, c_neutralizeTime));
    // The card returns to the pool as its fade ends. This timer is set before the optional effect
    // is played, so a failure there can't leave the card behind.
    Timer::DelayCallBack(this, c_neutralizeTime, {this, &CardItem::UsedCardCallBack});
    if (effectID.empty()) return;
    Guard("CardItem NeutralizeCard: ", [&] { PlaySkillEffect(effectID, *GetGameObject()); });
}

Routine CardItem::FadeTo(Color tint, float delay, float time) {
    co_await WaitSeconds(delay);
    // The starting colour is read after the delay, so a change of shade during the wait is taken
    // into account.
    const Color from = shade;
    for (float passed = 0; passed < time;) {
        co_await WaitFrame();
        passed += GameTime::GetDeltaTime();
        // The share stops at 1, so a long last frame still ends exactly on the tint. Halfway
        // through, the colour has gone 50 percent of its way but the alpha only 12.5, which leaves
        // a card that fades from 1 to 0 at 0.875.
        const float share = std::min(passed / time, 1.0f);
        // The colour changes first and the card vanishes last.
        SetShade({std::lerp(from.r, tint.r, share), std::lerp(from.g, tint.g, share),
                  std::lerp(from.b, tint.b, share), std::lerp(from.a, tint.a, share * share * share)});
    }
}
