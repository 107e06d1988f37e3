#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/util/Platform.h"
#include "platform/sdk/SDKTypes.h"

// A service of the platform that the client uses itself, made from the SDK scheme by its class name. Each
// kind adds the operations that SDKManager calls; those a class does not override do nothing.
class SDKInterfaceBase : public Referable {
public:
    std::string m_SDKName;  // how SDKManager finds it

    virtual void Init() {}
    // Where the class works; everywhere unless it says otherwise.
    virtual std::vector<RuntimePlatform> GetPlatform() const { return {Platform::Get()}; }
    virtual void ExtraInit(const std::string& /*tag*/) {}
};

class LoginInterface : public SDKInterfaceBase {
public:
    virtual LoginPlatform GetLoginPlatform() const { return LoginPlatform::Tourist; }
    virtual void Login(const std::string& /*tag*/) {}
    virtual void LoginOut(const std::string& /*tag*/) {}

protected:
    // The one way to report a result: it always bears the class's own login platform.
    void LoginCallBack(OnLoginInfo info) const;
};

class LogInterface : public SDKInterfaceBase {
public:
    virtual void Log(const std::string& /*eventID*/, const TextMap& /*data*/) {}
    virtual void LogLogin(const std::string& /*accountID*/, const TextMap& /*data*/) {}
    virtual void LogLoginOut(const std::string& /*accountID*/) {}
    virtual void LogRewardVirtualCurrency(float /*count*/, const std::string& /*reason*/) {}
    virtual void LogPurchaseVirtualCurrency(const std::string& /*goodsID*/, int /*num*/, float /*price*/) {}
    virtual void LogUseItem(const std::string& /*goodsID*/, int /*num*/) {}

protected:
    LogInterface() = default;
};

class ADInterface : public SDKInterfaceBase {
public:
    virtual void LoadAD(ADType /*adType*/, const std::string& /*tag*/) {}
    virtual void PlayAD(ADType /*adType*/, const std::string& /*tag*/) {}
    virtual void CloseAD(ADType /*adType*/, const std::string& /*tag*/) {}
    virtual bool IsLoaded(ADType /*adType*/, const std::string& /*tag*/) { return true; }
};

class RealNameInterface : public SDKInterfaceBase {
public:
    virtual void OnLogin(const std::string& /*userID*/) {}
    virtual void OnLogout() {}
    virtual RealNameStatus GetRealNameType() { return RealNameStatus::NotNeed; }
    virtual bool IsAdult() { return true; }
    virtual int GetTodayOnlineTime() { return -1; }
    virtual void StartRealNameAttestation() {}
    // For a class whose service demands that the player be logged out.
    void RealNameLogoutCallBack() const;
};

class OtherSDKInterface : public SDKInterfaceBase {};

class ShareInterface : public SDKInterfaceBase {
public:
    virtual void Share(const std::string& /*content*/) {}
};

// Classes that accept every call and do nothing, for a scheme to name.
class NullSDKInterface : public SDKInterfaceBase {
public:
    std::string tips = "this is Null SDK interface";
};
class NullADSDKClass : public ADInterface {};
class NullLogSDKClass : public LogInterface {};
class NullOtherSDKClass : public OtherSDKInterface {};
class NullRealNameInterface : public RealNameInterface {};

BOOST_DESCRIBE_STRUCT(SDKInterfaceBase, (), (m_SDKName))
BOOST_DESCRIBE_STRUCT(LoginInterface, (SDKInterfaceBase), ())
BOOST_DESCRIBE_STRUCT(LogInterface, (SDKInterfaceBase), ())
BOOST_DESCRIBE_STRUCT(ADInterface, (SDKInterfaceBase), ())
BOOST_DESCRIBE_STRUCT(RealNameInterface, (SDKInterfaceBase), ())
BOOST_DESCRIBE_STRUCT(OtherSDKInterface, (SDKInterfaceBase), ())
BOOST_DESCRIBE_STRUCT(ShareInterface, (SDKInterfaceBase), ())
BOOST_DESCRIBE_STRUCT(NullSDKInterface, (SDKInterfaceBase), (tips))
BOOST_DESCRIBE_STRUCT(NullADSDKClass, (ADInterface), ())
BOOST_DESCRIBE_STRUCT(NullLogSDKClass, (LogInterface), ())
BOOST_DESCRIBE_STRUCT(NullOtherSDKClass, (OtherSDKInterface), ())
BOOST_DESCRIBE_STRUCT(NullRealNameInterface, (RealNameInterface), ())
