/*
 * Shows the state of a fight and turns taps on its controls into actions. Opening hooks up the
 * buttons, EnterAnim fades a black cover away and only then starts the turn logic, and from there
 * EachFrame drives both the orb's level and the turn. The action points are a running count to
 * which changes are added, whereas the pile numbers are simply replaced. Closing also has to undo
 * what reaches beyond this window: its child windows, the turn listener and the global time scale.
 */
#include "game/fight/hud/FightWindow.h"

#include <algorithm>
#include <tuple>

#include "base/GameTime.h"
#include "engine/ui/PointerReceiver.h"
#include "framework/data/records/RecordManager.h"
#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/PetUseWindow.h"
#include "game/fight/hud/RelicsInfoWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/flow/run/GameStatus.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/model/SafeAdd.h"
#include "game/model/fight/FightData.h"
#include "game/run/guide/GuideSyetem.h"

namespace {

// The name serves twice: 1.5 selects the object "img_Speed1.5" and gives the label "X1.5".
struct Speed {
    float scale;
    std::string name;
};
const Speed timeScales[] = {{1, "1"}, {1.5f, "1.5"}, {2, "2"}};

// The level in the orb of action points, in the units of its model.
constexpr float c_mostPhyRatio = 1.2f;
// A ratio of 0 puts the level at -0.39, a full 1 at 0.24, and the highest ratio of 1.2 at 0.366.
constexpr float c_emptyLevel = -0.39f;
constexpr float c_levelRange = 0.63f;
constexpr float c_levelSpeed = 3;

constexpr float c_infoFadeTime = 0.5f;
constexpr float c_infoHoldTime = 2;

}  // namespace

// --- Opening and closing

void FightWindow::OnOpen() {
    AddOnClickListener("Button_ReStart", {this, &FightWindow::ReStart});
    AddOnClickListener("CardGroupBg", {this, &FightWindow::OpenDeck});
    AddOnClickListener("Discard", {this, &FightWindow::OpenDiscard});
    AddOnClickListener("Button_Relics", {this, &FightWindow::ShowRelics});
    AddOnClickListener("Button_Setting", {this, &FightWindow::OpenSetting});
    AddOnClickListener("Btn_TimeScale", {this, &FightWindow::Btn_TimeScale});
    OpenTurns();
    InitShowInfo();
    // The window may have been closed while its input was stopped, so each opening enables it
    // again.
    StopInput(false);
    InitEFX();
    GuideSyetem::GetInstance().StartGuideByStartKey("CardsSeeDetails");
    // The function itself is passed, not its result, so the guide can ask again later whether a
    // card is playable.
    GuideSyetem::GetInstance().AddTriggerGuideByStartKey("FightGuide", &CanPlayAnyCard);
    InitFightTimeScale();
}

void FightWindow::InitShowInfo() {
    const Ref<GameObject> banner = GetGameObject("ShowInfo");
    // Hidden and brought to alpha 0, because ShowInfoTxt fades in from whatever alpha the banner
    // has.
    banner->SetActive(false);
    AnimSystem::StopAnim(banner);
    AnimSystem::TguiAlpha(banner, std::nullopt, 0, {.time = 0.01f});
    GetText("ShowInfoTxt")->SetBestFit(!LanguageManager::CurrentLanguageIsChinese());
}

void FightWindow::InitEFX() {
    EFX_PhyNumBG =
        SetRawImageByModelShowCamera("Raw_ActionNumBg", "EFX_UI_PhyNum_01", {.orthographicSize = 0.72f});
    EFX_PhyNum =
        SetRawImageByModelShowCamera("Raw_ActionNum", "EFX_UI_PhyNum_02", {.orthographicSize = 0.42f});
    // The level is a child of the second model, so this must follow the line that creates it.
    // EachFrame starts moving the level as soon as phyRoot is set.
    phyRoot = EFX_PhyNum->model->FindChild("root");
}

Routine FightWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // Runs when the black cover has faded. InitTurn comes last, so the turn timers do not start
    // before the window has been reported as open.
    const auto begin = [=, this] {
        SetActive("Black", false);
        animComplete(this, callBack, objs);
        InitTurn();
    };
    SetActive("Black", true);
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject("Black"), 1, 0, {.time = 1, .callBack = begin}));
    co_return;
}

