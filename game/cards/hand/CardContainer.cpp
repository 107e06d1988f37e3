/*
 * Turns the fight's reports about cards into animated items on the stage. Cards that are drawn,
 * created, shown or levelled up first enter a queue; EachFrame takes due cards from these, fetches
 * a pooled CardItem for each new arrival and starts its animation. A card can be played, discarded
 * or consumed before its turn in a queue has come, so those methods search the queues as well as
 * the hand. AddToHandCardList and RemoveHandItem change the hand's list and its count together.
 * Relese hands the items back before it empties the lists, and Init starts a fight with empty
 * queues.
 */
#include "game/cards/hand/CardContainer.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/util/input/InputManager.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/CardMotion.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/cards/hand/PooledCards.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/cards/PriceText.h"
#include "game/model/fight/FightData.h"
#include "game/model/rows/CardRows.h"

namespace {

// Seconds between two cards of a queue
constexpr float c_drawCardTimer = 0.1f;
constexpr float c_creatCardTimer = 0.1f;
constexpr float c_showCardTimer = 0.1f;
constexpr float c_levelUpCardTimer = 0.5f;  // level-ups wait until no card has arrived for this long
// Seconds from the start of a draw to FinishDraw. This is longer than c_drawCardTimer, so draws
// overlap: the second card sets off after about 0.1 s, while the first lands at 0.75 s.
constexpr float c_drawCardAnimMule = 0.75f;

// Where cards that never reached the hand wait for their discard or their burn
constexpr float c_waitingDiscardSpacing = 2.8f;
constexpr float c_waitingDiscardDelay = 0.1f;
constexpr Vector3 c_waitingBurnPlace{-0.3f, 6, -7.53f};

// The next card of the queue when its turn has come, else null.
Ptr<FightCardInfo> TakeDue(std::deque<Ptr<FightCardInfo>>& queue, float& timer, float interval) {
    // HasRunOut comes first in the test, so it is called in every frame, even while the queue is
    // empty.
    if (!HasRunOut(timer) || queue.empty()) return nullptr;
    timer = interval;
    Ptr<FightCardInfo> card = queue.front();
    queue.pop_front();
    return card;
}

// Matches queue entries by id. The entries must not be null, which is why DrawCard and CreatCard
// drop null cards before they queue them.
auto HasId(int id) {
    return [id](const Ptr<FightCardInfo>& card) { return card->id == id; };
}

Ref<CardItem> FindCard(const std::vector<Ref<CardItem>>& cards, int id) {
    const auto found = std::ranges::find(cards, id, [](const Ref<CardItem>& card) { return card->cardID; });
    return found == cards.end() ? nullptr : *found;
}

}  // namespace

void CardContainer::Create() {
    if (!Scene::Find("CardContainer")) GameObjectManager::CreateGameObjectByPool("CardContainer");
}

// Looks the stage up once and caches it. The listener for PutCardEvent is added in the same step,
// so later calls return early and do not register it again.
Ref<CardContainer> CardContainer::GetInstance() {
    if (cardContainer) return cardContainer;
    const Ref<GameObject> object = Scene::Find("CardContainer");
    if (!object) {
        Logger::Error("=======CardContainer Miss=====");
        return nullptr;
    }
    cardContainer = object->GetComponent<CardContainer>();
    InputManager::AddListener<PutCardEvent>({cardContainer.Get(), &CardContainer::PutCardEventListener});
    return cardContainer;
}

std::string CardContainer::GetPriceText(PriceType type) {
    // The leading :: picks the free function; without it this method would call itself without
    // end.
    return ::GetPriceText(type);
}

void CardContainer::WhenCreated() {
    tr_rootFight = GetGameObject()->FindChild("root_fight");
    // Height and scale are read while the root still stands as the template placed it, so this has
    // to come before ReSetRoot. Only x is kept of the scale, so one number stands for all axes.
    rootRestHeight = tr_rootFight->GetLocalPosition().y;
    rootRestScale = tr_rootFight->GetLocalScale().x;
    ReSetRoot();
    go_rootSelect = GetGameObject()->FindChild("root_select");
    go_rootShop = GetGameObject()->FindChild("root_shop");
    browser.FindParts(*this, cardButton_Filters);
    FitCamera();
    Screen::OnResized += {this, &CardContainer::FitCamera};
}

