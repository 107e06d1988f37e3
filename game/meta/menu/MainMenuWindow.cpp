/*
 * Runs the menu around the door. A tap on the door starts OpenDoorAnim, whose timers lead to
 * ZoomIn and then to StartGame, which goes on with the current run or opens the run setup. On the
 * way back EnterAnim calls CloseDoorAnim, which ends in ReturnSwords and raises OnDoorClosed. Both
 * directions share isStartAnim: it is set while they play, and the door and most buttons around it
 * ignore taps meanwhile. Whether there is a run is asked of Player at each use and not stored
 * here.
 */
#include "game/meta/menu/MainMenuWindow.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraFade.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/ScreenOpener.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/flow/run/RunRequests.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/meta/progress/RankWindow.h"
#include "game/meta/store/ExpandStoreWindow.h"
#include "game/meta/store/PetsStoreWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "network/NetworkManager.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_swordSound = "SFX_UI_SwordOut1";

// Seconds after the tap that opens the door
constexpr float c_leavesOpen = 0.5f;
// The zoom has a delay of 0.1 and lasts 0.5, so the way in ends 0.6 + 0.1 + 0.5 = 1.2 seconds
// after the tap.
constexpr float c_zoomStart = 0.6f;

// Seconds after the return to the menu
constexpr float c_leavesClose = 0.6f;
// The zoom out is over at 0.3 + 0.5 = 0.8 seconds, so the swords return to a door that no longer
// moves.
constexpr float c_swordsReturn = 1.4f;
// Falls within the swords' flight from 1.4 to 1.55 seconds, so the closed door is in place before
// OnDoorClosed is raised.
constexpr float c_doorShut = 1.5f;

}  // namespace

// --- Opening and closing

void MainMenuWindow::OnOpen() {
    AddButtons();
    // Also clears isStartAnim, which an animation cut short by an earlier closing could have left
    // set.
    UpdateNormalButton(false);
    // After a relogin there may be another run, or none.
    AddEventListener<GameData2Client>([this] { ShowGiveUpBtn(bool(Player::GetGameData())); });
    AddEventListener<GameOverData2Client>({this, &MainMenuWindow::OnGameOver});
    AddEventListener(Sign_RedPointUpdate, {this, &MainMenuWindow::RedPointUpdate});
    AddEventListener<UserData2Client>({this, &MainMenuWindow::RedPointUpdate});
    // The listeners tell only of later changes, so the light is set once for the state at opening.
    RedPointUpdate();
    // Undoes the shift of 140 with which ZoomIn ends, in case the same object is shown again.
    GetGameObject()->SetLocalPosition({0, 0, 0});
    CreateModelViews();
}

void MainMenuWindow::OnClose() {
    // The views stay null until CreateModelViews runs again, which SetModelActive tolerates.
    EFX_fire = EFX_doorLoop = EFX_doorOpen = EFX_doorClose = nullptr;
    CleanUp();
}

Routine MainMenuWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // This only queues animations and timers and returns at once, so the fade of the base class
    // plays along with the door and not after it.
    CloseDoorAnim();
    return FadingWindow::EnterAnim(animComplete, callBack, objs);
}

void MainMenuWindow::AddButtons() {
    AddOnClickListener("Button_NewStoryGame", {this, &MainMenuWindow::OnButton_NewStoryGame});
    AddOnClickListener("Button_ContinueStoryGame", {this, &MainMenuWindow::OnButton_ContinueStoryGame});
    AddOnClickListener("Button_Endless", {this, &MainMenuWindow::OnButton_Endless});
    AddOnClickListener("Button_Normal", {this, &MainMenuWindow::OnButton_Normal});
    AddOnClickListener("door_Start", {this, &MainMenuWindow::OnButton_Start});
    AddOnClickListener("door_GiveUp", {this, &MainMenuWindow::OnButton_GiveUp});
    AddOnClickListener("Button_Store", {this, &MainMenuWindow::OpenStore});
    AddOnClickListener("Button_Pet", {this, &MainMenuWindow::OnButton_PetStore});
    AddOnClickListener("Button_RankingList", {this, &MainMenuWindow::OnButton_RankingList});
    AddOnClickListener("Button_Collect", {this, &MainMenuWindow::OnButton_Collect});
    AddOnClickListener("Button_ExpandStore", {this, &MainMenuWindow::Button_ExpandStore});
    AddOnClickListener("Button_DailyTask", {this, &MainMenuWindow::OnButton_DailyTask});
    AddOnClickListener("Button_Setting", {this, &MainMenuWindow::OnButton_Setting});
    AddOnClickListener("Button_Quit", {this, &MainMenuWindow::OnButton_Quit});
}

