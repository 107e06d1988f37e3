#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

class Animator;
class RelicsInfoWindow;
struct FightData;
struct RelicAnimEvent;

// The controls of a fight: the end-turn button, the action points, both piles, the speed switch, a banner for
// messages and the warning at low life. Its numbers follow the show queue, so they lag behind `fightData`.
class FightWindow : public UIWindowBase {
public:
    // The fight being shown. The fight status sets it before InitGameData.
    inline static Ptr<FightData> fightData;

    bool isFirstTurn = true;    // until the player first ends a turn
    bool isShowRelics = false;  // this window opened the relic list, and it is still open

    // Fills the window, and the hand, from fightData.
    void InitGameData();

    // --- Turns
    void TurnStart();
    // Whether a tap on the end-turn button would end the turn now.
    bool CanEndTurn() const;
    void TurnSliderValueChange(float value) { trunEndTimer = value; }
    void InitTurnTimer();
    // Disables or enables all pointer input of this window.
    void StopInput(bool stop);

    // --- Numbers. l_nowPhy is the change of the action points.
    void UpdateActionPoints(int l_nowPhy, int maxPhysical);
    void ResetActionPoints();
    void UpdateCardGroup(int cardNum);
    void UpdateDiscrarcNum(int cardNum);

    // --- Relics
    void UpdateRelic(const Ptr<RelicAnimEvent>& event);
    // Shows a triggered relic over the event's target.
    void AddRelicAnimList(const Ptr<RelicAnimEvent>& event);

    // --- Notices
    void ShowInfoTxt(const std::string& value);
    void PlayWarningAnim();
    void BackWarningAnim(bool isInit);

    // --- Where the piles are, in the space of the 3D cards
    Vector3 GetDeckPos();
    Vector3 GetCemeteryPos();
    void CloseDeck();

    // --- Speed. InitFightTimeScale applies the stored one.
    void InitFightTimeScale();
    void ReSetFightTimeScale();

private:
    float trunEndTimer = 0;
};
BOOST_DESCRIBE_STRUCT(FightWindow, (UIWindowBase), ())