void CardContainer::EachFrame() {
    ShowManager& show = ShowManager::GetInsatnece();
    // Without a running fight and its window the queues stand still and keep their cards.
    // PlayDrawCardAnim relies on this test, as it asks the window for the deck's position without
    // checking it.
    if (show.isFightEnd || !show.GetFightWindow()) return;

    if (const auto card = TakeDue(waitDrawCardInfos, drawCardTimer, c_drawCardTimer)) PlayDrawCardAnim(card);
    if (const auto card = TakeDue(waitCreatCardInfos, creatCardTimer, c_creatCardTimer))
        PlayCreatCardAnim(card);
    if (!waitDrawCardInfos.empty() || !waitCreatCardInfos.empty())
        levelUpCardTimer = c_levelUpCardTimer;
    else if (HasRunOut(levelUpCardTimer))
        PlayLevelUp();
    if (const auto card = TakeDue(waitShowCardInfos, showCardTimer, c_showCardTimer)) PlayShowCardAnim(card);
    if (HasRunOut(nowClickCardBackTimer)) SetNowClickCardIndex(-1);
    MoveRoot();
}

// --- Around a fight

void CardContainer::Init() {
    canPutCard = true;
    canDrawCard = true;
    ClearQueues();
    levelUpCardTimer = c_levelUpCardTimer;
    ShowHandRoot(true);
}

void CardContainer::Relese() {
    // Items go back to the pool while the lists still name them; the next step empties those
    // lists, and after that the items could no longer be reached through them.
    Guard("CardContainer  Relese 1===", [this] {
        ReturnCards(cardHandItems);
        ReturnCards(cardCreatItems);
        ReturnCards(willUsedCardItem);
    });
    Guard("CardContainer  Relese 2===", [this] {
        cardHandItems.clear();
        cardCreatItems.clear();
        allHandCardNum = usedCardNum = 0;
        ClearQueues();
    });
    Guard("CardContainer  Relese 3===", [this] { ClearOtherCard(); });
}

void CardContainer::ClearQueues() {
    waitDrawCardInfos.clear();
    waitCreatCardInfos.clear();
    waitLevelUpCardInfos.clear();
    waitShowCardInfos.clear();
    willUsedCardItem.clear();
    showCreatItems.clear();
    // The counts are zeroed directly, without SetAllShowCardNum, because the lists they belong to
    // are emptied here too.
    allShowCardNum = waitDrawToDisCardIndex = waitDrawToConsumeIndex = 0;
}

void CardContainer::ClearOtherCard() {
    // Sweeps up whatever CardItem is still below the root, on a list or not. Cards waiting for a
    // late discard or burn are on none, and shown cards are on a list that Relese does not return.
    CardItems inFlight = tr_rootFight->GetComponentsBelow<CardItem>(true);
    ReturnCards(inFlight);
}

void CardContainer::ShowHandRoot(bool isShown) {
    tr_rootFight->SetActive(isShown);
}

void CardContainer::StopDrawCard(bool stop) {
    // Only one earlier value is remembered, so calls do not nest. Starting from true,
    // StopDrawCard(true) followed by ReSetDrawCard gives true again; after two StopDrawCard(true)
    // calls in a row the remembered value is false, and ReSetDrawCard leaves the cards off.
    l_canDrawCard = canDrawCard;
    canDrawCard = !stop;
}

// --- The pool

Ref<CardItem> CardContainer::TakeFightCard(const Ptr<FightCardInfo>& card) {
    const Ref<CardItem> item = TakeCard(tr_rootFight);
    try {
        item->Init(card);
    } catch (...) {
        item->ReturnToPool();  // or a blank card would stay on the table
        throw;
    }
    return item;
}

