#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"
#include "game/cards/lists/DeckWindow.h"

class Animator;
struct FightEndEvent;
class RelicsInfoWindow;
struct FightCardInfo;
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

    // --- Turns (FightWindowTurns.cpp)
    void TurnStart();
    bool IsOwnTurn() const { return IsInit && !isTurnEnd; }
    // Whether a tap on the end-turn button would end the turn now.
    bool CanEndTurn() const;
    // Whether it is the player's turn and everything that has happened has been shown.
    bool IsWaitingForPlayer() const;
    // Whether the action points allow a card of the hand.
    static bool CanPlayAnyCard();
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
    // Opens the relic list, or closes it if this window opened it.
    void ShowRelics();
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

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    using ModelView = Ptr<UIModelShowTool::UIModelShowData>;

    void OnInit() override;
    void EachFrame() override;

    void InitShowInfo();
    void InitEFX();
    void InitActionPoint();
    void InitSelectCardData();
    void InitRelicInWindow();
    void CloseChildWindows();
    Vector3 GetPilePos(const std::string& pile);

    void ReStart();
    void OpenDeck();
    void OpenDiscard();
    void OpenPile(const std::vector<Ptr<FightCardInfo>>& cards, DeckWindow::CardsType type);
    void OpenSetting();
    void Btn_TimeScale() { ChangeToNextScale(); }

    void SetFightTimeScale(float scale);
    void ChangeToNextScale();
    void ChangeFightTimeScale();

    void OpenTurns();
    void CloseTurns();
    void InitTurn();
    void UpdateTurn();
    void UpdateTurnEnd();
    void ReadyTurnEnd();
    void FightEndEventListener();
    void SetTurnButton(bool isUsable);
    void ShowEndTip(bool show);
    void UpdateEndTip();

    // --- The turn
    bool IsInit = false;        // the turn logic runs
    bool isTurnEnd = false;     // the player's turn is over
    bool isSliderAnim = false;  // the turn has only just started
    float turnEndTimer = 1;     // until the button is uncovered after the set-up
    float trunEndTimer = 0;     // from TurnStart until the button is uncovered
    float sliderAnimTimer = 1;  // from TurnStart until it takes taps
    float l_lastTrunEndTimer = 0;
    float l_lastSliderAnimTimer = 0;
    Ref<Button> btn_turnEnd;
    Ref<Animator> turnStartAnimtor;
    Ptr<FightEndEvent> fightEndEvent;

    // --- The glow on the end-turn button, when nothing is left to do
    bool isInitTip = false;
    bool isShowEndTip = false;
    float updateEndTipTimer = 0;

    // --- Action points
    int nowPhy = 0;
    float nowPhyRatio = 0;
    ModelView EFX_PhyNumBG;
    ModelView EFX_PhyNum;
    Ref<GameObject> phyRoot;  // the level that rises in the orb

    Ref<RelicsInfoWindow> relicsInfoWindow;  // open or parked

    float fightTimeScale = 1;
    size_t scaleIndex = 0;
};
BOOST_DESCRIBE_STRUCT(FightWindow, (UIWindowBase), ())
