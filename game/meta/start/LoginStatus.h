#pragma once

#include <map>

#include "framework/core/IApplicationStatus.h"
#include "framework/ui/WindowOpening.h"
#include "framework/util/FlowItemBase.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RunRecords.h"
#include "network/InputNetworkEvents.h"
#include "network/region/SelectNetworkData.h"
#include "network/window/NetworkWaitConnetWindow.h"
#include "platform/sdk/SDKTypes.h"

class LoginWindow;
class TimerEvent;

// The login screen, and what the session as a whole lives on: it sets up the connection once, and for the
// rest of the process answers to its breaks, to logins and logouts, and to the player's data that follow a
// login.
class LoginStatus : public IApplicationStatus {
public:
    void OnCreate() override;
    void OnEnterStatus() override;
    void OnExitStatus() override;

private:
    void StartNetwork();
    void ListenToRecords();

    // --- The server
    void OnSelectServerLocal(const CallBack<const Ptr<SelectNetworkData>&>& completion);
    void OnSelectServerCompleted(const Ptr<SelectNetworkData>& server) { ConnectNetwork(server); }
    // Offers to try again when no server was found.
    static void OnServerChoiceFinished(FlowItemBase& step, const std::string& error);
    void ConnectNetwork(const Ptr<SelectNetworkData>& select);
    void OnNetworkConenctStatus(const Ptr<InputNetworkConnectStatusEvent>& e);
    void OnConnectionLost();
    void UncoverIfRestored();
    void RepeatRelogin();
    void OnStatusChange(IApplicationStatus& status);

    // --- The login
    Routine AutoLogin();
    void StartAutoLogin();
    void HideWaiting();
    void ReopenAccountPanel();
    void RceviceLoginEvent(const OnLoginInfo& info);
    void OnLoginEvent(const Ptr<UserLogin2Client>& e);
    void OnLogoutEvent();
    void FailSignIn();
    void LimitWait(float seconds, void (LoginStatus::*onTimeout)());
    void CancelSignInTimeout();
    static void CheckFirstLogin();

    // --- The player's data
    void OnUseDataEvent(const Ptr<UserData2Client>& e);
    static bool IsFightEndingRun();
    void OnGameDataEvent(const Ptr<GameData2Client>& e);
    void ContinueAfterRelogin();
    void ReceviceMessageErrorCode(const Values& args);
    void ShowError(const std::string& text);

    std::map<std::string, WindowOpening> errorDialogs;  // by their text
    Ptr<TimerEvent> signInTimeout;  // until the run data, from the accepted login or the sent relogin on
    Ref<NetworkWaitConnetWindow> connetWindow;
    bool hasServer = false;
    bool isBreakConenct = false;
    bool hasSignedOut = false;       // and the login screen has not come yet
    bool isCovered = false;          // by connetWindow
    bool isReloginPending = false;   // until its run has come
    bool isReloginRepeated = false;  // on a new connection, because there was no answer
    bool reLoginState = false;       // the last login only took up the session again
    bool directlyLogin = false;
};
BOOST_DESCRIBE_STRUCT(LoginStatus, (IApplicationStatus), ())
