#pragma once

#include "platform/sdk/SDKInterfaceBase.h"

// The ways of signing in that the client handles itself. The game server judges what they report.

// An account with a password; the tag is account|digest|...
class AccountLoginSDKClass : public LoginInterface {
public:
    LoginPlatform GetLoginPlatform() const override { return LoginPlatform::AccountLogin; }
    void Login(const std::string& tag) override;
};

// A guest, known by the device.
class TouristLoginSDKClass : public LoginInterface {
public:
    LoginPlatform GetLoginPlatform() const override { return LoginPlatform::Tourist; }
    void Login(const std::string& tag) override;
};

// Through the host application, which replies later.
class WXLoginSDKClass : public LoginInterface {
public:
    std::vector<RuntimePlatform> GetPlatform() const override;
    LoginPlatform GetLoginPlatform() const override { return LoginPlatform::WeiXin; }
    void Login(const std::string& tag) override;
};

// The player account that some devices have of their own.
class SocialPlatform {
public:
    virtual ~SocialPlatform() = default;
    virtual bool IsAuthenticated() const = 0;
    virtual std::string GetUserId() const = 0;
    virtual std::string GetUserName() const = 0;
    virtual void Authenticate(const CallBack<bool>& completed) = 0;
};

class GameCenterLoginSDKClass : public LoginInterface {
public:
    static void SetSocialPlatform(Ptr<SocialPlatform> platform);

    std::vector<RuntimePlatform> GetPlatform() const override;
    LoginPlatform GetLoginPlatform() const override { return LoginPlatform::Apple; }
    void Login(const std::string& tag) override;

private:
    void AccessGameCenter();
    void AccessGameCenterCallback(bool success);
};

BOOST_DESCRIBE_STRUCT(AccountLoginSDKClass, (LoginInterface), ())
BOOST_DESCRIBE_STRUCT(TouristLoginSDKClass, (LoginInterface), ())
BOOST_DESCRIBE_STRUCT(WXLoginSDKClass, (LoginInterface), ())
BOOST_DESCRIBE_STRUCT(GameCenterLoginSDKClass, (LoginInterface), ())
