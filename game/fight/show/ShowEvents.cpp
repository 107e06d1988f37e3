// What each kind of event does when its turn in the queue has come.

#include "base/Logger.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/ShowWaits.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/fight/FightData.h"
#include "game/model/rows/CardRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"

// The effectType tag alone picks the class the event is cast to, so it must agree with the event's
// real class.
void ShowManager::PlayAnimEvent(const Ptr<FightAnimEvent>& e) {
    // FightEnd sets the flag while the end event is being played, so that event gets through and
    // those behind it are dropped.
    if (isFightEnd) return;
    switch (e->effectType) {
        case EffectType::Character:
            return PlayCharacterEvent(EventAs<CharacterAnimEvent>(*e));
        case EffectType::Pet:
            return PlayPetEvent(EventAs<PetAnimEvent>(*e));
        case EffectType::NumberChange:
            // The handler passes the event on to a status window, so it takes the shared pointer
            // and not a reference.
            return PlayNumberEvent(CastPtr<NumberChangeAnimEvent>(e));
        case EffectType::BuffChange:
            return PlayBuffEvent(EventAs<BuffAnimEvent>(*e));
        case EffectType::TrapChange:
            return PlayTrapEvent(CastPtr<TrapAnimEvent>(e));
        case EffectType::Card:
            return PlayCardEvent(EventAs<CardAnimEvent>(*e));
        case EffectType::Turn:
            return PlayTurnEvent(EventAs<TurnAnimEvent>(*e));
        case EffectType::Relic:
            return ChangeRelic(CastPtr<RelicAnimEvent>(e));
        case EffectType::Intention:
            return PlayIntentionEvent(CastPtr<IntentionAnimEvent>(e));
        case EffectType::Control:
            return ClearComboNum(true);
        case EffectType::SelectCard:
            // Both calls run even when OpenSelectCard opens no window, as happens for a max of 0.
            GetFightWindow()->StopInput(false);
            CardContainer::GetInstance()->StopDrawCard(false);
            return OpenSelectCard(CastPtr<SelectCardAnimEvent>(e));
        case EffectType::Attack:
            // Nothing to play: an attack is shown by a Character event of type Attack.
            return;
    }
}

void ShowManager::PlayCharacterEvent(const CharacterAnimEvent& e) {
    switch (e.characterAnimType) {
        case CharacterAnimType::Attack:
        case CharacterAnimType::Skill:
            return CharacterAttack(e);
        case CharacterAnimType::Create:
            fightScene->AddCharacter(e.character);
            // With a second monster on the stage the target needs its marker.
            if (monsterViewBase) ChangeNowEnemy(monsterViewBase);
            return;
        case CharacterAnimType::Escape:
            return fightScene->CharacterEscape(e.target);
        case CharacterAnimType::Hide:
            // Only a monster has a hidden state to show, and only hiding it calls MissNowEnemy.
            // SetNowEnemy runs in either case, also when the character is no monster.
            if (const auto monster = AsMonster(fightScene->GetCharacter(e.target))) {
                monster->ShowHidden(e.hide);
                if (e.hide) monster->MissNowEnemy();
            }
            return SetNowEnemy();
        case CharacterAnimType::Talk:
            // The speaker is in injurer and the text's key in effectID. If the speaker can't be
            // found on the stage, nothing is said.
            if (const auto speaker = fightScene->FindCharacter(e.injurer))
                speaker->PlayTalkAnim(LanguageManager::GetContent(c_modeTalk, e.effectID));
            return;
        case CharacterAnimType::Resurgence:
            // Cleared before the view is looked up, so the flag goes even when there is no view to
            // animate.
            isDeathShown = false;
            if (const auto view = fightScene->GetCharacter(e.target)) {
                Logger::Warning("characterViewBase" + view->GetGameObject()->GetName());
                view->PlayAnim("idle01", true);
                PlayEffect("Resurgence", "EFX_Resurrection_01", {0, 0, 0}, view);
                AudioPlayManager::PlaySFX2D("SFX_Game_Revive");
            }
            return;
        case CharacterAnimType::Die:
            return;  // the status window tells the stage when the life it shows has run out
    }
}

