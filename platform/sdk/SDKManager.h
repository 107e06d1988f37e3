#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/util/SDKServices.h"
#include "platform/sdk/SDKInterfaceBase.h"
#include "platform/sdk/SDKTypes.h"

// The one door to the platform's services: accounts, adverts, analytics, real names, channel properties.
// At start it reads the SDK scheme, makes the classes that the scheme names and, when the scheme says so,
// turns on the bridge to the host application. Every operation then goes to a class or to the bridge; results
// that come later arrive at the callbacks here.
class SDKManager : public SDKServices {
public:
    using OptionalText = std::optional<std::string>;

    static constexpr const char* c_ConfigName = "SDKConfig_Android";
    static constexpr const char* c_KeyName = "SDKInfo";

    // The user of the current login.
    inline static std::string UserID;

    inline static ::LoginCallBack LoginCallBack;
    inline static ::ADCallBack ADCallBack;
    inline static ::RealNameCallBack RealNameCallBack;
    inline static ::RealNameLogoutCallBack RealNameLogoutCallBack;
    // Starts the real-name service once every class is there.
    inline static CallBack<> OnStartRealNameService;

    // Once for the process.
    static void Init();
    static void CheckInit();
    // Second-stage set-up of one class, or of all of a kind.
    static void ExtraInit(SDKType type, const OptionalText& name, const std::string& tag);

    // --- The classes, by name or place; an unknown one throws
    static LoginInterface& GetLoginService(const std::string& name);
    static ADInterface& GetADService(const std::string& name);
    static LogInterface& GetLogService(const std::string& name);
    static OtherSDKInterface& GetOtherService(const std::string& name);
    static LoginInterface& GetLoginService(int index);
    static ADInterface& GetADService(int index);
    static LogInterface& GetLogService(int index);
    static OtherSDKInterface& GetOtherService(int index);
    static RealNameInterface& GetRealNameService(int index);
    template <class T>
    static T& GetLoginService() {
        return dynamic_cast<T&>(GetLoginService(Types::NameOf<T>()));
    }
    template <class T>
    static T& GetADService() {
        return dynamic_cast<T&>(GetADService(Types::NameOf<T>()));
    }
    template <class T>
    static T& GetLogService() {
        return dynamic_cast<T&>(GetLogService(Types::NameOf<T>()));
    }
    template <class T>
    static T& GetOtherService() {
        return dynamic_cast<T&>(GetOtherService(Types::NameOf<T>()));
    }

    // --- Login; results arrive at LoginCallBack, a failed one too when nothing can take the login
    static void LoginByPlatform(LoginPlatform platform, const std::string& tag);
    static void Login(const std::string& tag);
    static void LoginBySDKName(const std::string& name, const std::string& tag);
    static void LoginOut(const std::string& name, const OptionalText& tag = {});
    static std::vector<LoginPlatform> GetSupportLoginPlatform();
    static std::vector<std::string> GetLoginPlatformsBySDKTool(const std::vector<std::string>& defaultList);

    // --- Adverts; results arrive at ADCallBack
    static void LoadAD(ADType adType, const std::string& tag);
    static void LoadAD(const OptionalText& name, ADType adType, const std::string& tag);
    static void PlayAD(ADType adType, const std::string& tag);
    static void PlayAD(const OptionalText& name, ADType adType, const std::string& tag);
    static void CloseAD(ADType adType, const std::string& tag);
    static void CloseAD(const OptionalText& name, ADType adType, const std::string& tag);
    static bool ADIsLoaded(ADType adType, const std::string& tag);
    static bool ADIsLoaded(const OptionalText& name, ADType adType, const std::string& tag);
    static std::string GetNowADSDKName();

    // --- Analytics; before Init they throw
    static void Log(const std::string& eventID, const TextMap& data = {});
    static void LogLogin(const std::string& accountID, const std::optional<TextMap>& data = {});
    static void LogLoginOut(const std::string& accountID);
    static void LogRewardVirtualCurrency(float count, const std::string& reason);
    static void LogPurchaseVirtualCurrency(const std::string& goodsID, int num, float price);
    static void LogUseItem(const std::string& goodsID, int num);

    // --- Real names
    static void RealNameLogin(const std::string& userID, const OptionalText& name = {},
                              const OptionalText& tag = {});
    static void RealNameLogout(const OptionalText& name = {}, const OptionalText& tag = {});
    static RealNameStatus GetRealNameType(const OptionalText& name = {}, const OptionalText& tag = {});
    static bool IsAdult(const OptionalText& name = {}, const OptionalText& tag = {});
    static int GetTodayOnlineTime(const OptionalText& name = {}, const OptionalText& tag = {});
    static void StartRealNameAttestation(const OptionalText& name = {}, const OptionalText& tag = {});

    // --- Others
    static void ToClipboard(const std::string& text);
    static void DownloadApk(const OptionalText& url = {});
    static void GetAPKSize(const OptionalText& url = {});
    static void AddOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack);
    static void RemoveOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack);
    static void QuitApplication();
    static bool IsSDKExist(const std::string& name);
    static void Share(const std::string& name, const std::string& content);
    static std::string GetPackageIdentifier();

    // The manager's own table, which GetProperties does not ask.
    static void SetProperties(const std::string& key, const std::string& value);
    static std::string GetPropertiesFromLocal(const std::string& key, const std::string& defaultValue);

private:
    static void LoadScheme();
    static void InitClasses();
    // A login that nothing can take would leave its caller waiting for ever.
    static void ReportFailedLogin(LoginPlatform platform);
};
