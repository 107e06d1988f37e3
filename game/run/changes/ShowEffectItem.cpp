/*
 * Runs the script of one pop-up picture as a coroutine. InitItem has to come first, as it resets
 * what an earlier use has left and stores the target and the window. PlayAnim then starts PlayGain
 * or PlayOutgoing, depending on the type. Both work with `centerPos`, where a gain begins its
 * flight and an outgoing item stops. Except for type None, the scripts lead to CreatAimEFX, which
 * has ClearItem hand the item back to the window, at once or after the effect.
 */
#include "game/run/changes/ShowEffectItem.h"

#include "base/GameTime.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/rows/CardRows.h"
#include "game/run/changes/FlightSource.h"
#include "game/run/changes/ShowEffectWindow.h"

namespace {

using FlightStart = FlightSource::FlightStart;

const Vector3 c_center(0, 0, -6);
constexpr float c_appearTime = 0.01f;
constexpr float c_popScale = 1.5f;
constexpr float c_popTime = 0.2f;
constexpr float c_heldCardWidth = 480, c_heldRelicWidth = 930;
constexpr float c_relicHold = 2;  // long enough to read its text
constexpr float c_cardHold = 1;
constexpr float c_flightTime = 0.5f;
constexpr float c_landedScale = 0.2f;
constexpr int c_cardSpread = 12;  // a card's path bends like that of so many icons
constexpr float c_effectTime = 1;

// The answer of the topmost open window that has one.
template <class Ask>
std::optional<FlightStart> FindFlightStart(const Ask& ask) {
    std::optional<FlightStart> found;
    // A later window overwrites the answer of an earlier one, so the last in this order wins. A
    // window without an answer changes nothing.
    for (const Ref<FlightSource>& window : UIManager::GetUIManagerGo()->GetComponentsBelow<FlightSource>())
        if (const std::optional<FlightStart> start = ask(*window)) found = start;
    return found;
}

std::string GetGlowName(CardQualityType quality) {
    switch (quality) {
        case CardQualityType::White:
        case CardQualityType::Blue:
            return "EFX_UI_CardUpgrade_Blue_ShowEffect";
        case CardQualityType::Purple:
            return "EFX_UI_CardUpgrade_Purple_ShowEffect";
        case CardQualityType::Golden:
            return "EFX_UI_CardUpgrade_Gold_ShowEffect";
        default:
            return "EFX_UI_CardUpgrade_White_ShowEffect";
    }
}

}  // namespace

// --- Setting up

void ShowEffectItem::InitItem(const std::string& image, int num, const Vector3& aimPos,
                              const Ref<ShowEffectWindow>& l_showEffectWindow, ShowEffectType showEffectType,
                              const std::string& l_aimEFX) {
    InitItem(aimPos, l_showEffectWindow, showEffectType, l_aimEFX);
    if (!image.empty()) SetImageSprite("Image", image, true);
    SetActive("Image", !image.empty());
    // ShowUp asks the open windows by this name where the relic lies.
    icon = image;
    allNum = num;
}

void ShowEffectItem::InitItem(const Ptr<GameCardInfo>& gameCardInfo, const Vector3& aimPos,
                              const Ref<ShowEffectWindow>& l_showEffectWindow, ShowEffectType showEffectType,
                              const std::string& l_aimEFX) {
    InitItem(aimPos, l_showEffectWindow, showEffectType, l_aimEFX);
    SetActive("Image", false);
    icon.clear();
    allNum = c_cardSpread;
    cardUIItem = CreateItem<CardUIItem>("CardUIItem", "CardRoot");
    // The card may come from the pool with the size and angle of its last use.
    cardUIItem->ResetSizePos();
    cardUIItem->GetGameObject()->SetLocalEulerAngles(Vector3(0));
    cardUIItem->InitCard(gameCardInfo, nullptr, nullptr);
}

void ShowEffectItem::InitItem(const Vector3& aimPos, const Ref<ShowEffectWindow>& l_showEffectWindow,
                              ShowEffectType showEffectType, const std::string& l_aimEFX) {
    showEffectWindow = l_showEffectWindow;
    m_showEffectType = showEffectType;
    animToPos = aimPos;
    aimEFX = l_aimEFX;
    // `lastPos` equals the position set below, so EachFrame doesn't take the reset for a movement.
    centerPos = lastPos = c_center;
    b_isPlayed = needRotate = isHeld = false;

    const Ref<GameObject> object = GetGameObject();
    AnimSystem::StopAnim(object);
    object->SetLocalPosition(c_center);
    object->SetLocalEulerAngles(Vector3(0));
    // The item stays invisible until its script scales it up.
    object->SetLocalScale(Vector3(0));
    SetImageAlpha("Image", 1);
    SetActive("Num", false);
    SetActive("EFX_UI_GetTrail", false);
    InitRelicInfo("");
}

void ShowEffectItem::InitRelicInfo(const std::string& relicInfo, const std::string& relicName) {
    SetActive("RelicRoot", !relicInfo.empty());
    if (relicInfo.empty()) return;
    SetText("RelicInfo", Localize(relicInfo));
    SetText("RelicName", relicName.empty() ? "" : Localize(relicName));
}