// The pile counters are read afresh from the fight's data, not worked out from the event. A case
// therefore just refreshes the counters it touches: Draw the deck, Discard the cemetery,
// CemeteryToDeck both.
void ShowManager::PlayCardEvent(const CardAnimEvent& e) {
    CardContainer& hand = *CardContainer::GetInstance();
    switch (e.cardEventType) {
        case CardEventType::Put:
            ClearComboNum(true);
            // A card that asks for a choice first gets a ShowEffect event afterwards.
            if (!CardRowOf(e.card, e.cardKey)->m_WaitSelectCard) {
                PutCardToPlayAnim(e.card, e.cardKey);
                CharacterPutCard(e);
            }
            return ChangeDiscard();
        case CardEventType::ShowEffect:
            // Passes null for the card, so the animation has to work from cardKey alone.
            PutCardToPlayAnim(nullptr, e.cardKey);
            return CharacterPutCard(e);
        case CardEventType::Trigger:
            Logger::Warning("Trigger" + e.effectID);
            CharacterPutCard(e);
            return hand.TriggerCard(e.card);
        case CardEventType::Draw:
            hand.DrawCard(e.card);
            return ChangeCardGroup();
        case CardEventType::Discard:
            hand.DisCard(e.card);
            return ChangeDiscard();
        case CardEventType::CemeteryToDeck:
            AudioPlayManager::PlaySFX2D("SFX_Card_Shuffle");
            ChangeCardGroup();
            return ChangeDiscard();
        case CardEventType::Create:
            hand.CreatCard(e.card, e.position);
            ChangeCardGroup();
            return ChangeDiscard();
        case CardEventType::Consume:
            hand.ConsumeCard(e.card);
            ChangeCardGroup();
            return ChangeDiscard();
        case CardEventType::LevelUp:
            hand.LevelUp(e.card);
            return hand.RefreshData(e.card);
        case CardEventType::ChangeDescription:
            // The order matters: the new text is recorded under the card's ID, then the card goes
            // through its descriptions again, and the hand refreshes last so that it can show the
            // result.
            CardDescriptionManager::ChangeCardDescribe(e.cardID, e.describeKey);
            e.card->GetCardDescribes();
            return hand.RefreshData(e.card);
        case CardEventType::Refresh:
            return hand.RefreshData(e.card);
        case CardEventType::Show:
            return hand.ShowCard(e.card);
        default:
            return;
    }
}

// Every pet event other than PetAnim counts as a change of pet power.
void ShowManager::PlayPetEvent(const PetAnimEvent& e) {
    if (e.petEventType == PetEventType::PetAnim)
        PetSkill(e);
    else
        GamePlayerStateWindow::Instance->ChangePetPower(e.countChange);
}

// Life and armour belong to a character, so a missing target is an error, while a target without a
// status window is passed over in silence. Action points need no target: a change of -2 with a
// maximum of 3 calls ChangeActionPoint(-2, 3).
void ShowManager::PlayNumberEvent(const Ptr<NumberChangeAnimEvent>& e) {
    switch (e->numberChangeType) {
        case NumberChangeType::Hp:
        case NumberChangeType::MaxHp:
        case NumberChangeType::Armor:
            if (!e->target) return Logger::Error("数值改变的目标 为空！");
            if (const auto window = FindStatusWindow(e->target)) window->ChangeStatue_Num(e);
            return;
        case NumberChangeType::ActionPoint:
            return ChangeActionPoint(e->changeNumber, fightScene->fightData->maxActionPoints);
        case NumberChangeType::MaxActionPoint:
            return ChangeMaxActionPoint(e->changeNumber);
        default:
            return;
    }
}

// The log line is built from whichever parts exist, because the target or the buff may be the very
// thing that is null.
void ShowManager::PlayBuffEvent(const BuffAnimEvent& e) {
    if (!e.target || !e.buff || e.buffID.empty())
        return Logger::Error(Concat("Buff出错 添加buff 的目标 ->", e.target ? e.target->key : "",
                                    " buffAnimEvent.buff ->", e.buff ? e.buff->key : "", " buff ID -> ",
                                    e.buffID));
    const auto window = FindStatusWindow(e.target);
    if (!window) return;
    window->PlayHitEffect(e.target, e.effectID, false, 0, 0, true);
    window->ChangeStatue_Buff(e.target, e.buffID, e.count, e.buffTime, e.buff, e.changeType);
}

void ShowManager::PlayTrapEvent(const Ptr<TrapAnimEvent>& e) {
    if (!e->target) return Logger::Error("诱饵变化的目标 为空！");
    CharacterStatusWindow::playerWindow->ChangeStatue_Trap(e);
    CardContainer::GetInstance()->FinishAnim();
}

// The window is looked up first, so a target without one is skipped before its targetID is
// checked, and no error is logged.
void ShowManager::PlayIntentionEvent(const Ptr<IntentionAnimEvent>& e) {
    const auto window = FindStatusWindow(e->target);
    if (!window) return;
    if (e->targetID == 0) return Logger::Error("ChangeCharacterStatus_Intention  error=====taegetID:0");
    window->ChangeStatue_Intention(e);
}

// The resets after GetTurn run for every turn event, the one that ends the fight included. The
// member turnIndex changes last, so while GetTurn runs it still holds the previous event's index.
void ShowManager::PlayTurnEvent(const TurnAnimEvent& e) {
    GetTurn(e);
    ClearComboNum(true);
    CardContainer::GetInstance()->SetUsedCardNum(0);
    turnIndex = e.turnIndex;
}
