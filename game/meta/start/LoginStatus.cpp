#include "game/meta/start/LoginStatus.h"

#include "base/PlainText.h"
#include "base/Utf8.h"
#include "framework/core/ApplicationManager.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/core/GameDataMonitor.h"
#include "framework/core/KestroBehaviourRuntime.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/input/InputManager.h"
#include "framework/util/time/DateTime.h"
#include "framework/util/time/Timer.h"
#include "game/cards/hand/CardContainer.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/FightStatus.h"
#include "game/flow/DeviceReport.h"
#include "game/flow/ForgetPlayer.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/flow/run/RunRequests.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "game/meta/start/LogoWindow.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/records/ResultCodes.h"
#include "game/model/run/GameTempData.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "network/JsonMessageProcessingController.h"
#include "network/NetworkManager.h"
#include "network/region/SelectServerFlowItem.h"
#include "network/service/JsonNetworkService.h"
#include "network/transport/SocketService.h"
#include "network/window/SelectNetworkWindow.h"
#include "platform/sdk/CrashReportManager.h"
#include "platform/sdk/SDKManager.h"

static constexpr float c_signInTimeout = 15;
static constexpr float c_reloginTimeout = 8;
static constexpr size_t c_longestErrorDetail = 300;  // characters
static constexpr size_t c_mostErrorDialogs = 5;

// --- Set up once

void LoginStatus::OnCreate() {
    Logger::Log(SDKManager::GetPackageIdentifier());
    CardContainer::Create();  // developers may start behind the logos
    ApplicationStatusManager::CreateStatus<MainStatus>();
    ListenToRecords();
    InputManager::AddListener<InputNetworkConnectStatusEvent>({this, &LoginStatus::OnNetworkConenctStatus});
    StartNetwork();
    connetWindow = UIManager::OpenUIWindow<NetworkWaitConnetWindow>();
    GlobalEvent::AddEvent("ErrorCodeMessage", {this, &LoginStatus::ReceviceMessageErrorCode});

    LoginGameController::OnSDKLoginCallBack += {this, &LoginStatus::RceviceLoginEvent};
    LoginGameController::OnUserLogin += {this, &LoginStatus::OnLoginEvent};
    LoginGameController::OnUserLogout += {this, &LoginStatus::OnLogoutEvent};
    ApplicationStatusManager::OnStatusChangeCallBack += {this, &LoginStatus::OnStatusChange};
    OptionWindow::InitFPSData();

    const auto serverStep = GamePrepareFlowController::GetFlowManager().GetFlowItem<SelectServerFlowItem>();
    serverStep->OnSelectServerCompleted += {this, &LoginStatus::OnSelectServerCompleted};
    serverStep->OnSelectServerLocal += {this, &LoginStatus::OnSelectServerLocal};
    serverStep->OnFinished += &LoginStatus::OnServerChoiceFinished;
}

void LoginStatus::StartNetwork() {
    NetworkManager::Init<JsonNetworkService, SocketService>();
    NetworkManager::InitHeartBeat<JsonHeartBeatService>(2500);
    JsonMessageProcessingController::Init();
    RunRequests::Init();
}

void LoginStatus::ListenToRecords() {
    GlobalEvent::AddTypeEvent<UserData2Client>({this, &LoginStatus::OnUseDataEvent});
    GlobalEvent::AddTypeEvent<GameData2Client>({this, &LoginStatus::OnGameDataEvent});
}

// --- The login screen

void LoginStatus::OnEnterStatus() {
    hasSignedOut = false;
    ForgetPlayer();
    AudioGroupSystem::Play("Loading");  // who signs out in a fight leaves its music too
    LogoWindow::OpenWindow();
    // Developers choose the server first.
    if (ApplicationManager::GetAppMode() != AppMode::Developing || hasServer) OpenUI<LoginWindow>();
    const std::string directlyLoginStr = SDKManager::GetProperties("DirectlyLogin", "false");
    Logger::Log("directlyLoginStr:" + directlyLoginStr);
    directlyLogin = PlainText::IsSameWord(PlainText::Trim(directlyLoginStr), "true");
    if (directlyLogin) StartAutoLogin();
}

void LoginStatus::OnExitStatus() {
    LogoWindow::CloseWindow();
}

