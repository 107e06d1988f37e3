/*
 * Keeps the real-name status and the adult flag that the platform reports, and sends them to the
 * server at login, when a verification starts and whenever the timer runs out. The server's answer
 * goes out as a RealNameLimitEvent, whose listeners act on it. If the feature is switched off,
 * Init subscribes to nothing, so neither logins nor frames reach this class.
 */
#include "game/flow/services/RealNameManager.h"

#include "base/GameTime.h"
#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/services/RealNameLimitEvent.h"
#include "game/model/records/NoticeRecords.h"
#include "platform/sdk/SDKManager.h"

RealNameManager& RealNameManager::GetInstance() {
    // Lives until the program ends, so the pointer that Init hands to the delegates stays valid.
    static RealNameManager instance;
    return instance;
}

void RealNameManager::Init() {
    // Only the exact text "true" switches the feature on; a missing property counts as "false".
    openRealName = SDKManager::GetProperties("OpenRealName", "false") == "true";
    Logger::Log(Concat("openRealName", openRealName));
    if (!openRealName) return;
    ApplicationCallbacks::s_OnApplicationUpdate += {this, &RealNameManager::OnUpdate};
    SDKManager::RealNameCallBack += {this, &RealNameManager::OnRealNameCallBack};
    LoginGameController::OnUserLogin += {this, &RealNameManager::OnLoginEvent};
    LoginGameController::OnUserLogout += {this, &RealNameManager::OnLogoutEvent};
    SDKManager::RealNameLogoutCallBack += {this, &RealNameManager::OnNeedLogout};
    GlobalEvent::AddTypeEvent<RequestRealNameState2Client>({this, &RealNameManager::OnRequestRealNameResult});
    InitOnlineTimer();
}

void RealNameManager::SetRealNameStatus(RealNameStatus status) {
    Logger::Log(Concat("Set RealNameStatus:", status));
    realNameStatus = status;
}

void RealNameManager::StartRealNameAttestation() {
    // Only a player known to be unverified gets the platform's dialog; in other states the call
    // just leaves a warning.
    if (!openRealName || realNameStatus != RealNameStatus::NotRealName)
        return Logger::Warning(Concat("StartRealNameVerify useless: openRealName is", openRealName,
                                      " realNameStatus is ", realNameStatus));
    SDKManager::StartRealNameAttestation();
    TestRealNameStatus();
}

// --- Asking the platform and the server

RealNameStatus RealNameManager::GetRealNameStatusFromSDK() {
    // With the feature off the status is NotNeed, which also keeps OnlineTimer from counting.
    SetRealNameStatus(openRealName ? SDKManager::GetRealNameType() : RealNameStatus::NotNeed);
    Logger::Log(
        Concat("GetRealNameStatusFromSDK :openRealName ", openRealName, " realNameStatus:", realNameStatus));
    return realNameStatus;
}

void RealNameManager::ReadSDK() {
    GetRealNameStatusFromSDK();
    isAdult = SDKManager::IsAdult();
}

void RealNameManager::TestRealNameStatus() {
    ReadSDK();
    AskServerOnlineTime();
}

void RealNameManager::AskServerOnlineTime() {
    // The status of anyone but a verified adult may have changed since the last look, so it is
    // read again before it is sent.
    if (!IsVerifiedAdult()) ReadSDK();
    Logger::Warning(Concat("AskServerOnlineTime", realNameStatus, isAdult));
    RequestRealNameState2Server::RequestRealName(realNameStatus, isAdult);
}

void RealNameManager::OnlineTimer() {
    // No countdown for those who need no check, and none while the timer is negative.
    if (realNameStatus == RealNameStatus::NotNeed || IsVerifiedAdult() || onlineTimer < 0) return;
    onlineTimer -= GameTime::GetDeltaTime();
    // With 0.01 seconds left, a frame of 0.016 takes the timer below zero and the server is asked
    // in that frame.
    if (onlineTimer >= 0) return;
    // Without the reset the negative value would stop the countdown for good at the check above.
    ResetOnlineTimer();
    AskServerOnlineTime();
}

// --- What they report

void RealNameManager::OnLoginEvent(const Ptr<UserLogin2Client>& t) {
    Logger::Log(Concat("RealNameManager OnLoginEvent code:", t->code, " reloginState:", t->reloginState));
    // A failed login has no user to report, and a relogin goes on with the status already held.
    if (t->code != 0 || t->reloginState) return;
    // The platform learns the user first, so that the status read next belongs to that user.
    SDKManager::RealNameLogin(t->user->userID);
    TestRealNameStatus();
}

void RealNameManager::OnLogoutEvent() {
    SDKManager::RealNameLogout();
    // Stops the countdown, so the timer sends no questions after a logout.
    SetRealNameStatus(RealNameStatus::NotNeed);
}

void RealNameManager::OnRealNameCallBack(const RealNameData& info) {
    Logger::Log(Concat("OnRealNameCallBack", info.realNameStatus, " isAdult:", info.isAdult));
    // Only stores the result; the server hears of it with the next request.
    SetRealNameStatus(info.realNameStatus);
    isAdult = info.isAdult;
}

void RealNameManager::OnNeedLogout() {
    Logger::Log("========RealNameManager OnNeedLogout");
    LoginGameController::Logout();
}

void RealNameManager::OnRequestRealNameResult(const Ptr<RequestRealNameState2Client>& e) {
    // The event carries the server's view of status and age; the fields held here aren't changed
    // by it.
    RealNameLimitEvent::Dispatch(e->onlineTime, e->night, e->canPlay, e->realNameStatus, e->adult);
}