Routine FightWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    SetActive("ShowInfo", false);
    return UIWindowBase::ExitAnim(animComplete, callBack, objs);
}

void FightWindow::OnClose() {
    CloseTurns();
    CloseChildWindows();
    CleanUp();
    // Once phyRoot is null, EachFrame leaves the level alone; the views and the pointer into them
    // are dropped together.
    EFX_PhyNumBG = EFX_PhyNum = nullptr;
    phyRoot = nullptr;
    ReSetFightTimeScale();
}

void FightWindow::CloseChildWindows() {
    const Ptr<FightScene>& scene = ShowManager::fightScene;
    // The pointer is cleared before the window is closed, so nothing that runs during Close can
    // find it through the pet view. Without a scene or a pet view there is nothing to close.
    if (scene && scene->petView)
        if (const Ref<PetUseWindow> petWindow = std::exchange(scene->petView->petUseWindow, nullptr))
            petWindow->Close();
    // A list that something else opened is not this window's to close.
    if (isShowRelics && relicsInfoWindow) relicsInfoWindow->Close();
}

void FightWindow::InitGameData() {
    // The hand is dealt from fightData card by card, so fightData must be set before this runs.
    for (const Ptr<FightCardInfo>& card : fightData->hand)
        CardContainer::GetInstance()->DrawCard(card);
    InitActionPoint();
    InitSelectCardData();
    InitTurnTimer();
    InitRelicInWindow();
    ShowManager::GetInsatnece().ChangeCardGroup();
    ShowManager::GetInsatnece().ChangeDiscard();
}

// Offers a choice again that was open when the player left the fight.
void FightWindow::InitSelectCardData() {
    const Ptr<SelectCardHandle>& open = fightData->selectCardHandle;
    if (!open || open->cards.empty()) return;
    // The event is rebuilt from the stored choice, with the same limits on how many cards to take
    // and whether the player may cancel.
    const auto choice = MakePtr<SelectCardAnimEvent>();
    choice->cards = open->cards;
    choice->min = open->min;
    choice->max = open->max;
    choice->canCancel = open->canCancel;
    choice->content = open->content;
    ShowManager::GetInsatnece().OpenSelectCard(choice);
}

void FightWindow::StopInput(bool stop) {
    GetGameObject()->GetComponent<PointerReceiver>()->SetEnabled(!stop);
}

void FightWindow::EachFrame() {
    if (phyRoot) {
        const Vector3 level(0, nowPhyRatio * c_levelRange + c_emptyLevel, 0);
        // Moves a share of the remaining way each frame, so the level slows as it gets close: at
        // 0.02 s per frame the share is 0.06. The cap at 1 keeps a frame longer than a third of a
        // second from overshooting.
        const float share = std::min(1.f, c_levelSpeed * GameTime::GetDeltaTime());
        phyRoot->SetLocalPosition(glm::mix(phyRoot->GetLocalPosition(), level, share));
    }
    if (IsInit) UpdateTurn();
}

// --- Numbers

void FightWindow::InitActionPoint() {
    // UpdateActionPoints adds to the count, so points left over from an earlier fight have to go
    // first.
    nowPhy = 0;
    nowPhyRatio = 0;
    ShowManager::GetInsatnece().ChangeActionPoint(fightData->actionPoints, fightData->maxActionPoints);
}

void FightWindow::UpdateActionPoints(int l_nowPhy, int maxPhysical) {
    // The first argument is a change: with 3 of 3 points, -1 gives 2, a ratio of about 0.67 and
    // the text "2/3". Points above the maximum raise the level only up to the cap, so 5 of 3
    // counts as 1.2 instead of 1.67. A maximum of 0 divides by 1.
    nowPhy = SafeAdd(nowPhy, l_nowPhy);
    nowPhyRatio = std::min(c_mostPhyRatio, float(nowPhy) / float(std::max(maxPhysical, 1)));
    SetText("ActionNum", Concat(nowPhy, "/", maxPhysical));
}

void FightWindow::ResetActionPoints() {
    // From zero, the full amount can be passed as the change, which sets the count to exactly what
    // fightData holds.
    nowPhy = 0;
    UpdateActionPoints(fightData->actionPoints, fightData->maxActionPoints);
}

