#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Value.h"
#include "base/Vectors.h"
#include "engine/scene/Component.h"
#include "game/model/Enumerations.h"

class Animator;
class CharacterStatusWindow;
class CharacterViewBase;
class FightScene;
class FightWindow;
class MonsterViewBase;
struct BuffAnimEvent;
struct CardAnimEvent;
struct CharacterAnimEvent;
struct FightAnimEvent;
struct FightCardInfo;
struct FightCharacterBase;
struct GameFightFinished2Client;
struct IntentionAnimEvent;
struct NumberChangeAnimEvent;
struct PetAnimEvent;
struct RelicAnimEvent;
struct SelectCardAnimEvent;
struct TrapAnimEvent;
struct TurnAnimEvent;

// Turns the server's fight events into a paced show. It queues them by group, plays the closed groups in
// order, and waits after each event as long as its animation needs. It also keeps the player's target, owns
// the characters' status windows and ends the fight.
//
// Each section below has a source file of its own; ShowQueue.cpp is the one to read first.
class ShowManager : public Component {
public:
    static constexpr float c_dieDelayTime = 1.7f;  // a dead enemy stays on the stage this long
    static constexpr const char* c_modeTalk = "CharacterTalk";

    static ShowManager& GetInsatnece();
    // The number, followed by the name of the currency.
    static std::string GetPriceInfo(int num, PriceType cardPrice);
    inline static Ptr<FightScene> fightScene;

    bool isFightEnd = false;    // the end has been played; later events are ignored
    bool willFightEnd = false;  // the end is in the queue
    bool isDeathShown = false;  // and the server has not told yet what follows
    bool isClickToCard = false;
    int comboNum = 0;  // skill shows since the last card, turn or group

    // --- Set-up, status windows and counters (ShowManager.cpp)
    void InitFightData(const Ptr<FightScene>& scene);
    void ReleaseData();
    // The one opened last, also when it has closed since. Null before the first.
    Ref<FightWindow> GetFightWindow();
    void CreatCharacterStatusWindow(const Ref<GameObject>& parent, const Ptr<FightCharacterBase>& character,
                                    int maxNum, const Ptr<FightCharacterBase>& earlier = nullptr);
    void ReleaseCharacterStatusWindow(const Ptr<FightCharacterBase>& character);
    void PlayWaringAnim(bool isPlay);
    void ChangeCardGroup();
    void ChangeDiscard();
    void ChangeActionPoint(int change, int max);
    void ChangeMaxActionPoint(int change);
    void ChangeRelic(const Ptr<RelicAnimEvent>& e);
    void OpenSelectCard(const Ptr<SelectCardAnimEvent>& e);

    // --- The queue (ShowQueue.cpp)
    void AddAnimQueue(const Ptr<FightAnimEvent>& e);
    // Closes the event's group, so that it may play, and queues the event.
    void UpdateNowAnimGroup(const Ptr<FightAnimEvent>& e);
    void ClearAnimQueue();
    void InitAnimGroupIndex();
    // Whether every closed group has been played.
    bool IsIdle() const;

    // --- The target of the player's cards (ShowTarget.cpp)
    Ptr<FightCharacterBase> GetNowEnemy() const;
    void ChangeNowEnemy(const Ref<MonsterViewBase>& view);
    // Picks the first living monster, unless there is a target.
    void SetNowEnemy();
    void MissNowEnemy(const Ref<MonsterViewBase>& view);

    // --- Start and end of the fight (ShowEnd.cpp)
    void FightStart();
    void FightEnd();
    // Queues the end behind everything that the server has sent.
    void GameEnd(FightResult result);
    void AskResurgence();
    void ShowPlayer(bool isShown);

    // --- Clips, effects, sounds and camera shakes of one action (ShowSkills.cpp)
    void CharacterAttack(const CharacterAnimEvent& e);
    void PetSkill(const PetAnimEvent& e);
    void CharacterPutCard(const CardAnimEvent& e);
    void ShowCharacterSkill(const std::string& effectID, const Ref<CharacterViewBase>& actor,
                            const Ref<CharacterViewBase>& target);
    void PutCardToPlayAnim(const Ptr<FightCardInfo>& card, const std::string& cardKey);
    void PlayAction(const std::string& effectID, const std::string& animName,
                    const Ref<CharacterViewBase>& view);
    // Returns the effect; null when there is none to show.
    Ref<GameObject> PlayEffect(const std::string& effectID, const std::string& fxID, const Vector3& offset,
                               const Ref<CharacterViewBase>& view);
    void PlayUIEffext(const std::string& effectID, const std::string& UIEFX, const std::string& EFXPos);
    // audioInfo holds pairs of name and delay. Index -1 plays them all, any other the pair that starts there.
    void PlayAudio(const std::string& effectID, const std::vector<std::string>& audioInfo,
                   const Ref<CharacterViewBase>& view, int index);
    // shakeInfo holds pairs of delay and camera state.
    void PlayCameraShake(const std::string& effectID, const std::vector<std::string>& shakeInfo,
                         const Ref<CharacterViewBase>& view);
    void ShakeCamera(float delayTime, const std::string& animName);

private:
    using Group = std::vector<Ptr<FightAnimEvent>>;

    void EachFrame() override;
    void PlayAnimQueue();
    bool PlayAnimGroup(int number);
    void PlayOnArrival(const CardAnimEvent& e);
    void LeaveAfterError(const std::string& error);
    void ClearComboNum(bool withHitGroups);

    // --- What each kind of event does (ShowEvents.cpp)
    void PlayAnimEvent(const Ptr<FightAnimEvent>& e);
    void PlayCharacterEvent(const CharacterAnimEvent& e);
    void PlayCardEvent(const CardAnimEvent& e);
    void PlayPetEvent(const PetAnimEvent& e);
    void PlayNumberEvent(const Ptr<NumberChangeAnimEvent>& e);
    void PlayBuffEvent(const BuffAnimEvent& e);
    void PlayTrapEvent(const Ptr<TrapAnimEvent>& e);
    void PlayIntentionEvent(const Ptr<IntentionAnimEvent>& e);
    void PlayTurnEvent(const TurnAnimEvent& e);
    Ref<CharacterStatusWindow> FindStatusWindow(const Ptr<FightCharacterBase>& character) const;

    void GetTurn(const TurnAnimEvent& e);
    void OnGameResult(const Ptr<GameFightFinished2Client>& e);
    void ShowGameEnd(const TurnAnimEvent& e);
    void LeaveFight(FightResult result);
    void FightEndGoTo();
    void CloseFightWindow();

    inline static Ref<ShowManager> insatnece;

    Ref<MonsterViewBase> monsterViewBase;  // the target
    bool enemyMiss = true;                 // there is no target, and the server knows it
    std::map<Ptr<FightCharacterBase>, Ref<CharacterStatusWindow>> allCharacterStatusWindow;
    Ref<FightWindow> fightWindow;
    Ref<Animator> anim_mainCameraShake;

    int turnIndex = -1;      // 0: the player's turn, 1: the enemies'
    int maxAnimIndex = -1;   // the highest closed group
    int lastAnimIndex = -2;  // the group that animGroupTimer was computed for
    int nowAnimIndex = -1;   // the first group that is not finished
    std::map<int, Group> mainAnimQueue;
    float animGroupTimer = 0;  // the least time that the current group still takes
    float animEventTimer = 0;  // what is left of the wait after the last event
};
BOOST_DESCRIBE_STRUCT(ShowManager, (Component), ())
