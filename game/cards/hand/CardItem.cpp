/*
 * Runs a pooled card from its setup to its return. SetUp clears what the last use left behind, and
 * OnCreate must have run before it, since it needs the collider and the parts of the face. From
 * then on cardStatus decides what EachFrame does: other code sets aimPos, aimScale and aimAngle,
 * and the card eases towards them a little each frame. After the motion, the tips, glow, shade,
 * cost colour and text widths are brought up to date. OnRecycle undoes the registrations and gives
 * back what the card borrowed.
 */
#include "game/cards/hand/CardItem.h"

#include <algorithm>

#include "engine/input/Collider.h"
#include "engine/render/Renderer.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/util/input/InputManager.h"
#include "framework/util/random/EffectRandom.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardMotion.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/fight/FightData.h"
#include "game/model/player/Player.h"

namespace {

constexpr float c_handSpeed = 5;
constexpr float c_packSpeed = 7;

// The same default that SetUp gives to `shade`, so a fresh playable card needs no new tint.
constexpr Color c_playableShade;
constexpr Color c_unplayableShade{0.68f, 0.66f, 0.72f, 1};

constexpr Vector2 c_tipsPlace{3.46f, 1.81f};
// A held card grows towards 1.7, so the tips wait until it has nearly got there. One that goes
// back starts at exactly 1.6 and doesn't pass.
constexpr float c_tipsFromScale = 1.6f;

// In a fight the touch area reaches below the card, down to the finger that holds it up.
constexpr Vector3 cardColliderOffsetFight{0, -1, 0};
// Centred at -1, it spans -4.705 to 2.705 in height, where the normal size spans 2.42 either way.
constexpr Vector3 cardColliderSizeFight{3.3f, 7.41f, 1};
constexpr Vector3 cardColliderOffsetNoraml{0, 0, 0};
constexpr Vector3 cardColliderSizeNoraml{3.3f, 4.84f, 1};

}  // namespace

void CardItem::OnCreate() {
    // One event of each kind serves the card for good; its fields are filled in just before it is
    // raised.
    putCardEvent = MakePtr<PutCardEvent>();
    clickCardEvent = MakePtr<ClickCardEvent>();
    pressCardEvent = MakePtr<PressCardEvent>();
    face.InitComponent();
    boxCollider2D = GetGameObject()->GetComponent<Collider>();
}

void CardItem::Init(const Ptr<FightCardInfo>& info) {
    if (const Ref<FightWindow> window = UIManager::GetUI<FightWindow>()) {
        // Asked anew for each card: the piles move with the size of the screen.
        const Ref<GameObject> root = CardContainer::GetInstance()->tr_rootFight;
        // Cards are moved by local positions, so the places of the piles are converted to the
        // space of the hand's root.
        c_cemeteryPos = root->WorldToLocal(window->GetCemeteryPos());
        c_deckPos = root->WorldToLocal(window->GetDeckPos());
    }
    SetUp(info, CardStatus::Hand, PriceType::None, true);
    // SetUp leaves the position alone. With the aim on the same spot, the card rests there until
    // it is given another.
    GetGameObject()->SetLocalPosition(cardStartPos);
    aimPos = cardStartPos;
}

// What every use of a pooled card starts with.
void CardItem::SetUp(const Ptr<FightCardInfo>& info, CardStatus status, PriceType price, bool isFaceUp) {
    // A tween left running would overwrite the values that are reset below.
    AnimSystem::StopAnim(GetGameObject());
    cardStatus = status;
    face.priceType = price;
    GetGameObject()->SetLocalEulerAngles({0, 0, 0});
    GetGameObject()->SetLocalScale({1, 1, 1});
    go_root->SetLocalPosition({0, 0, 0});
    aimAngle = l_angle = {0, 0, 0};
    aimScale = 1;
    // Has to precede ChangeCardShow, which applies this shade to the renderers.
    shade = {};
    isSendPressCardEvent = false;

    ChangeCardData(info);
    ChangeCardShow();
    FitTextsToStrip();
    costType = CostType::Normal;
    face.SetPhyNumColor(true, costType);
    face.ChangeBgLightRender(false);
    ChangeChooseShow(false);
    InitIsShow(isFaceUp);
    HideRoot(false);

    SetColliderSize(!IsInBrowser());
    // The mini-game enables the colliders itself, after its shuffle.
    ChangeCollider(CardContainer::GetInstance()->manyCardType != CardContainer::ManyCardType::MiniGame);
    // Removed first, so that a card set up again without being recycled still hears each click
    // once.
    InputManager::RemoveListener<ClickCardEvent>({this, &CardItem::ClickCardEventListener});
    InputManager::AddListener<ClickCardEvent>({this, &CardItem::ClickCardEventListener});
}