void FightWindow::UpdateCardGroup(int cardNum) {
    SetText("CardGroupNum", std::to_string(cardNum));
}

void FightWindow::UpdateDiscrarcNum(int cardNum) {
    SetText("DiscardNum", std::to_string(cardNum));
}

// --- Piles

Vector3 FightWindow::GetDeckPos() {
    return GetPilePos("CardGroupBg");
}

Vector3 FightWindow::GetCemeteryPos() {
    return GetPilePos("Discard");
}

// The cards have a camera of their own, so the way there leads through the screen.
Vector3 FightWindow::GetPilePos(const std::string& pile) {
    const Ref<CardContainer> hand = CardContainer::GetInstance();
    // The depth of this point belongs to the window's camera, so it is replaced by the z of the
    // hand's root before the card camera turns the point back into a place in the world.
    Vector3 point = UIManager::GetCamera(cameraKey)->WorldToScreenPoint(GetGameObject(pile)->GetPosition());
    point.z = hand->tr_rootFight->GetPosition().z;
    return hand->cardCamera->ScreenToWorldPoint(point);
}

// Sorted, because the pile's own order would tell the next draws.
void FightWindow::OpenDeck() {
    // A copy, so that sorting leaves the deck in fightData in its own order. Equal keys are
    // ordered by level and then by id.
    std::vector<Ptr<FightCardInfo>> cards = fightData->deck;
    std::ranges::sort(cards, {}, [](const Ptr<FightCardInfo>& card) {
        return std::tuple(card->key, card->level, card->id);
    });
    OpenPile(cards, DeckWindow::CardsType::Deck);
}

void FightWindow::OpenDiscard() {
    OpenPile(fightData->cemetery, DeckWindow::CardsType::Cemetery);
}

void FightWindow::OpenPile(const std::vector<Ptr<FightCardInfo>>& cards, DeckWindow::CardsType type) {
    // A tap on a pile while a deck window is open does nothing, so it cannot swap the cards being
    // looked at.
    if (DeckWindow::isOpen) return;
    if (const Ref<DeckWindow> window = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<DeckWindow>())
        window->InitCardsInFight(cards, type);
}

void FightWindow::CloseDeck() {
    CardContainer::GetInstance()->ReceiveManyItems();
    CardContainer::GetInstance()->ShowHandRoot(true);
}

void FightWindow::ReStart() {
    ApplicationStatusManager::EnterStatus<GameStatus>();
    ApplicationStatusManager::ForceEnterStatus<FightStatus>();
}

void FightWindow::OpenSetting() {
    OptionWindow::OpenWindow();
}

// --- Relics

// The list follows the relic events while it is parked, too.
void FightWindow::InitRelicInWindow() {
    // A parked list is reused and a new one created only when there is none. Either way it is
    // filled from fightData again, as its contents may be from an earlier fight.
    relicsInfoWindow = UIManager::GetHideUI<RelicsInfoWindow>();
    if (!relicsInfoWindow) relicsInfoWindow = UIManager::CreateUIWindow<RelicsInfoWindow>();
    relicsInfoWindow->InitRelics(fightData->relics, this);
}

void FightWindow::ShowRelics() {
    // The two flags differ when something else has opened the list, or when it was closed without
    // this window; such a tap is ignored. If both are false the list opens, and if both are true
    // it closes.
    if (isShowRelics != RelicsInfoWindow::isOpened) return;
    isShowRelics = !isShowRelics;
    if (!isShowRelics) return relicsInfoWindow->Close();
    relicsInfoWindow = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<RelicsInfoWindow>();
    relicsInfoWindow->InitRelics(fightData->relics, this);
}

void FightWindow::UpdateRelic(const Ptr<RelicAnimEvent>& event) {
    if (!relicsInfoWindow) InitRelicInWindow();  // parked windows are destroyed when memory is short
    relicsInfoWindow->UpdateRelic(event);
}

