#pragma once

#include <string>

#include "base/Delegate.h"
#include "base/OrderedMap.h"
#include "base/Types.h"
#include "game/model/Enumerations.h"

// What passes between the client and the platform's services: the kinds of services, the results they report
// and the scheme that says which of them a build uses.

enum class SDKType { Log, Login, AD, RealName, Other };
enum class ADType { Banner, Reward, Interstitial, Video };
enum class ADResult {
    Load_Success,
    Load_Failure,
    Show_Start,
    Show_Click,
    Show_Failed,
    Show_Skipped,
    Show_Finished,
};
enum class LoginErrorEnum { None, GameCenterNotOpen, NoInstallApp, SDKError };

BOOST_DESCRIBE_ENUM(SDKType, Log, Login, AD, RealName, Other)
BOOST_DESCRIBE_ENUM(ADType, Banner, Reward, Interstitial, Video)
BOOST_DESCRIBE_ENUM(ADResult, Load_Success, Load_Failure, Show_Start, Show_Click, Show_Failed, Show_Skipped,
                    Show_Finished)
BOOST_DESCRIBE_ENUM(LoginErrorEnum, None, GameCenterNotOpen, NoInstallApp, SDKError)

// Parameters of an analytics event, and the members of a host's reply.
using TextMap = OrderedMap<std::string, std::string>;

struct OnLoginInfo {
    bool isSuccess = false;
    std::string accountId;  // with a guest login this alone opens the account: never log it
    std::string nickName;
    std::string headPortrait;
    std::string password;
    LoginPlatform loginPlatform = LoginPlatform::AccountLogin;
    LoginErrorEnum error = LoginErrorEnum::None;
    std::string sdkError;
};

struct OnADInfo {
    ADType aDType = ADType::Banner;
    ADResult result = ADResult::Load_Success;
    std::string tag;
};

struct OnOtherInfo {
    TextMap data;
};

struct RealNameData {
    bool canPlay = true;
    RealNameStatus realNameStatus = RealNameStatus::NotNeed;
    bool isAdult = true;
    int onlineTime = 0;
    bool isNight = false;
};

using LoginCallBack = Delegate<void(const OnLoginInfo&)>;
using ADCallBack = Delegate<void(const OnADInfo&)>;
using OtherCallBack = Delegate<void(const OnOtherInfo&)>;
using RealNameCallBack = Delegate<void(const RealNameData&)>;
using RealNameLogoutCallBack = Delegate<void()>;

struct SDKConfigData {
    std::string SDKName;     // the class to create
    std::string SDKContent;  // a JSON object with that class's fields
};

struct SchemeData {
    std::string SchemeName;
    bool UseNewSDKManager = false;
    std::vector<SDKConfigData> LogScheme, LoginScheme, ADScheme, RealNameScheme, OtherScheme;
};

BOOST_DESCRIBE_STRUCT(SDKConfigData, (), (SDKName, SDKContent))
BOOST_DESCRIBE_STRUCT(SchemeData, (),
                      (SchemeName, UseNewSDKManager, LogScheme, LoginScheme, ADScheme, RealNameScheme,
                       OtherScheme))