void MainMenuWindow::CreateModelViews() {
    EFX_fire = SetRawImageByModelShowCamera("RawImage_Fire", "EFX_Fire");
    EFX_doorLoop = ShowModel("RawImage_DoorLoop", "EFX_UI_DoorRing_04", 3.53f);
    SetActive("RawImage_DoorLoop", true);
    // ZoomIn ends with this image at scale 3, so it is set back to normal.
    SetScale("RawImage_DoorLoop", 1, 1, 1);
    EFX_doorOpen = ShowModel("RawImage_DoorOpen", "EFX_UI_DoorRing_05", 5.17f);
    // The opening and closing effects are made in advance but kept hidden; OnButton_Start and
    // CloseDoorAnim switch them on when their turn comes.
    SetModelActive(EFX_doorOpen, false);
    EFX_doorClose = ShowModel("RawImage_DoorClose", "EFX_UI_DoorRing_06", 5.17f);
    SetModelActive(EFX_doorClose, false);
}

MainMenuWindow::ModelView MainMenuWindow::ShowModel(const std::string& rawImage, const std::string& model,
                                                    float size) {
    return SetRawImageByModelShowCamera(rawImage, model,
                                        {.orthographicSize = size, .eulerAngles = {0, 0, 0}});
}

void MainMenuWindow::SetModelActive(const ModelView& view, bool isActive) {
    if (view && view->model) view->model->SetActive(isActive);
}

// --- The door

void MainMenuWindow::OnButton_Start() {
    // The fade may be that of a screen which is about to open.
    if (isStartAnim || CameraFade::IsFading()) return;
    if (RunRequests::HoldsBack(PlayerGiveUpGame2Server())) return;  // the run is about to end
    SetActive("RawImage_DoorOpen", true);
    SetModelActive(EFX_doorOpen, true);
    OpenDoorAnim();
    if (GamePlayerStateWindow::Instance) GamePlayerStateWindow::Instance->SetAllClose();
}

void MainMenuWindow::StartGame() {
    if (ApplicationStatusManager::IsSwitching()) return;  // signed out while the door opened
    // The run is looked up only now, more than a second after the tap, so a run that ended or
    // arrived while the door opened is taken as it stands.
    if (Player::GetGameData())
        OnButton_ContinueStoryGame();
    else
        OnButton_NewStoryGame();
}

// Enters the room of the map node on which the run stands. It counts as opened only if nothing
// failed inside Guard and the game flow has a state other than None afterwards, as entering can
// also end without starting one. Otherwise the menu is entered anew and a message tells the
// player.
void MainMenuWindow::OnButton_ContinueStoryGame() {
    const Ptr<GameData> run = Player::GetGameData();
    if (!run) return;
    const bool isOpened = Guard("The run can't go on: ", [&] {
        MapNodeIntoRoomSystem::IntoRoom(MapDataUtils::GetMapNode(run->mapRuntimeData->currentPlayNode));
    });
    if (isOpened && GameFlowController::GetCurrentStateTarget() != GameFlowTargetType::None) return;
    ApplicationStatusManager::ForceEnterStatus<MainStatus>();  // the open door fills the screen
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Error"), Localize("UI/MainMenuWindow/CantContinue"),
                                   {Localize("UI/Public/Ok")});
}

// Without a run the setup opens at once, which is the way StartGame comes here. With one, the
// player is warned first, and the setup opens only on Start.
void MainMenuWindow::OnButton_NewStoryGame() {
    if (!Player::GetGameData()) return OpenRunSetup();
    const auto start = [this] {
        OpenRunSetup();
        SDKManager::Log("NewGame");
    };
    // Cancel needs no callback. The one for Start is tied to this window, because it uses the
    // window and the dialog might outlast it.
    GeneralDialogWindow::OpenWindow(Localize("UI/Public/Warning"),
                                    Localize("UI/MainMenuWindow/warningContent"),
                                    {Localize("UI/Public/Cancel"), Localize("UI/Public/Start")},
                                    {nullptr, GeneralDialogWindow::ButtonCallBack::Owned(this, start)});
}

void MainMenuWindow::OnButton_Endless() {
    OpenRunSetup();
}

void MainMenuWindow::OpenRunSetup() {
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    // The menu closes only once the setup is open. If that fails, the menu stays, so the player
    // isn't left without a screen.
    if (!status->OpenUI<SelectDifficultyWindow>()) return;
    status->CloseUI<MainMenuWindow>();
    // Opened while the door moved, the tasks would stay open below the run setup, out of reach.
    if (status->IsUIOpen<DailyTaskWindow>()) status->CloseUI<DailyTaskWindow>();
}