void FightWindow::AddRelicAnimList(const Ptr<RelicAnimEvent>& event) {
    // Without a target there is no status window to show the relic on, so the event is logged and
    // dropped.
    if (!event->target) return Logger::Error("AddRelicAnimList relicAnimEvent.target == null");
    try {
        if (const Ref<CharacterStatusWindow> window = event->target->characterStatusWindow)
            window->TrigerRelic(event->key);
    } catch (const std::exception&) {
        // A relic that cannot be shown costs only its animation; the exception does not reach the
        // caller.
        Logger::Warning(Concat("relic", event->key, "target == ", event->target->id));
    }
}

// --- Notices

void FightWindow::ShowInfoTxt(const std::string& value) {
    const Ref<GameObject> banner = GetGameObject("ShowInfo");
    // In real time, because nobody reads faster in a fast fight.
    const auto fadeOut = [=] {
        AnimSystem::TguiAlpha(banner, 1, 0, {.time = c_infoFadeTime, .IsIgnoreTimeScale = true});
    };
    const auto hold = [=] {
        // From 1 to 1 changes nothing to see; the animation is only a timer for the hold.
        AnimSystem::TguiAlpha(banner, 1, 1,
                              {.time = c_infoHoldTime, .IsIgnoreTimeScale = true, .callBack = fadeOut});
    };
    SetText("ShowInfoTxt", value);
    // A new message ends the sequence of the one before, whose fade-out would otherwise hide it
    // too early.
    AnimSystem::StopAnim(banner);
    AnimSystem::TguiAlpha(banner, std::nullopt, 1,
                          {.time = c_infoFadeTime, .IsIgnoreTimeScale = true, .callBack = hold});
    banner->SetActive(true);
}

void FightWindow::PlayWarningAnim() {
    const Ref<GameObject> warning = GetGameObject("Waring");
    warning->SetActive(true);
    // Stops a fade-out that is still running, since its callback would switch the warning off
    // again.
    AnimSystem::StopAnim(warning);
    AnimSystem::TguiAlpha(warning, std::nullopt, 1, {.time = 0.5f});
}

void FightWindow::BackWarningAnim(bool isInit) {
    const Ref<GameObject> warning = GetGameObject("Waring");
    AnimSystem::StopAnim(warning);
    const auto hide = [=] { warning->SetActive(false); };
    // The object is switched off only after the fade, which is cut from 1 s to 0.1 s at the
    // set-up.
    AddAnimData(
        AnimSystem::TguiAlpha(warning, std::nullopt, 0, {.time = isInit ? 0.1f : 1, .callBack = hide}));
}

// --- Speed

void FightWindow::InitFightTimeScale() {
    // The current speed is the fallback when no record exists. Comparing floats for equality works
    // here because 1, 1.5 and 2 have exact binary forms; a stored 1.5 gives index 1.
    const float stored = RecordManager::GetFloatRecord("GameSettingData", "FightTimeScale", fightTimeScale);
    scaleIndex = 0;  // also for a value that is none of the speeds
    for (size_t i = 0; i < std::size(timeScales); ++i)
        if (timeScales[i].scale == stored) scaleIndex = i;
    SetFightTimeScale(timeScales[scaleIndex].scale);
}

void FightWindow::SetFightTimeScale(float scale) {
    // Goes through all speeds, so that the image of the previous one is switched off as well.
    for (const Speed& speed : timeScales) {
        SetActive("img_Speed" + speed.name, speed.scale == scale);
        if (speed.scale == scale) SetText("txt_TimeScale", "X" + speed.name);
    }
    fightTimeScale = scale;
    GameTime::SetTimeScale(scale);
}

void FightWindow::ChangeToNextScale() {
    // Wraps from the last speed to the first: 1, 1.5, 2 and back to 1. Only this path saves the
    // choice; applying the stored speed does not write it again.
    scaleIndex = (scaleIndex + 1) % std::size(timeScales);
    SetFightTimeScale(timeScales[scaleIndex].scale);
    ChangeFightTimeScale();
}

void FightWindow::ChangeFightTimeScale() {
    RecordManager::TrySaveRecord("GameSettingData", "FightTimeScale", fightTimeScale);
}

void FightWindow::ReSetFightTimeScale() {
    // The time scale is global and would speed up the other screens too. fightTimeScale keeps the
    // player's choice.
    GameTime::SetTimeScale(1);
}