void LoginStatus::StartAutoLogin() {
    KestroBehaviourRuntime::GetInstance().StartRoutine(AutoLogin());
}

Routine LoginStatus::AutoLogin() {
    const Ref<LoginWindow> window = GetUI<LoginWindow>();
    if (!window || window->GetItems().empty()) co_return;
    window->ShowWaiting(true);
    window->ShowItems(false);
    while (!NetworkManager::IsConnect())
        co_await WaitFrame();
    co_await WaitSeconds(0.5f);
    Logger::Log("AutoLogin===>>>");
    // The player may have left the screen in the meantime.
    if (GetUI<LoginWindow>() == window) window->ClickLoginButtonItem(0);
}

void LoginStatus::HideWaiting() {
    const Ref<LoginWindow> window = GetUI<LoginWindow>();
    if (!window) return;
    window->ShowWaiting(false);
    window->ShowItems(true);  // an automatic login has hidden them
}

// --- The server

void LoginStatus::OnSelectServerLocal(const SelectServerFlowItem::ServerCallBack& completion) {
    const Ref<SelectNetworkWindow> window = OpenUI<SelectNetworkWindow>();
    window->Init(
        DataGenerateManager<SelectNetworkData>::GetAllDataList(),
        SelectNetworkWindow::SelectCallBack::Owned(this, [=, this](const Ptr<SelectNetworkData>& server) {
            CloseUI(window);
            completion(server);
            if (!GetUI<LoginWindow>()) OpenUI<LoginWindow>();
        }));
}

void LoginStatus::OnServerChoiceFinished(FlowItemBase&, const std::string& error) {
    if (error.empty()) return;
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Error"), Localize("UI/LoginWindow/NoServer"),
                                   {Localize("UI/HotUpdateWindow/ReTry")},
                                   {[] { GamePrepareFlowController::RetryCurrenStatus(); }});
}

void LoginStatus::ConnectNetwork(const Ptr<SelectNetworkData>& select) {
    hasServer = true;
    SDKManager::Log("act_connect_server_login");
    GameDataMonitor::PushData("Server", select, "连接服务器");
    Logger::Log(Concat("连接网络：", select->m_serverIP, ":", select->m_port));
    NetworkManager::SetServer(select->m_serverIP, select->m_port);
    NetworkManager::Connect();
}

void LoginStatus::OnNetworkConenctStatus(const Ptr<InputNetworkConnectStatusEvent>& e) {
    if (e->m_status == NetworkState::ConnectBreak || e->m_status == NetworkState::FaildToConnect)
        OnConnectionLost();
    if (e->m_status != NetworkState::Connected) return;
    isBreakConenct = false;
    isReloginPending = LoginGameController::IsLogin();
    if (isReloginPending) LimitWait(c_reloginTimeout, &LoginStatus::RepeatRelogin);
    UncoverIfRestored();
    CardContainer::GetInstance()->ReSetDrawCard();
    SDKManager::Log("act_connect_server_login_succeed");
}

void LoginStatus::OnConnectionLost() {
    SDKManager::Log("act_connect_server_login_failed");
    if (isBreakConenct) return;
    isBreakConenct = isCovered = true;
    CancelSignInTimeout();
    connetWindow->StartReconent();
    CardContainer::GetInstance()->StopDrawCard(true);
}

// Until the account and the run have come again and the room stands, a tap would go to a screen of the past.
void LoginStatus::UncoverIfRestored() {
    if (isBreakConenct || isReloginPending || ApplicationStatusManager::IsSwitching()) return;
    if (!std::exchange(isCovered, false)) return;
    connetWindow->StopShowWindow();
}

// The connection stands, but the server does not answer the relogin. A new connection gets one more chance.
void LoginStatus::RepeatRelogin() {
    if (std::exchange(isReloginRepeated, true)) return FailSignIn();
    NetworkManager::DisConnect();
}

void LoginStatus::OnStatusChange(IApplicationStatus& status) {
    UncoverIfRestored();
    // After a logout the old screen can still lead on before the login screen has come.
    if (hasSignedOut && &status != this) ApplicationStatusManager::EnterStatus<LoginStatus>();
}

// --- The login