void CardItem::ReturnToPool() {
    // A card that already hangs under the pool's parent isn't returned a second time.
    if (GetGameObject()->GetParent() != GameObjectManager::GetPoolParent().Get())
        GameObjectManager::DestroyGameObjectByPool(GetGameObject());
}

void CardItem::OnRecycle() {
    Renew();  // cancels its timers
    InputManager::RemoveListener<ClickCardEvent>({this, &CardItem::ClickCardEventListener});
    AnimSystem::StopAnim(GetGameObject());
    AnimSystem::StopAnim(go_root);
    tips.ClearKeysItems();
    face.Release();
    GameObjectManager::DestroyGameObjectByPool(std::exchange(go_ShowEFX, nullptr));
    CardContainer::GetInstance()->ForgetCard(this);
}

bool CardItem::IsInBrowser() const {
    return cardStatus == CardStatus::Select || cardStatus == CardStatus::Shop ||
           cardStatus == CardStatus::OpenPackage || cardStatus == CardStatus::ManyCard;
}

// --- The card that it shows

void CardItem::ChangeCardData(const Ptr<FightCardInfo>& info) {
    cardInfo = info;
    cardID = info->id;
}

void CardItem::ChangeCardData(const Ptr<GameCardInfo>& info) {
    // Wrapped, so that the rest of the class deals with one type of card data.
    ChangeCardData(MakePtr<FightCardInfo>(info));
}

void CardItem::RefreshData(const Ptr<GameCardInfo>& info) {
    // Changes the data alone; the face keeps its old look until ChangeCardShow runs.
    ChangeCardData(info);
}

// Looks the card up again and redraws it. In a fight it is found by id, elsewhere by key, because
// copies may share an id there. If there is no match, the old data stays and is drawn again.
void CardItem::RefreshData(bool isFight) {
    if (isFight && FightWindow::fightData) {
        const auto& cards = FightWindow::fightData->allCard;
        const auto found =
            std::ranges::find_if(cards, [this](const auto& card) { return card->id == cardID; });
        if (found != cards.end()) ChangeCardData(*found);
    } else if (!isFight) {
        const auto& cards = Player::GetUserData()->cards;
        const auto found =
            std::ranges::find_if(cards, [this](const auto& card) { return card->key == cardInfo->key; });
        if (found != cards.end()) ChangeCardData(chooseCardInfo = *found);
    }
    // A card that is being played keeps the look it was played with.
    if (cardStatus != CardStatus::Used) ChangeCardShow();
}

// --- Switches

void CardItem::HideRoot(bool hide) {
    go_root->SetActive(!hide);
}

void CardItem::InitIsShow(bool isFaceUp) {
    isShow = isFaceUp;
    // The half turn about the upright axis shows the back.
    go_root->SetLocalEulerAngles({0, isFaceUp ? 0 : 180, 0});
    HideBack(isFaceUp);
}

void CardItem::HideBack(bool hasGlow) {
    // The back stays active for either argument, which only switches the glow.
    go_back->SetActive(true);
    face.ShowGlow(hasGlow);
}

void CardItem::ChangeCollider(bool isOn) {
    boxCollider2D->SetEnabled(isOn);
}

