/*
 * Takes a login through its two stages, the platform and the game server. Login starts the
 * platform's timer; SDKLoginCallBack stops it and sends the message, and the server's answer
 * arrives in OnUserLoginEvent. LogonUpdate runs both timers: a silent platform becomes a failed
 * login, a silent server a cut connection, after which EndReconnect leads to ReLogin. Init has to
 * run first, since it connects these handlers.
 */
#include "game/flow/LoginGameController.h"

#include "base/GameTime.h"
#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "base/MD5Utils.h"
#include "base/PlainText.h"
#include "framework/core/GameDataMonitor.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/meta/start/OfferedLogins.h"
#include "network/AutoReconnectController.h"
#include "network/JsonMessageProcessingController.h"
#include "network/NetworkManager.h"
#include "network/ResendMessageManager.h"
#include "platform/sdk/SDKManager.h"

// The two managers are set up on every call, but the handlers below are added only once; a second
// set would treat each answer twice.
void LoginGameController::Init() {
    ResendMessageManager::Init();
    AutoReconnectController::Init();
    if (isInit) return;
    isInit = true;
    GlobalEvent::AddTypeEvent<UserLogin2Client>([](const Ptr<UserLogin2Client>& e) { OnUserLoginEvent(e); });
    GlobalEvent::AddTypeEvent<UserLogout2Client>(
        [](const Ptr<UserLogout2Client>& e) { OnUserLogoutEvent(e); });
    OnUserLogin += &ResendMessageManager::OnUserLogin;
    AutoReconnectController::EndReconnect += &LoginGameController::ReLogin;
    ApplicationCallbacks::s_OnApplicationUpdate += &LoginGameController::LogonUpdate;
}

void LoginGameController::Login(LoginPlatform loginPlatform, const std::string& accountID,
                                const std::string& pw, const std::string& custom) {
    // Pressed twice, it still hears the answer once.
    SDKManager::LoginCallBack -= &SDKLoginCallBack;
    SDKManager::LoginCallBack += &SDKLoginCallBack;
    platformTimer = c_platformTimer;
    // Stored before the platform answers, because WatchPlatform needs it to report which one
    // stayed silent.
    playerLoginPlatform = loginPlatform;
    const std::string account(PlainText::Trim(accountID));
    // Trimmed before hashing, so a space typed before or after the password does not change the
    // digest.
    const std::string digest = MD5Utils::GetObjectMD5(std::string(PlainText::Trim(pw)));
    SDKManager::LoginByPlatform(loginPlatform, account + "|" + digest + "|" + custom);
}

// Ends the platform stage, either with a real answer or with the one that WatchPlatform makes up,
// in which only the platform is filled in.
void LoginGameController::SDKLoginCallBack(const OnLoginInfo& info) {
    platformTimer = 0;
    SDKManager::LoginCallBack -= &SDKLoginCallBack;
    // Listeners hear of a failure too; only a success goes on to the server.
    OnSDKLoginCallBack(info);
    if (!info.isSuccess) return;
    isClickLogin = true;
    playerLoginPlatform = info.loginPlatform;
    SendLoginMsg(MakePtr<UserLogin2Server>(
        UserLogin2Server::GetLoginMessage(info.loginPlatform, info.accountId, info.password)));
}

// A given message is stored and sent as a first login. Null sends the stored one again, so there
// must be one. The repeat counts as a relogin only if the player was already logged in; a first
// login that got no answer stays a first login.
void LoginGameController::SendLoginMsg(const Ptr<UserLogin2Server>& msg) {
    reSendTimer = c_reSendTimer;
    if (msg) loginMsg = msg;
    loginMsg->reloginState = !msg && isLogin;
    Logger::Log(Concat("SendLoginMsg -->", loginMsg->reloginState));
    JsonMessageProcessingController::SendMessage(*loginMsg);
}

// Under a logout, a local answer is dispatched in place of the server's, so the same handler
// cleans up.
void LoginGameController::ReLogin() {
    // The server may have taken the key back before the connection broke.
    if (isSigningOut) return MakePtr<UserLogout2Client>()->DispatchMessage();
    // A refusal leaves loginMsg in place, so its presence alone is not enough. Both flags are down
    // after a refusal, whereas a login still waiting for its answer has isClickLogin set.
    const bool wasRefused = !isLogin && !isClickLogin;
    if (loginMsg && !wasRefused) SendLoginMsg(nullptr);
}

