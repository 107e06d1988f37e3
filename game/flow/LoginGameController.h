#pragma once

#include <string>
#include <vector>

#include "game/meta/start/LoginConfigData.h"
#include "game/model/records/LoginRecords.h"
#include "platform/sdk/SDKTypes.h"

// Signs the player in: first on a platform, which knows who he is, then with its answer on the game server.
// It remembers that login and repeats it after every reconnection. A first login that gets no answer is
// repeated on a new connection; a logout without one ends there.
class LoginGameController {
public:
    inline static CallBack<const OnLoginInfo&> OnSDKLoginCallBack;     // the platform's answer, good or bad
    inline static CallBack<const Ptr<UserLogin2Client>&> OnUserLogin;  // every answer of the server
    inline static CallBack<const Ptr<UserLogout2Client>&> OnUserLogout;

    // Before the first connection, and again when the network manager was disposed of.
    static void Init();

    static void Login(LoginPlatform loginPlatform, const std::string& accountID, const std::string& pw,
                      const std::string& custom);
    // Gives the ways to sign in that this device offers. True when one of them has been started already.
    static bool CheckAutoLoginOrGetLoginPlatforms(std::vector<Ptr<LoginConfigData>>& platforms);
    // On a new connection: repeats the login, unless it was refused, or ends a logout that is under way.
    static void ReLogin();
    static void Logout();

    static bool IsLogin() { return isLogin; }
    static bool IsAwaitingLogin() { return isClickLogin && !isLogin; }
    static LoginPlatform GetPlayerLoginPlatform() { return playerLoginPlatform; }

private:
    static constexpr float c_reSendTimer = 5;  // seconds that a first login or a logout may take
    static constexpr float c_platformTimer = 30;

    static void SDKLoginCallBack(const OnLoginInfo& info);
    // Without a message: the last one again.
    static void SendLoginMsg(const Ptr<UserLogin2Server>& msg);
    static void LogonUpdate();
    static void WatchPlatform();
    static void OnUserLoginEvent(const Ptr<UserLogin2Client>& e);
    static void OnUserLogoutEvent(const Ptr<UserLogout2Client>& e);
    static void ShowUser(const Ptr<User>& user);

    inline static bool isInit = false;
    inline static bool isLogin = false;
    inline static bool isClickLogin = false;  // a first login is under way
    inline static bool isSigningOut = false;
    inline static LoginPlatform playerLoginPlatform = LoginPlatform::AccountLogin;
    inline static float reSendTimer = 0;
    inline static float platformTimer = 0;  // runs until the platform has answered
    inline static Ptr<UserLogin2Server> loginMsg;
};