// The answer's account and password open the account, so only what is harmless is told.
void LoginStatus::RceviceLoginEvent(const OnLoginInfo& info) {
    Logger::Log(Concat("RceviceLoginSDKEvent：", EnumName(info.loginPlatform), " ", info.isSuccess, " ",
                       EnumName(info.error), " ", info.sdkError));
    if (info.isSuccess) return;
    HideWaiting();
    std::string hint = "UI/Public/LoginFail";
    if (info.error == LoginErrorEnum::GameCenterNotOpen) hint = "UI/Public/GameCenterNotOpen";
    if (info.error == LoginErrorEnum::NoInstallApp) hint = "UI/HotUpdateWindow/NoWX";
    MiniHintWindow::ShowHint(hint);
    Logger::Log(Concat("登录SDK不成功directlyLogin：", directlyLogin));
    if (!directlyLogin) return;
    Logger::Log("directlyLogin重新登录SDK");
    StartAutoLogin();
}

void LoginStatus::OnLoginEvent(const Ptr<UserLogin2Client>& e) {
    if (e->code != 0) {
        HideWaiting();
        if (e->code == ErrorCodeDefine::Login_WrongAccountOrPassword) ReopenAccountPanel();
        SDKManager::Log("act_verify_failed");
        SDKManager::Log("act_login_failed");
        // The session could not be taken up again: everything goes on as after a logout.
        if (isReloginPending || !ApplicationStatusManager::IsHeadingTo<LoginStatus>())
            MakePtr<UserLogout2Client>()->DispatchMessage();
        return;
    }
    reLoginState = e->reloginState;
    if (reLoginState) {
        Player::user->nickName = e->user->nickName;  // the answer to a new name may have been lost
        return;
    }
    CancelSignInTimeout();
    SDKManager::Log("act_verify_success");
    SDKManager::Log("act_login_success");
    CheckFirstLogin();
    Player::user = e->user;
    Player::SetUserData(nullptr);
    LimitWait(c_signInTimeout, &LoginStatus::FailSignIn);
    GameTempData::GetInstance().isNewPlayer = e->newPlayerState;
    SDKManager::Log("PlayerLogin", {{"ID", e->user->userID}});
    CrashReportManager::GetInstance().Init(SDKManager::GetProperties("CrashReportAndroidID", ""),
                                           SDKManager::GetProperties("CrashReportIOSID", ""),
                                           SDKManager::GetProperties("ChannelName", ""), e->user->userID);
    DeviceInfo2Server device;
    device.datas = GetDeviceReport();
    JsonMessageProcessingController::SendMessage(device);
}

// What was typed can be put right there.
void LoginStatus::ReopenAccountPanel() {
    const Ref<LoginWindow> window = GetUI<LoginWindow>();
    if (window && LoginGameController::GetPlayerLoginPlatform() == LoginPlatform::AccountLogin)
        window->ShowInputPanal(true);
}

void LoginStatus::CheckFirstLogin() {
    const int64_t now = DateTime::GetNowTicks();
    int64_t last = 0;
    try {
        last = PlainText::ToInteger(Preferences::GetString("lastLoginTime"));
    } catch (const Error&) {
        // Never written, or damaged: this counts as the first login.
    }
    if (last / DateTime::TicksPerDay == now / DateTime::TicksPerDay) return;
    SDKManager::Log("act_login_first");
    Preferences::SetString("lastLoginTime", std::to_string(now));
}

void LoginStatus::LimitWait(float seconds, void (LoginStatus::*onTimeout)()) {
    CancelSignInTimeout();
    signInTimeout = Timer::DelayCallBack(seconds, true, [this, onTimeout] {
        signInTimeout = nullptr;
        (this->*onTimeout)();
    });
}

void LoginStatus::CancelSignInTimeout() {
    if (signInTimeout) Timer::DestroyTimer(std::exchange(signInTimeout, nullptr));
}

// The account or the run is missing or can't be used.
void LoginStatus::FailSignIn() {
    MakePtr<UserLogout2Client>()->DispatchMessage();
    HideWaiting();
    ShowError(Localize("UI/Public/LoginFail"));
}