void MainMenuWindow::OnButton_GiveUp() {
    // Ok only sends the request. The door keeps its labels until GameOverData2Client or
    // GameData2Client arrives and OnOpen's listeners change them.
    NetErrorCodeWindow::OpenWindow(Localize("UI/MainMenuWindow/GiveUpGame"),
                                   Localize("UI/MainMenuWindow/GiveUp"),
                                   {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")},
                                   {[] { SendRecord(PlayerGiveUpGame2Server()); }});
}

void MainMenuWindow::UpdateNormalButton(bool end) {
    isStartAnim = false;
    ShowGiveUpBtn(Player::GetGameData() && !end);
}

void MainMenuWindow::ShowGiveUpBtn(bool show) {
    SetActive("door_GiveUp", show);
    if (show) {
        // With a run the start button sits at 20.6 to leave room for the give-up button at
        // -15.124; without one it stands alone at -30.8.
        SetAnchoredPosition("door_Start", 0.101f, 20.6f);
        SetAnchoredPosition("door_GiveUp", 0.101f, -15.124f);
        SetTextByLanguagePath("Text_GiveUp", "UI/MainMenuWindow/GiveUpGame");
    } else {
        SetAnchoredPosition("door_Start", -0.586f, -30.8f);
    }
    SetTextByLanguagePath("Text_Start",
                          show ? "UI/MainMenuWindow/ContinueGame" : "UI/MainMenuWindow/NewGame");
}

// --- The places around it

void MainMenuWindow::OpenStore() {
    // While the door opens, a tap is dropped, since the zoom ends in StartGame, which would change
    // the screen under the store. The buttons for pets, ranking, collection and mystery shop hold
    // to the same rule.
    if (!isStartAnim) ScreenOpener::Open<StoreWindow>();
}

void MainMenuWindow::OnButton_PetStore() {
    if (!isStartAnim) ScreenOpener::Open<PetsStoreWindow>([] { AudioPlayManager::PlaySFX2D("UI_WoodFall"); });
}

void MainMenuWindow::OnButton_RankingList() {
    if (!isStartAnim) ScreenOpener::Open<RankWindow>();
}

void MainMenuWindow::OnButton_Collect() {
    if (!isStartAnim) ScreenOpener::Open<CollectWindow>();
}

// The mystery shop sets its flag itself, so a second tap during the fade is noticed only at its end.
void MainMenuWindow::Button_ExpandStore() {
    if (isStartAnim || ExpandStoreWindow::isOpened) return;
    ScreenOpener::BehindFade([] {
        if (!ExpandStoreWindow::isOpened)
            ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ExpandStoreWindow>();
    });
}

void MainMenuWindow::OnButton_DailyTask() {
    // This button doesn't check isStartAnim, so the tasks can open while the door moves;
    // OpenRunSetup closes them for that reason.
    if (ApplicationStatusManager::GetCurrentAppStatus()->IsUIOpen<DailyTaskWindow>()) return;
    // The button's place relative to the UI root is turned into a UI position and moved 100 to the
    // left, as the point from which the tasks window animates. The value is static and has to be
    // set before OpenUI creates the window that uses it.
    const Vector3 fromRoot = GetPosition("Button_DailyTask", false) - m_uiRoot->GetPosition();
    DailyTaskWindow::c_animFromPos = WorldPosToUIPos(fromRoot, cameraKey) - Vector3(100, 0, 0);
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<DailyTaskWindow>();
}

void MainMenuWindow::OnButton_Setting() {
    if (!ApplicationStatusManager::GetCurrentAppStatus()->IsUIOpen<OptionWindow>())
        OptionWindow::OpenWindow();
}

void MainMenuWindow::OnButton_Quit() {
    NetworkManager::DisConnect();
    SDKManager::QuitApplication();
}

void MainMenuWindow::RedPointUpdate() {
    // The light stays off as long as there is no user data.
    const Ptr<UserData>& user = Player::GetUserData();
    GetGameObject("Button_DailyTask")
        ->FindBelow("DailyTask_Light")
        ->SetActive(user && user->IsHaveFinishTask());
}

// --- Door animations

void MainMenuWindow::OpenDoorAnim() {
    // Stays set until the callback in ZoomIn clears it, about 1.2 seconds later.
    isStartAnim = true;
    AudioPlayManager::PlaySFX2D(c_swordSound);
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Sword0"), std::nullopt, v3_SwordEndPos0, {.time = 0.1f}));
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Sword1"), std::nullopt, v3_SwordEndPos1,
                                     {.time = 0.1f, .delayTime = 0.05f}));
    // Both fades start at once and end at 0.1 seconds, while Sword1 flies from 0.05 to 0.15, so it
    // is invisible for the second half of its way.
    for (const char* sword : {"Sword0", "Sword1"})
        AddAnimData(AnimSystem::TguiAlpha(GetGameObject(sword), std::nullopt, 0, {.time = 0.1f}));
    Timer::DelayCallBack(this, c_leavesOpen, [this] { ShowClosedDoor(false); });
    Timer::DelayCallBack(this, c_zoomStart, {this, &MainMenuWindow::ZoomIn});
}