// Covers only lists without a counter of their own. Cards leave the hand and the shown row through
// RemoveHandItem and RemoveShowCardList, which adjust the counts as well.
void CardContainer::ForgetCard(const Ref<CardItem>& card) {
    std::erase(willUsedCardItem, card);
    std::erase(cardCreatItems, card);
    if (dragingCardItem == card) dragingCardItem = nullptr;
}

// --- Cards that arrive

void CardContainer::DrawCard(const Ptr<FightCardInfo>& card) {
    if (card) waitDrawCardInfos.push_back(card);
}

void CardContainer::PlayDrawCardAnim(const Ptr<FightCardInfo>& card) {
    const Ref<CardItem> item = TakeFightCard(card);
    item->EnterDrawStatus(ShowManager::GetInsatnece().GetFightWindow()->GetDeckPos());
    // The card counts as part of the hand from the start of its flight, so it can be found, played
    // or discarded before FinishDraw.
    AddToHandCardList(item);
    AudioPlayManager::PlaySFX2D("DrawCard");
    Timer::DelayCallBack(item, c_drawCardAnimMule, [this, item] {
        item->FinishDraw();
        FinishAnim();
        ShowManager::GetInsatnece().ChangeCardGroup();
    });
}

void CardContainer::CreatCard(const Ptr<FightCardInfo>& card, CreateCardPosition position) {
    if (!card) return;
    // The position travels on the card's own data, so the queue needs to hold nothing but the
    // card.
    card->creatPosition = position;
    waitCreatCardInfos.push_back(card);
}

void CardContainer::PlayCreatCardAnim(const Ptr<FightCardInfo>& card) {
    const Ref<CardItem> item = TakeFightCard(card);
    cardCreatItems.push_back(item);
    item->EnterCreatStatus();
    ResetCreatCard();
    AudioPlayManager::PlaySFX2D("CreatCard");
}

void CardContainer::RemoveCreatCardList(const Ref<CardItem>& card) {
    std::erase(cardCreatItems, card);
    ResetCreatCard();
}

void CardContainer::ShowCard(const Ptr<FightCardInfo>& card) {
    if (card) waitShowCardInfos.push_back(card);
}

void CardContainer::PlayShowCardAnim(const Ptr<FightCardInfo>& card) {
    const Ref<CardItem> item = TakeFightCard(card);
    showCreatItems.push_back(item);
    item->EnterShowStatus();
    SetAllShowCardNum(allShowCardNum + 1);
    AudioPlayManager::PlaySFX2D("CreatCard");
}

void CardContainer::RemoveShowCardList(const Ref<CardItem>& card) {
    card->cardStatus = CardItem::CardStatus::Free;
    // The count drops only if the card was really on the list, so a second call for the same card
    // does no harm to it.
    if (std::erase(showCreatItems, card) > 0) SetAllShowCardNum(allShowCardNum - 1);
}

// --- Cards in the hand

Ref<CardItem> CardContainer::FindHandCard(int id) const {
    return FindCard(cardHandItems, id);
}

bool CardContainer::HaveTheCardInHand(int id) const {
    return bool(FindHandCard(id));
}

// Asks the fight's data, not the items on the stage; the two can differ while a card is still
// queued or animated. False when there is no fight data.
bool CardContainer::IsOnHandInFightData(int id) const {
    return FightWindow::fightData && std::ranges::any_of(FightWindow::fightData->hand, HasId(id));
}

void CardContainer::AddToHandCardList(const Ref<CardItem>& card) {
    cardHandItems.push_back(card);
    SetAllHandCardNum(allHandCardNum + 1);
}

// Only takes the item off the list and lowers the count; the animation and the return to the pool
// are up to others. An id that is not in the hand changes nothing, so a repeated call cannot lower
// the count twice.
void CardContainer::RemoveHandItem(int id, const std::string& /*tag*/, bool isDelay) {
    const Ref<CardItem> item = FindHandCard(id);
    if (!item || (isDelay && IsOnHandInFightData(id))) return;
    std::erase(cardHandItems, item);
    SetAllHandCardNum(allHandCardNum - 1);
}

