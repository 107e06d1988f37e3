// The show's queue: events are filed by group as they arrive, and each frame plays what is due.

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/language/LanguageManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/ShowWaits.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"

namespace {

constexpr int c_highestGroup = 1'000'000'000;
constexpr int c_longestGroupJump = 10'000;

// Closing a group far ahead would put all later groups into the past, and the show would stand still.
bool IsWildGroup(int group, int highestClosed) {
    if (group < 0 || group > c_highestGroup) return true;
    return highestClosed >= 0 && group - highestClosed > c_longestGroupJump;
}

// A card can be played while the show still has to discard it and draw it again. That draw would bring it
// back into the hand for good.
void DropDraws(auto& queue, int cardID) {
    for (auto& [number, group] : queue)
        std::erase_if(group, [cardID](const Ptr<FightAnimEvent>& e) {
            const auto card = CastPtr<CardAnimEvent>(e);
            return card && card->cardEventType == CardEventType::Draw && card->cardID == cardID;
        });
}

}  // namespace

void ShowManager::InitAnimGroupIndex() {
    isFightEnd = isDeathShown = false;
    turnIndex = maxAnimIndex = nowAnimIndex = -1;
    lastAnimIndex = -2;
    animGroupTimer = animEventTimer = 0;
    ClearComboNum(true);
    ClearAnimQueue();
}

void ShowManager::ClearAnimQueue() {
    mainAnimQueue.clear();
}

bool ShowManager::IsIdle() const {
    return mainAnimQueue.empty() || mainAnimQueue.begin()->first > maxAnimIndex;
}

// --- Filing

void ShowManager::UpdateNowAnimGroup(const Ptr<FightAnimEvent>& e) {
    if (!IsWildGroup(e->animGroup, maxAnimIndex)) maxAnimIndex = std::max(maxAnimIndex, e->animGroup);
    AddAnimQueue(e);
}

void ShowManager::AddAnimQueue(const Ptr<FightAnimEvent>& e) {
    if (IsWildGroup(e->animGroup, maxAnimIndex)) {
        Logger::Error(Concat("A fight event has the impossible group ", e->animGroup));
        return;
    }
    if (const auto card = CastPtr<CardAnimEvent>(e)) PlayOnArrival(*card);
    // Action points marked "jump" skip the queue.
    const auto number = CastPtr<NumberChangeAnimEvent>(e);
    if (number && number->numberChangeType == NumberChangeType::ActionPoint && e->jump)
        return PlayAnimEvent(e);
    // The next card must aim at a living enemy, also while this death waits to be shown.
    const auto character = CastPtr<CharacterAnimEvent>(e);
    if (character && character->characterAnimType == CharacterAnimType::Die &&
        character->target == GetNowEnemy()) {
        ChangeNowEnemy(nullptr);
        SetNowEnemy();
    }
    if (e->animGroup >= nowAnimIndex) mainAnimQueue[e->animGroup].push_back(e);
}

// The hand answers the player at once, however much is still queued.
void ShowManager::PlayOnArrival(const CardAnimEvent& e) {
    switch (e.cardEventType) {
        case CardEventType::Put:
            DropDraws(mainAnimQueue, e.cardID);
            return CardContainer::GetInstance()->UseCard(e.card, e.existCard);
        case CardEventType::PutFail:
            return CardContainer::GetInstance()->UsedFail(e.card);
        case CardEventType::Neutralize:
            DropDraws(mainAnimQueue, e.cardID);
            return CardContainer::GetInstance()->NeutralizeCard(e.card, e.effectID);
        case CardEventType::Refresh:
            if (!isFightEnd) PlayCardEvent(e);
            return;
        default:
            return;
    }
}

// --- Playing

void ShowManager::EachFrame() {
    if (!Player::GetGameData() || !Player::GetGameData()->fightData) return;
    if (isFightEnd) return ClearAnimQueue();
    try {
        SetNowEnemy();
        PlayAnimQueue();
    } catch (const std::exception& error) {
        LeaveAfterError(error.what());
    }
}

void ShowManager::PlayAnimQueue() {
    while (!IsIdle()) {
        const int number = mainAnimQueue.begin()->first;
        if (number != lastAnimIndex)
            animGroupTimer = ShowWaits{comboNum, turnIndex}.GroupTime(mainAnimQueue.begin()->second);
        lastAnimIndex = number;
        if (!PlayAnimGroup(number)) return;
        mainAnimQueue.erase(number);
        nowAnimIndex = number + 1;
    }
}

// Plays the events that are due. True when the group is finished.
bool ShowManager::PlayAnimGroup(int number) {
    if (animEventTimer >= 0) animEventTimer -= GameTime::GetDeltaTime();
    // The group is looked up again after each event, which may have changed the queue.
    while (animEventTimer <= 0 && !mainAnimQueue[number].empty()) {
        Group& group = mainAnimQueue[number];
        const Ptr<FightAnimEvent> e = group.front();
        group.erase(group.begin());
        PlayAnimEvent(e);
        animEventTimer = ShowWaits{comboNum, turnIndex}.ChokeTime(*e, comboNum, mainAnimQueue[number]);
    }
    if (animGroupTimer >= 0) animGroupTimer -= GameTime::GetDeltaTime();
    return animGroupTimer <= 0 && animEventTimer < 0;
}

void ShowManager::LeaveAfterError(const std::string& error) {
    SendBugError2Server::SendMsg("AnimQueueError");
    Logger::Error("动画队列出错" + error);
    ClearAnimQueue();
    isFightEnd = true;  // what arrives during the fade must not open a second dialog
    NetErrorCodeWindow::OpenWindow(LanguageManager::GetContentByKey("UI/Public/Error"), error,
                                   {LanguageManager::GetContentByKey("UI/Public/Ok")});
    ApplicationStatusManager::EnterStatus<MainStatus>();
}