bool ShowEffectItem::IsOutgoing() const {
    using enum ShowEffectType;
    return m_showEffectType == CardDec || m_showEffectType == CardLevelUp || m_showEffectType == RelicDec;
}

void ShowEffectItem::PlayAnim(float waitTime) {
    // InitItem clears the flag, so an item that is used again can play again.
    if (std::exchange(b_isPlayed, true)) return;
    GetGameObject()->SetActive(true);
    StartRoutine(IsOutgoing() ? PlayOutgoing(waitTime) : PlayGain(waitTime));
}

// --- Gains

Routine ShowEffectItem::PlayGain(float waitTime) {
    co_await ShowUp(waitTime);
    // An item of type None only shows up; this script doesn't remove it.
    if (m_showEffectType == ShowEffectType::None) co_return;
    SetActive("EFX_UI_GetTrail", true);
    // Only what waits in the middle pops up and is held, and a window that answers with a zero
    // position leads here too. From (200, -50) the item would fly off at once.
    if (centerPos.x == 0 && centerPos.y == 0) co_await PopAndHold();
    co_await FlyToTarget();
    // The card goes on landing, while the item stays to carry the effect.
    ClearCard();
    CreatAimEFX();
}

// In the middle of the screen, or where an open window shows the card or relic.
Routine ShowEffectItem::ShowUp(float waitTime) {
    const bool isCard = m_showEffectType == ShowEffectType::CardAdd;
    std::optional<FlightStart> start;
    if (isCard)
        start = FindFlightStart([this](FlightSource& window) {
            return window.GetCardFlightStart(cardUIItem->gameCardInfo->key);
        });
    else if (m_showEffectType == ShowEffectType::RelicAdd)
        start = FindFlightStart([this](FlightSource& window) { return window.GetRelicFlightStart(icon); });

    const Ref<GameObject> object = GetGameObject();
    // A card for which no window answers keeps its scale of 0 here and grows in PopAndHold.
    if (start) {
        centerPos = start->position;
        // This comes on top of `waitTime`: with a delay of 0.5 and a wait of 0.2, the picture is
        // hidden for 0.5 seconds and moves on after 0.7.
        if (start->delay > 0) co_await WaitSeconds(start->delay);
        object->SetLocalScale(Vector3(start->scale));
    } else if (!cardUIItem) {
        AnimSystem::Scale(object, std::nullopt, Vector3(1), {.time = c_appearTime});
    }
    object->SetLocalPosition(centerPos);
    co_await WaitSeconds(waitTime);
}

Routine ShowEffectItem::PopAndHold() {
    // The scaling begun in ShowUp must not work against the pop.
    AnimSystem::StopAnim(GetGameObject());
    AnimSystem::Scale(GetGameObject(), std::nullopt, Vector3(c_popScale), {.time = c_popTime});
    // Icons are not held, so their flight begins while they still grow.
    if (m_showEffectType == ShowEffectType::Normal) co_return;
    const float hold = m_showEffectType == ShowEffectType::RelicAdd ? c_relicHold : c_cardHold;
    // IsHeld has to be true by the time the window lines up the held items.
    isHeld = true;
    showEffectWindow->LineUpHeldItems();
    co_await WaitSeconds(hold);
    isHeld = false;
    // MakeRoom may have moved the item aside, and the flight must start from where it now is.
    centerPos = GetGameObject()->GetLocalPosition();
}

float ShowEffectItem::GetHeldWidth() const {
    return cardUIItem ? c_heldCardWidth : c_heldRelicWidth;
}

void ShowEffectItem::MakeRoom(float x) {
    // `x` counts from the middle, not from the present place, so repeated calls don't add up.
    AnimSystem::Move(GetGameObject(), std::nullopt, c_center + Vector3(x, 0, 0), {.time = c_popTime});
}

Routine ShowEffectItem::FlyToTarget() {
    InitRelicInfo("");
    // Icons keep their size, while cards and relics shrink. The shrinking ends just before the
    // flight, so it can't overwrite the scale of 1 that is set on landing.
    if (m_showEffectType != ShowEffectType::Normal)
        AnimSystem::Scale(GetGameObject(), std::nullopt, Vector3(c_landedScale),
                          {.time = c_flightTime - 0.01f});
    needRotate = true;
    const auto count = float(allNum);
    // The path bends more with the count: 5 icons give radii of 50 and 10, a card with its 12
    // gives 120 and 24.
    const std::vector<float> radii{10 * count, 2 * count};
    const Ptr<AnimData> flight =
        AnimSystem::BezierMove(GetGameObject(), centerPos, animToPos, radii,
                               {.time = c_flightTime, .bezierMoveType = PathType::Bezier3});
    co_await AnimSystem::WaitEnd(flight);
    needRotate = false;
    GetGameObject()->SetLocalEulerAngles(Vector3(0));
}