void CardContainer::AllBackToHand() {
    // BackToHand must not add to or remove from cardHandItems, as that would invalidate this loop.
    for (const Ref<CardItem>& card : cardHandItems)
        if (card->cardStatus != CardItem::CardStatus::Hand) card->BackToHand();
}

void CardContainer::ChangeDragingCardItem(const Ref<CardItem>& card) {
    // The new card is stored before the old one is told to stop, so code run by StopDrag already
    // sees the new state. Passing the same card again stops nothing, and null just ends the
    // current drag.
    const Ref<CardItem> previous = std::exchange(dragingCardItem, card);
    if (previous && previous != card) previous->StopDrag();
}

void CardContainer::LevelUp(const Ptr<FightCardInfo>& card) {
    if (card) waitLevelUpCardInfos.push_back(card);
}

void CardContainer::PlayLevelUp() {
    for (const Ref<CardItem>& item : cardHandItems) {
        // Compares the card data itself, not the id as elsewhere. Each hand card takes at most one
        // entry per call, so a second level-up of the same card waits for the next call. Entries
        // that match no hand card stay queued until one does or ClearQueues drops them.
        const auto queued = std::ranges::find(waitLevelUpCardInfos, item->cardInfo);
        if (queued == waitLevelUpCardInfos.end()) continue;
        // Copied out first, because erase makes the iterator invalid.
        const Ptr<FightCardInfo> card = *queued;
        waitLevelUpCardInfos.erase(queued);
        Logger::Warning("升级===" + card->key);
        item->LevelUp(card);
    }
}

void CardContainer::TriggerCard(const Ptr<FightCardInfo>& card) {
    if (const Ref<CardItem> item = card ? FindHandCard(card->id) : nullptr) item->TriggerCard();
}

void CardContainer::RefreshData(const Ptr<FightCardInfo>& card) {
    if (const Ref<CardItem> item = card ? FindHandCard(card->id) : nullptr) item->RefreshData(true);
}

void CardContainer::FinishAnim() {
    ApplicationStatusManager::GetStatus<FightStatus>()->AnimFinish();
}

// --- Playing a card

void CardContainer::PutCardEventListener(const Ptr<PutCardEvent>& event) {
    ApplicationStatusManager::GetStatus<FightStatus>()->PutCard(event->cardID, event->targetID);
}

void CardContainer::UseCard(const Ptr<FightCardInfo>& card, bool isConsume) {
    if (!card) return;
    // Taken out of the draw queue even if the card is not in the hand, or a card already played
    // would still be drawn later.
    std::erase_if(waitDrawCardInfos, HasId(card->id));
    const Ref<CardItem> item = FindHandCard(card->id);
    if (!item) return;
    AudioPlayManager::PlaySFX2D("SFX_Card_Play");
    if (isConsume)
        item->Consume();
    else
        item->Putted();
    LeaveHandAsUsed(item);
}

void CardContainer::WillUseCard(const Ptr<FightCardInfo>& card) {
    UseCard(card, false);
}

void CardContainer::NeutralizeCard(const Ptr<FightCardInfo>& card, const std::string& effectID) {
    if (!card) return;
    std::erase_if(waitDrawCardInfos, HasId(card->id));
    const Ref<CardItem> item = FindHandCard(card->id);
    if (!item) return;
    item->NeutralizeCard(effectID);
    LeaveHandAsUsed(item);
}

void CardContainer::LeaveHandAsUsed(const Ref<CardItem>& card) {
    // Keeps the played item within reach after it leaves the hand, so that Relese can return it in
    // the middle of its animation. ForgetCard drops it from here.
    willUsedCardItem.push_back(card);
    RemoveHandItem(card->cardID, "used", false);
    ++usedCardNum;
}

