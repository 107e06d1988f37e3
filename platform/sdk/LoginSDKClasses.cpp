/*
 * Each sign-in fills an OnLoginInfo and reports it through LoginCallBack, which adds the login
 * platform, except WeiXin, which passes the request to the host and reports nothing itself. A
 * login that throws instead of reporting is turned into a failed one by SDKManager. The Game
 * Center class shares its platform object and its flag across the process, so SetSocialPlatform
 * has to come before the first login.
 */
#include "platform/sdk/LoginSDKClasses.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "platform/sdk/DeviceUniqueIdentifierHandle.h"
#include "platform/sdk/SDKManagerNew.h"

void AccountLoginSDKClass::Login(const std::string& tag) {
    auto parts = PlainText::Split(tag, '|');
    // The tag "bob|d1|x" gives account "bob" and password "d1" and ignores the rest; "bob" alone
    // has one part and is refused.
    if (parts.size() < 2) throw Error("an account login without a password");
    OnLoginInfo info;
    info.isSuccess = true;
    info.accountId = parts[0];
    info.password = parts[1];
    LoginCallBack(info);
}

void TouristLoginSDKClass::Login(const std::string&) {
    OnLoginInfo info;
    info.isSuccess = true;
    // May throw when a new identity can't be stored; then no success is reported.
    info.accountId = DeviceUniqueIdentifierHandle::GetUniqueIdentifier();
    LoginCallBack(info);
}

// On other platforms SDKManager passes this class over and turns to the host, if the scheme uses
// one.
std::vector<RuntimePlatform> WXLoginSDKClass::GetPlatform() const {
    return {RuntimePlatform::Android, RuntimePlatform::WindowsEditor};
}

void WXLoginSDKClass::Login(const std::string& tag) {
    // The tag holds the account and its password's digest: only its length is told.
    Logger::Warning(Concat("WeiXin login, tag of ", tag.size(), " characters"));
    SDKManagerNew::Login("WeiXin", "");
}

namespace {

Ptr<SocialPlatform> social;
bool isAuthenticated = false;  // an authentication was started in this process

}  // namespace

void GameCenterLoginSDKClass::SetSocialPlatform(Ptr<SocialPlatform> platform) {
    social = std::move(platform);
}

std::vector<RuntimePlatform> GameCenterLoginSDKClass::GetPlatform() const {
    return {RuntimePlatform::IPhone, RuntimePlatform::WindowsEditor, RuntimePlatform::MacEditor};
}

void GameCenterLoginSDKClass::Login(const std::string&) {
    Logger::Warning("======GameCenterLoginSDKClass==========登录");
    AccessGameCenter();
}

void GameCenterLoginSDKClass::AccessGameCenter() {
    if (isAuthenticated) {
        OnLoginInfo info;
        info.isSuccess = social->IsAuthenticated();
        // The id and the name are read only once the player is known to be signed in.
        if (info.isSuccess) {
            info.accountId = social->GetUserId();
            info.nickName = social->GetUserName();
        }
        LoginCallBack(info);
    }
    social->Authenticate({this, &GameCenterLoginSDKClass::AccessGameCenterCallback});
    Logger::Warning("=========GameCenter authenticated==========" + TextForm(social->IsAuthenticated()));
    isAuthenticated = true;
}

void GameCenterLoginSDKClass::AccessGameCenterCallback(bool success) {
    Logger::Warning("=========GameCenter Callback==========" + TextForm(success));
    OnLoginInfo info;
    info.isSuccess = success;
    if (success) {
        info.accountId = social->GetUserId();
        info.nickName = social->GetUserName();
    } else {
        // A refusal has an error of its own, apart from the SDKError that SDKManager reports when
        // no service takes a login.
        info.error = LoginErrorEnum::GameCenterNotOpen;
    }
    LoginCallBack(info);
}