// KeepTouchAreaOnSlot replaces this area while a card is held up, and BackToHand calls here to
// restore it.
void CardItem::SetColliderSize(bool isFight) {
    boxCollider2D->SetOffset(isFight ? cardColliderOffsetFight : cardColliderOffsetNoraml);
    boxCollider2D->SetSize(isFight ? cardColliderSizeFight : cardColliderSizeNoraml);
}

void CardItem::ChangeChooseShow(bool isChosen) {
    go_choose->SetActive(isChosen);
}

// --- What it shows

void CardItem::ChangeCardShow() {
    if (!cardInfo) return;
    face.ChangeCardShow(*cardInfo);
    SetShade(shade);  // the badges are new
    tips.ClearKeysItems();
}

void CardItem::SetShade(const Color& tint) {
    shade = tint;
    // Walks all renderers below the root, so the update for each frame calls this only when the
    // tint changes.
    for (const Ref<Renderer>& part : go_root->GetComponentsBelow<Renderer>(true))
        part->SetShade(tint, 0);
}

// In a crowded hand the next card covers the right of this one.
void CardItem::FitTextsToStrip() {
    const int count = CardContainer::GetInstance()->GetAllHandCardNum();
    // Slots count from 1, so in a hand of five the card with index 5 is the uncovered one. A
    // dragged card counts as uncovered too and gets its full text width back.
    const bool isCovered =
        (cardStatus == CardStatus::Hand || cardStatus == CardStatus::Trigger) && index < count;
    face.FitTexts(isCovered ? CardContainer::GetNowWidthBase(count) / CardContainer::c_cardWidth : 1);
}

void CardItem::UpdatePhycalNum() {
    if (!isShow) return;
    if (IsInBrowser()) return face.ShowGlow(false);  // nothing can be played there

    ShowManager& show = ShowManager::GetInsatnece();
    const Ref<FightWindow> window = show.GetFightWindow();
    const bool isOwnTurn = window && window->IsOwnTurn() && !show.isFightEnd;
    const bool isPlayable = IsCanUseInData(false) == NoPutType::None;
    // A card being drawn glows whether or not it can be played.
    face.ShowGlow((isPlayable && isOwnTurn) || cardStatus == CardStatus::DrawAnim);

    const bool isInHand = cardStatus == CardStatus::Hand || cardStatus == CardStatus::Drag;
    if (isInHand) {
        // Overlapping cards hide most of each other's glow, so the rest are dimmed as well.
        const bool isBright = isPlayable || cardStatus == CardStatus::Drag;
        const Color& wanted = isBright ? c_playableShade : c_unplayableShade;
        if (shade != wanted) SetShade(wanted);
    }

    const int change = cardInfo->costChange;
    // A change of +1 gives Add, shown in red, and -1 gives Decrease, shown in green.
    costType = change == 0 ? CostType::Normal : change > 0 ? CostType::Add : CostType::Decrease;
    // Only the field changes here: a card that has left the hand keeps the colour its cost had. In
    // the hand, the colour waits for the player's own turn.
    if (!isInHand && cardStatus != CardStatus::Creat)
        costType = CostType::Not;
    else if (isOwnTurn && !show.willFightEnd && face.lastCostType != costType)
        face.SetPhyNumColor(true, costType);
}

// --- The keyword tips

const Ptr<DataTable>& CardItem::GetCardKeyData() {
    // Loaded on the first call and then shared by all cards.
    static const Ptr<DataTable> cardKeyData = DataManager::GetData("CardKey");
    return cardKeyData;
}

bool CardItem::ContainsString(const std::vector<std::string>& list, const std::string& text) {
    return std::ranges::find(list, text) != list.end();
}

void CardItem::UpdateCardKeys() {
    const bool isHeldUp =
        cardStatus == CardStatus::Drag && GetGameObject()->GetLocalScale().x > c_tipsFromScale && InputTrue();
    if (!isHeldUp) return tips.HideCardCardKey();
    // The tips go to the side with more room. With five cards the test is 2 * index < 7, so cards
    // 1 to 3 have them on the right, 4 and 5 on the left.
    const bool isInLeftHalf = 2 * index < CardContainer::GetInstance()->GetAllHandCardNum() + 2;
    go_Keys->SetLocalPosition({isInLeftHalf ? c_tipsPlace.x : -c_tipsPlace.x, c_tipsPlace.y, 0});
    tips.ShowCardKey(go_Keys, *cardInfo);
}