void ShowEffectItem::EachFrame() {
    const Ref<GameObject> object = GetGameObject();
    const Vector3 step = object->GetLocalPosition() - lastPos;
    // Updated even when the item doesn't turn, so that the first step of a flight covers one frame
    // and not the whole way since the last one.
    lastPos = object->GetLocalPosition();
    // With a frame time of 0.02 s, the new direction is 98% of the old one plus 2% of the step.
    // The picture thus turns gradually, and faster movement turns it more.
    if (needRotate)
        object->SetUp(glm::mix(object->GetUp(), Vector3(step.x, step.y, 0), GameTime::GetDeltaTime()));
}

// --- Losses and upgrades

Routine ShowEffectItem::PlayOutgoing(float waitTime) {
    const Ref<GameObject> object = GetGameObject();
    // The way is the reverse of a gain: it starts at the target in the bar and slides to
    // `centerPos`.
    object->SetLocalPosition(animToPos);
    AnimSystem::Scale(object, std::nullopt, Vector3(1), {.time = c_appearTime});
    SlideToCenter();
    AnimSystem::Rotate(object, Vector3(0, 0, -20), Vector3(0), {.time = 0.5f});
    co_await WaitSeconds(waitTime);
    SetActive("EFX_UI_GetTrail", true);
    if (m_showEffectType == ShowEffectType::CardDec)
        co_await Burn();
    else if (m_showEffectType == ShowEffectType::CardLevelUp)
        Glow();
    else
        Drop();
}

void ShowEffectItem::SlideToCenter() {
    // Only the previous slide is stopped, so the scaling and turning of the same object go on.
    AnimSystem::StopAnim(slide);
    slide = AnimSystem::Move(GetGameObject(), std::nullopt, centerPos, {.time = 0.3f});
}

void ShowEffectItem::SetPlaceInRow(float x) {
    // Gains are moved through MakeRoom instead. An unchanged place starts no new slide.
    if (!IsOutgoing() || centerPos.x == x) return;
    centerPos.x = x;
    // Before PlayAnim it is enough to store the place, as PlayOutgoing slides there.
    if (b_isPlayed) SlideToCenter();
}

Routine ShowEffectItem::Burn() {
    constexpr float readingTime = 1;
    // Replaces the effect that was passed to InitItem, as Glow does too.
    aimEFX = "EFX_UI_Exoend";
    co_await WaitSeconds(readingTime);
    CreatAimEFX();
    // Only the card shrinks, because the effect hangs below the item and would shrink with it. It
    // is gone after 0.3 + 0.45 = 0.75 s, before ClearItem comes at 1 s.
    AnimSystem::Scale(cardUIItem->GetGameObject(), Vector3(1), Vector3(0),
                      {.time = 0.45f, .delayTime = 0.3f, .interp = InterpType::InQuad});
}

void ShowEffectItem::Glow() {
    aimEFX = GetGlowName(cardUIItem->gameCardInfo->GetData()->m_qualityType);
    CreatAimEFX();
    go_aimEFX->SetLocalEulerAngles(Vector3(0));  // it straightens with the card
}

void ShowEffectItem::Drop() {
    // The icon has faded after 0.7 s, within the second that the effect lasts. InitItem sets the
    // alpha back to 1.
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Image"), 1, 0, {.time = 0.2f, .delayTime = 0.5f}));
    AudioPlayManager::PlaySFX2D("SFX_Game_DropRelic");
    CreatAimEFX();
}

// --- The end

void ShowEffectItem::CreatAimEFX() {
    if (aimEFX.empty()) return ClearItem();
    Timer::DelayCallBack(this, c_effectTime, {this, &ShowEffectItem::ClearItem});
    // A card or relic lands at a scale of 0.2, which the effect would take over as its child.
    GetGameObject()->SetLocalScale(Vector3(1));
    go_aimEFX = GameObjectManager::CreateGameObjectByPool(aimEFX, GetGameObject());
    go_aimEFX->SetLocalPosition(Vector3(0));
    go_aimEFX->SetLocalScale(Vector3(1));
    go_aimEFX->SetEulerAngles(Vector3(0));
}

void ShowEffectItem::ClearItem() {
    ClearCard();
    // The member is emptied first, so a second call can't return the same effect to the pool
    // again.
    if (go_aimEFX) GameObjectManager::DestroyGameObjectByPool(std::exchange(go_aimEFX, nullptr));
    showEffectWindow->DestroyItem(this);
}

void ShowEffectItem::ClearCard() {
    // For a gain, the card is already gone when ClearItem calls this.
    if (!cardUIItem) return;
    showEffectWindow->RemoveCardShowItem(this);
    // An animation that still runs would overwrite the scale set below.
    AnimSystem::StopAnim(cardUIItem->GetGameObject());
    // Other windows take it from the pool next.
    cardUIItem->GetGameObject()->SetLocalScale(Vector3(1));
    GetGameObject()->SetLocalScale(Vector3(1));
    GetGameObject()->SetLocalEulerAngles(Vector3(0));
    DestroyItem(std::exchange(cardUIItem, nullptr));
}
