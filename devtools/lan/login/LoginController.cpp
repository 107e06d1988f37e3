#include "devtools/lan/login/LoginController.h"

#include "devtools/lan/login/AESUtils.h"
#include "devtools/lan/login/PlayerManager.h"

namespace SimpleNetManager {

void LoginController::OnInit() {
    msgManager->RegisterMsgEvent<Login2Client>({this, &LoginController::OnLoginMsg});
    msgManager->RegisterMsgEvent<Logout2Client>({this, &LoginController::OnLogoutMsg});
    netManager->OnNetConnectStateChange += {this, &LoginController::OnConnectState};
}

void LoginController::OnStop() {
    if (!netManager) return;  // added before the client's Init
    msgManager->UnregisterMsgEvent<Login2Client>({this, &LoginController::OnLoginMsg});
    msgManager->UnregisterMsgEvent<Logout2Client>({this, &LoginController::OnLogoutMsg});
    netManager->OnNetConnectStateChange -= {this, &LoginController::OnConnectState};
    RemovePlayer();
}

void LoginController::LoginByAccount(const std::string& loginKey, const std::string& loginPassword) {
    Login2Server login;
    login.key = loginKey;
    login.password = PasswordField::Build(loginPassword);
    key = login.key;
    password = loginPassword;
    Logger::Log(Concat("Send Res:", netManager->Send(login)));
}

void LoginController::ReLogin() {
    if (!key) return Logger::Error("No record key password to login!");
    LoginByAccount(*key, password);
}

void LoginController::Logout() {
    if (isLogin) netManager->Send(Logout2Server());
}

void LoginController::OnLoginMsg(const NetMessageData& message) {
    const Ptr<Login2Client> answer = message.GetMessage<Login2Client>();
    if (answer->code == LoginCode::Success && !message.session->isClosed) {
        isLogin = true;
        const auto player =
            MakePtr<Player>(message.session, answer->playerID.empty() ? "001" : answer->playerID);
        player->AddData(MakePtr<AppData>(answer->appData));
        PlayerManager::AddOwnPlayer(player);
    }
    Onlogin(*answer);
    Logger::Log(Concat("登录返回:", answer->code));
}

void LoginController::OnLogoutMsg(const NetMessageData& message) {
    Logger::Log("客户端接收登出");
    if (!isLogin) return;
    OnLogout(*message.GetMessage<Logout2Client>());
    RemovePlayer();
}

void LoginController::OnConnectState(SimpleNetCore::NetConnectState state,
                                     const SimpleNetCore::EDisconnectInfo&) {
    if (state == SimpleNetCore::NetConnectState::DisConnected) RemovePlayer();
}

void LoginController::RemovePlayer() {
    if (const Ptr<Player> player = PlayerManager::GetPlayer(netManager->session))
        PlayerManager::RemovePlayer(player);
    isLogin = false;
}

}  // namespace SimpleNetManager