// While it moves, the model views show the door.
void MainMenuWindow::ShowClosedDoor(bool isShown) {
    SetActive("Shield", isShown);
    SetActive("Leaves", isShown);
}

void MainMenuWindow::ZoomIn() {
    const AnimOptions options{.time = 0.5f, .delayTime = 0.1f};
    // The three animations share delay and time and so end together. Only one carries the
    // callback, so that StartGame runs once.
    AnimOptions last = options;
    last.callBack = [this] {
        // Cleared before StartGame, so that the buttons work again if the menu stays open, as when
        // the run setup fails to open.
        isStartAnim = false;
        StartGame();
    };
    AddAnimData(AnimSystem::Scale(GetGameObject("RawImage_DoorLoop"), std::nullopt, Vector3(3), options));
    AddAnimData(AnimSystem::Move(GetGameObject(), std::nullopt, {0, 140, 0}, options));
    AddAnimData(AnimSystem::Scale(GetGameObject(), Vector3(1), Vector3(5), last));
}

void MainMenuWindow::CloseDoorAnim() {
    if (isStartAnim) return;
    // The flag is static and is cleared by the first call that gets here, so only that one skips
    // the animation. OnDoorClosed isn't raised then, so nothing may rely on it at the first
    // opening.
    if (std::exchange(isNoOpenAnim, false)) return;
    isStartAnim = true;
    const AnimOptions zoom{.time = 0.5f, .delayTime = 0.3f};
    // The way back starts with the ring at 5 and the window at 4, whatever ZoomIn left behind, and
    // brings both to 1.
    SetScale("RawImage_DoorLoop", 5, 5, 5);
    ShowClosedDoor(false);
    // The swords stay hidden until ReturnSwords shows them, so they don't hang in the view during
    // the zoom.
    SetActive("Sword0", false);
    SetActive("Sword1", false);
    AddAnimData(AnimSystem::Scale(GetGameObject("RawImage_DoorLoop"), std::nullopt, Vector3(1), zoom));
    AddAnimData(AnimSystem::Move(GetGameObject(), std::nullopt, {0, 0, 0}, zoom));
    AddAnimData(AnimSystem::Scale(GetGameObject(), Vector3(4), Vector3(1), zoom));
    // The closing effect starts at 0.6 seconds, while the zoom out still runs until 0.8.
    Timer::DelayCallBack(this, c_leavesClose, [this] {
        SetActive("RawImage_DoorClose", true);
        SetModelActive(EFX_doorClose, true);
    });
    Timer::DelayCallBack(this, c_swordsReturn, {this, &MainMenuWindow::ReturnSwords});
    Timer::DelayCallBack(this, c_doorShut, [this] { ShowClosedDoor(true); });
}

void MainMenuWindow::ReturnSwords() {
    const AnimOptions move{.time = 0.15f, .interp = InterpType::OutBack};
    AnimOptions last = move;
    last.callBack = [this] {
        // Runs at 1.4 + 0.15 = 1.55 seconds. The flag is cleared first, so that whoever listens to
        // OnDoorClosed finds the door at rest when asking IsDoorMoving.
        isStartAnim = false;
        OnDoorClosed();
    };
    AudioPlayManager::PlaySFX2D(c_swordSound);
    for (const char* sword : {"Sword0", "Sword1"}) {
        SetActive(sword, true);
        AddAnimData(AnimSystem::TguiAlpha(GetGameObject(sword), 0.0f, 1, {.time = 0.15f}));
    }
    // End and start swap roles here: the swords come from where OpenDoorAnim sends them. The
    // starting points are given explicitly, because in a newly created window the swords haven't
    // been pulled away before.
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Sword0"), v3_SwordEndPos0, v3_SwordStartPos0, move));
    AddAnimData(AnimSystem::TguiMove(GetGameObject("Sword1"), v3_SwordEndPos1, v3_SwordStartPos1, last));
}
