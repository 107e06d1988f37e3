#include "devtools/lan/login/LoginService.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/Folders.h"
#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/login/AESUtils.h"
#include "devtools/lan/services/LanHost.h"
#include "framework/util/Platform.h"

namespace SimpleNetManager {

using SimpleNetCore::NetDebug;

static constexpr int c_freeFailures = 3;
static constexpr float c_longestWait = 30;
static constexpr float c_forgetFailuresAfter = 600;

void LoginService::OnStart() {
    msgManager->RegisterMsgEvent<Login2Server>({this, &LoginService::OnLoginMsg});
    msgManager->RegisterMsgEvent<Logout2Server>({this, &LoginService::OnLogoutMsg});
    netManager->OnPeerConnected += {this, &LoginService::OnPeerConnected};
    netManager->OnPeerDisconnected += {this, &LoginService::OnPeerDisconnected};
}

// A stopped server reports no disconnections.
void LoginService::OnStop() {
    for (const Ptr<Player>& player : PlayerManager::GetAllPlayers())
        Logout(player);
}

void LoginService::OnUpdate(float deltaTime) {
    EndLongVisits(deltaTime);
    for (auto& entry : failures)
        entry.second.wait -= deltaTime;
    std::erase_if(failures, [](const auto& entry) { return entry.second.wait < -c_forgetFailuresAfter; });
    for (const NetMessageData& message : std::exchange(heldLogins, {})) {
        if (message.session->isClosed) continue;
        if (MustWait(*message.session))
            heldLogins.push_back(message);
        else
            Answer(message);
    }
}

void LoginService::EndLongVisits(float deltaTime) {
    std::erase_if(strangers, [&](Stranger& stranger) {
        if (stranger.session->isClosed || PlayerManager::IsLogin(stranger.session)) return true;
        stranger.time += deltaTime;
        if (stranger.time < LongestVisit) return false;
        netManager->EndConnection(*stranger.session, SimpleNetCore::EDisconnectReason::Timeout);
        return true;
    });
}

bool LoginService::MustWait(const Session& session) const {
    const auto found = failures.find(session.address);
    return found != failures.end() && found->second.wait > 0;
}

void LoginService::CountFailure(const Session& session) {
    Failures& known = failures[session.address];
    const int beyond = ++known.count - c_freeFailures;
    known.wait = beyond < 0 ? 0 : std::min(c_longestWait, std::exp2(float(beyond)));
}

void LoginService::OnLoginMsg(const NetMessageData& message) {
    // Its disconnection may have been handled already, and nothing would log it out again.
    if (message.session->isClosed) return;
    NetDebug::Log("接受到登陆消息!");
    if (!MustWait(*message.session)) return Answer(message);
    const bool isImpatient = std::ranges::any_of(
        heldLogins, [&](const NetMessageData& held) { return held.session.get() == message.session.get(); });
    if (!isImpatient) return heldLogins.push_back(message);
    netManager->EndConnection(*message.session, SimpleNetCore::EDisconnectReason::ConnectionRejected);
}

// Whoever gets one of the other answers has given the right password, or was not asked for it.
static bool IsGuess(uint32_t code) {
    return code != LoginCode::Success && code != LoginCode::AlreadyLoggedIn && code != LoginCode::NoHandler &&
           code != LoginCode::PlayerIdInUse;
}

void LoginService::Answer(const NetMessageData& message) {
    Ptr<Player> player;
    Login2Client answer;
    answer.code = Decide(*message.GetMessage<Login2Server>(), message.session, player);
    if (answer.code == LoginCode::Success) answer.playerID = player->playerID;
    answer.appData.serverAppName = Folders::GetProductName();
    answer.appData.serverAppVersion = Platform::GetApplicationVersion();
    answer.appData.bundleIdentifier = LanHost::packageIdentifier;
    netManager->Send(message.session, answer);
    if (IsGuess(answer.code)) CountFailure(*message.session);
    if (answer.code != LoginCode::Success) return;

    failures.erase(message.session->address);
    PlayerManager::AddPlayer(player);
    OnPlayerLogin(player);
    OnPlayerLoginAfter(player);
}

uint32_t LoginService::Decide(Login2Server login, const Ptr<Session>& session, Ptr<Player>& player) const {
    try {
        login.password = PasswordField::Open(login.password);
    } catch (...) {
        NetDebug::LogError("password Decrypt error:\n" + CurrentErrorText());
        return LoginCode::UnreadablePassword;
    }
    if (PlayerManager::IsLogin(session)) return LoginCode::AlreadyLoggedIn;
    if (!playerLoginHandler) return LoginCode::NoHandler;
    if (const uint32_t code = playerLoginHandler->LoginLogic(login, session, player)) return code;
    return PlayerManager::IsLogin(player->playerID) ? LoginCode::PlayerIdInUse : LoginCode::Success;
}

void LoginService::OnLogoutMsg(const NetMessageData& message) {
    const Ptr<Player> player = PlayerManager::GetPlayer(message.session);
    Logger::Log("服务端接收登出:" + player->playerID);
    Logout(player);
}

void LoginService::OnPeerDisconnected(const Ptr<Session>& session, const SimpleNetCore::EDisconnectInfo&) {
    if (const Ptr<Player> player = PlayerManager::GetPlayer(session)) Logout(player);
}

void LoginService::Logout(const Ptr<Player>& player) {
    PlayerManager::RemovePlayer(player);
    OnPlayerLogout(player);
    netManager->Send(player->session, Logout2Client());
}

}  // namespace SimpleNetManager