void CardContainer::UsedFail(const Ptr<FightCardInfo>& card) {
    if (!card) return;
    if (card->GetData()->m_WaitSelectCard) {  // playing it stopped all input, and no choice will come
        StopDrawCard(false);
        if (const Ref<FightWindow> window = ShowManager::GetInsatnece().GetFightWindow())
            window->StopInput(false);
    }
    if (const Ref<CardItem> item = FindHandCard(card->id)) {
        item->BackToHand();
        item->RefreshData(true);  // changes passed it by while it waited
        ++usedCardNum;
    }
}

// --- Cards that are taken away, wherever they are on their way to the hand

void CardContainer::DisCard(const Ptr<FightCardInfo>& card) {
    if (!card) return;
    const auto queued = std::ranges::find_if(waitDrawCardInfos, HasId(card->id));
    if (const Ref<CardItem> held = FindHandCard(card->id)) {
        held->Discard();
        RemoveHandItem(card->id, "discarded", false);
    } else if (queued != waitDrawCardInfos.end()) {
        waitDrawCardInfos.erase(queued);
        PlayWaitDrawToDisCard(card);
    } else if (const Ref<CardItem> created = FindCard(cardCreatItems, card->id)) {
        created->Discard();
        RemoveCreatCardList(created);
    } else {
        std::erase_if(waitCreatCardInfos, HasId(card->id));
        ShowManager::GetInsatnece().ChangeDiscard();
    }
}

void CardContainer::PlayWaitDrawToDisCard(const Ptr<FightCardInfo>& card) {
    const Ref<CardItem> item = TakeFightCard(card);
    // The counter gives each waiting card its own place and moment. Three cards discarded at once
    // get places 0, 1 and 2: they stand 0, 2.8 and 5.6 to the side of cardStartPos and leave after
    // 0.1, 0.2 and 0.3 s. Each one lowers the counter as it leaves, which frees the row for later
    // cards.
    const auto place = float(waitDrawToDisCardIndex++);
    item->WaitAt(CardItem::cardStartPos + Vector3(place * c_waitingDiscardSpacing, 0, 0));
    Timer::DelayCallBack(item, (place + 1) * c_waitingDiscardDelay, [this, item] {
        --waitDrawToDisCardIndex;
        item->Discard();
    });
}

// Unlike DisCard this goes through every place in turn and does not stop at the first hit.
void CardContainer::ConsumeCard(const Ptr<FightCardInfo>& card) {
    if (!card) return;
    if (const Ref<CardItem> held = FindHandCard(card->id)) {
        held->Consume();
        RemoveHandItem(card->id, "consumed", false);
    }
    // erase_if returns how many entries it removed, and each of them gets a burn of its own.
    for (auto queued = std::erase_if(waitDrawCardInfos, HasId(card->id)); queued > 0; --queued)
        PlayWaitDrawToConsume(card);
    std::erase_if(waitCreatCardInfos, HasId(card->id));
    if (const Ref<CardItem> created = FindCard(cardCreatItems, card->id)) {
        created->Consume();
        RemoveCreatCardList(created);
    }
}

void CardContainer::PlayWaitDrawToConsume(const Ptr<FightCardInfo>& card) {
    const Ref<CardItem> item = TakeFightCard(card);
    item->WaitAt(c_waitingBurnPlace);
    // Counted up before use, so the first card waits 1 s, the second 2 s and so on. They all wait
    // at the same spot, and only the time keeps their burns apart.
    const auto seconds = float(++waitDrawToConsumeIndex);
    Timer::DelayCallBack(item, seconds, [this, item] {
        --waitDrawToConsumeIndex;
        item->Consume();
    });
}

// --- The browser

void CardContainer::UpdateCardItemShow(const Ptr<GameCardInfo>& card) {
    for (const Ref<CardItem>& item : allCardItems)
        if (item->cardInfo->key == card->key) item->RefreshData(card);
}

void CardContainer::UpdateAllCardItemShow() {
    for (const Ref<CardItem>& item : allCardItems)
        item->RefreshData(false);
}