// --- Motion

void CardItem::EachFrame() {
    if (!cardInfo) return;
    // UpdateDrag may send the card back to the hand, so the updates after the switch read the
    // status anew.
    switch (cardStatus) {
        case CardStatus::Hand:
            UpdateInHand();
            break;
        case CardStatus::Drag:
            UpdateDrag();
            break;
        case CardStatus::Used:
        case CardStatus::DisCard:
            MoveToAim(c_handSpeed);
            ScaleToAim(c_handSpeed);
            UpdateEugle();
            break;
        case CardStatus::Creat:
            MoveToAim(c_handSpeed);
            ScaleToAim(c_handSpeed);
            UpdateCreat();
            break;
        case CardStatus::ToCemetery:
            ScaleToAim(c_handSpeed);
            break;
        case CardStatus::OpenPackage:
            MoveToAim(c_packSpeed);
            break;
        case CardStatus::Show:
            MoveToAim(c_handSpeed);
            UpdateShow();
            break;
        default:  // it stands still, or a tween moves it
            break;
    }
    // Comes after the motion, because it depends on the scale reached in this frame.
    UpdateCardKeys();
    UpdatePhycalNum();
    FitTextsToStrip();
}

void CardItem::UpdateInHand() {
    MoveToAim(c_handSpeed);
    ScaleToAim(c_handSpeed);
    GameObject* object = GetGameObject();
    // slerp expects unit quaternions, hence the normalizing.
    object->SetRotation(
        glm::slerp(glm::normalize(object->GetRotation()), FromEuler(aimAngle), EaseStep(c_handSpeed)));
    face.ChangeBgLightRender(false);
}

void CardItem::MoveToAim(float speed) {
    // Covers a share of the remaining way, so the card slows as it arrives: at a share of 0.1, a
    // distance of 10 shrinks to 9, then 8.1.
    GetGameObject()->SetLocalPosition(glm::mix(GetGameObject()->GetLocalPosition(), aimPos, EaseStep(speed)));
}

void CardItem::ScaleToAim(float speed) {
    GetGameObject()->SetLocalScale(
        glm::mix(GetGameObject()->GetLocalScale(), Vector3(aimScale), EaseStep(speed)));
}

void CardItem::ResetAimPos_Swim() {
    constexpr float interval = 4, radius = 0.4f, speed = 0.12f;
    if (HasRunOut(swimTimer)) {
        swimTimer = interval;
        swimOffset = EffectRandom::InsideUnitSphere() * radius;
    }
    // Drifts the root inside the card's object, so it adds to the motion towards aimPos instead of
    // fighting it. SetUp centres the root again.
    go_root->SetLocalPosition(glm::mix(go_root->GetLocalPosition(), swimOffset, EaseStep(speed)));
}

void CardItem::LimitPosY() {
    constexpr float lowest = -3;
    const Vector3 position = GetGameObject()->GetPosition();
    // Works on the world position, unlike the other moves: a card at -5 is lifted to -3.
    GetGameObject()->SetPosition({position.x, std::max(position.y, lowest), position.z});
}

void CardItem::SetCardPosZToHand() {
    constexpr float depthPerSlot = -0.65f;
    // Later slots lie nearer the viewer and cover earlier ones. Slot 10 gets -6.5, still behind
    // the -7 of a held card.
    SetDepth(depthPerSlot * float(index));
}

void CardItem::SetDepth(float z) {
    const Vector3 position = GetGameObject()->GetLocalPosition();
    // Leaves x and y to the easing, but MoveToAim goes on pulling z towards aimPos.z, so a lasting
    // depth must be set there too.
    GetGameObject()->SetLocalPosition({position.x, position.y, z});
}