void LoginGameController::Logout() {
    // Without a login there is no logout to wait for; the message is sent all the same.
    isSigningOut = isLogin;
    reSendTimer = c_reSendTimer;
    JsonMessageProcessingController::SendMessage(UserLogout2Server());
}

// A platform that never answers has failed. The player can try another one.
void LoginGameController::WatchPlatform() {
    // At zero or below, no platform is being waited for.
    if (platformTimer <= 0) return;
    platformTimer -= GameTime::GetDeltaTime();
    if (platformTimer > 0) return;
    Logger::Warning("No answer from " + EnumName(playerLoginPlatform));
    SDKLoginCallBack({.loginPlatform = playerLoginPlatform});
}

void LoginGameController::LogonUpdate() {
    WatchPlatform();
    // A relogin is not timed here: isLogin is still true then, so the second part is false.
    const bool isWaiting = isSigningOut || (isClickLogin && !isLogin);
    if (!isWaiting || reSendTimer <= 0) return;
    reSendTimer -= GameTime::GetDeltaTime();
    // With 0.01 seconds left, a frame of 0.02 gives -0.01 and cuts the connection. The check above
    // then returns early until a new message or logout restarts the timer, so one wait cuts it
    // only once.
    if (reSendTimer <= 0) NetworkManager::DisConnect();
}

void LoginGameController::ShowUser(const Ptr<User>& user) {
    // The key alone opens the account, so developers see a copy without it.
    const Ptr<User> shown = MakePtr<User>(*user);
    // An empty key stays empty, so a missing key can be told from a hidden one.
    if (!shown->typeKey.empty()) shown->typeKey = "***";
    GameDataMonitor::PushData("User", shown, "玩家数据");
    GameInfoCollecter::AddPlayerInfoValue("IsLogin", true);
    GameInfoCollecter::AddPlayerInfoValue("UserID", user->userID);
    GameInfoCollecter::AddPlayerInfoValue("LoginType", user->loginType);
    GameInfoCollecter::AddPlayerInfoValue("NickName", user->nickName);
    GameInfoCollecter::AddPlayerInfoValue("TypeKey", shown->typeKey);
    GameInfoCollecter::AddPlayerInfoValue("PlayTime", user->playTime);
    GameInfoCollecter::AddPlayerInfoValue("TotalLoginDays", user->totalLoginDays);
}

void LoginGameController::OnUserLoginEvent(const Ptr<UserLogin2Client>& e) {
    if (e->code == 0 && !e->user) e->code = 1;  // no login without a user: the general error
    if (e->code == 0) {
        ShowUser(e->user);
        SDKManager::UserID = e->user->userID;
        isLogin = true;
    }
    // Listeners run after isLogin is set but before isClickLogin is cleared. When a first login is
    // refused, IsAwaitingLogin is therefore still true for them.
    OnUserLogin(e);
    // The rest belongs to a first login. A repeated one leaves isClickLogin and the stored key as
    // they are.
    if (e->reloginState) return;
    isClickLogin = false;
    if (e->code != 0) {
        Logger::Error(Concat("Login error code:", e->code));
        return;
    }
    ResendMessageManager::startResend = true;
    // Later relogins send the stored message, so it takes over the key from this answer.
    if (loginMsg) loginMsg->typeKey = e->user->typeKey;
    SDKManager::LogLogin(e->user->userID);
}

void LoginGameController::OnUserLogoutEvent(const Ptr<UserLogout2Client>& e) {
    isLogin = isClickLogin = isSigningOut = false;
    ResendMessageManager::startResend = false;
    // With no stored message, ReLogin sends nothing on the next connection.
    loginMsg = nullptr;
    SDKManager::LoginOut(EnumName(playerLoginPlatform));
    GameInfoCollecter::AddPlayerInfoValue("IsLogin", false);
    OnUserLogout(e);
}

// Fills the list in either case. An automatic login takes the first entry, without account or
// password; an empty list returns before front() is reached.
bool LoginGameController::CheckAutoLoginOrGetLoginPlatforms(std::vector<Ptr<LoginConfigData>>& platforms) {
    platforms = GetOfferedLogins<LoginConfigData>();
    const std::string directly = SDKManager::GetProperties("DirectlyLogin", "false");
    if (platforms.empty() || !PlainText::IsSameWord(PlainText::Trim(directly), "true")) return false;
    Login(platforms.front()->m_loginName, "", "", platforms.front()->m_CustomInfo);
    return true;
}
