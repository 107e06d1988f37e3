#pragma once

#include <optional>

#include "devtools/lan/login/LoginMessages.h"
#include "devtools/lan/services/ClientControllerManager.h"

namespace SimpleNetManager {

// The client's side of logging in and out. Its state follows the server's answers and the connection.
class LoginController : public ClientControllerBase {
public:
    void LoginByAccount(const std::string& loginKey, const std::string& loginPassword);
    // With the last key and password.
    void ReLogin();
    void Logout();
    bool IsLogin() const { return isLogin; }

    void OnInit() override;
    void OnStop() override;

    CallBack<const Login2Client&> Onlogin;  // for every code
    CallBack<const Logout2Client&> OnLogout;

private:
    void OnLoginMsg(const NetMessageData& message);
    void OnLogoutMsg(const NetMessageData& message);
    void OnConnectState(SimpleNetCore::NetConnectState state, const SimpleNetCore::EDisconnectInfo&);
    void RemovePlayer();

    bool isLogin = false;
    std::optional<std::string> key;
    std::string password;
};
BOOST_DESCRIBE_STRUCT(LoginController, (ClientControllerBase), ())

}  // namespace SimpleNetManager