void LoginStatus::OnLogoutEvent() {
    CancelSignInTimeout();
    isReloginPending = false;
    // Open questions go now, because the message that says why the session has ended may come next.
    while (const Ref<NetErrorCodeWindow> question = UIManager::GetUI<NetErrorCodeWindow>())
        question->Close();
    GamePlayerStateWindow::CloseWinow();
    ApplicationStatusManager::EnterStatus<LoginStatus>();
    hasSignedOut = ApplicationStatusManager::IsSwitching();
    UncoverIfRestored();
    // Only a login that has failed ends on this screen, and no window shows its player.
    if (!hasSignedOut) ForgetPlayer();
}

// --- The player's data

void LoginStatus::OnUseDataEvent(const Ptr<UserData2Client>& e) {
    if (!LoginGameController::IsLogin()) return;
    if (!e->userData) return Logger::Error("The server has sent no account.");
    Player::SetUserData(e->userData);
    Player::showProbability = e->showProbability;
    CollectWindow::ReSetNewPlayer();  // a reconnection replaces the cards without a logout
    CollectWindow::InitAllCardData();
    GameDataMonitor::PushData("UserData", e->userData);
    Logger::Log(Concat("移除广告状态：", e->userData->AdsRemove));
}

// The server has ended the run, but the player still sees the end of its fight and hears the talk after it.
// They lead on to the settlement, which shows this run.
bool LoginStatus::IsFightEndingRun() {
    return GameFlowController::GetCurrentTarget() == GameFlowTargetType::GameOver &&
           ApplicationStatusManager::IsHeadingTo<FightStatus>();
}

void LoginStatus::OnGameDataEvent(const Ptr<GameData2Client>& e) {
    if (!LoginGameController::IsLogin()) return;
    CancelSignInTimeout();
    const bool isStillEnding = reLoginState && !e->gameData && IsFightEndingRun();
    if (!Player::GetUserData() || !Guard("The run can't be used: ", [&] {
            if (!isStillEnding) Player::SetGameData(e->gameData);
        }))
        return FailSignIn();
    GuideSyetem::GetInstance().CheckGuideRecordNetEndLocal();
    isReloginPending = isReloginRepeated = false;
    if (reLoginState) {
        if (!isStillEnding) ContinueAfterRelogin();
        return UncoverIfRestored();
    }
    ApplicationStatusManager::EnterStatus<MainStatus>();
    // The main menu reads it when the fade has covered the screen.
    GameTempData::GetInstance().isNewLogin = true;
    Logger::Log(Concat("OnGameDataEvent -->", reLoginState));
}

void LoginStatus::ContinueAfterRelogin() {
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run && UIManager::GetUI<LoseWindow>()) return;  // the player is still reading the settlement
    if (!run || ApplicationStatusManager::IsHeadingTo<LoginStatus>()) {
        ApplicationStatusManager::EnterStatus<MainStatus>();
    } else if (ApplicationStatusManager::IsHeadingTo<MainStatus>()) {
        const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
        // From its second page, it returns to the first.
        for (int page = 0; page < 2; ++page)
            if (const auto window = status->GetUI<SelectDifficultyWindow>()) window->BtnReturn();
    } else {
        MapNodeIntoRoomSystem::IntoRoom(MapDataUtils::GetMapNode(run->mapRuntimeData->currentPlayNode));
        GuideSyetem::GetInstance().RestartInFightStatus();
    }
}

// --- Refusals of the server

void LoginStatus::ReceviceMessageErrorCode(const Values& args) {
    const auto& message = *args.at(0).Get<Ptr<CodeMessageBase>>();
    if (message.code == 0) return;
    SDKManager::Log("act_net_error");
    // A newer server may know codes that this build has no words for.
    const std::string key = Concat("ErrorCodeMessage/", message.code);
    std::string text = Localize(LanguageManager::ContainsFullKeyName(key) ? key : "ErrorCodeMessage/1");
    const std::u32string detail = ToCharacters(message.e.substr(0, 4 * c_longestErrorDetail));
    if (!detail.empty()) text += " : " + FromCharacters(detail.substr(0, c_longestErrorDetail));
    ShowError(text);
}

// A flood of errors opens a few dialogs, and none twice.
void LoginStatus::ShowError(const std::string& text) {
    std::erase_if(errorDialogs, [](const auto& entry) { return !entry.second.IsOpen(); });
    if (errorDialogs.contains(text) || errorDialogs.size() >= c_mostErrorDialogs) return;
    errorDialogs[text] =
        NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Error"), text, {Localize("UI/Public/Ok")});
}
