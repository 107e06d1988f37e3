#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "framework/util/json/JsonValue.h"
#include "platform/sdk/SDKHost.h"
#include "platform/sdk/SDKTypes.h"

// The client's side of the bridge to the host application: turns each operation into one request, and the
// host's replies into calls of SDKManager's callbacks. Without a reachable host, requests are dropped with an
// error line and queries give their defaults.
class SDKManagerNew {
public:
    using OptionalText = std::optional<std::string>;

    static constexpr const char* c_callBackObjectName = "CallBackObject";
    inline static bool isRePackage = false;  // the host is there

    // How the host is reached; it throws while there is none. Must be set before Init.
    static void SetHostFactory(std::function<std::unique_ptr<SDKHost>()> factory);

    static void Init();
    static void Dispose();
    // A reply of the host, from any thread.
    static void OnHostReply(const std::string& reply);

    // The host's reply follows. Throws Error when the host can't be reached.
    static void Login();
    static void Login(const OptionalText& SDKName, const OptionalText& tag);
    static void LoginOut(const OptionalText& SDKName, const OptionalText& tag);
    static std::vector<LoginPlatform> GetSupportLoginPlatform();

    // Without a name, the host chooses the advert platform.
    static void LoadAD(ADType adType, const OptionalText& tag) { LoadAD({}, adType, tag); }
    static void PlayAD(ADType adType, const OptionalText& tag) { PlayAD({}, adType, tag); }
    static void CloseAD(ADType adType, const OptionalText& tag) { CloseAD({}, adType, tag); }
    static bool ADIsLoaded(ADType adType, const OptionalText& tag) { return ADIsLoaded({}, adType, tag); }
    static void LoadAD(const OptionalText& SDKName, ADType adType, const OptionalText& tag);
    static void PlayAD(const OptionalText& SDKName, ADType adType, const OptionalText& tag);
    static void CloseAD(const OptionalText& SDKName, ADType adType, const OptionalText& tag);
    static bool ADIsLoaded(const OptionalText& SDKName, ADType adType, const OptionalText& tag);

    static void Log(const std::string& eventID, const std::optional<TextMap>& data);
    static void LogLogin(const std::string& accountId, const std::optional<TextMap>& data);
    static void LogLoginOut(const std::string& accountId, const std::optional<TextMap>& data = {});
    static void LogRewardVirtualCurrency(float count, const std::string& reason);
    static void LogPurchaseVirtualCurrency(const std::string& goodsID, int num, float price);
    static void LogUseItem(const std::string& goodsID, int num);

    static void RealNameOnLogin(const std::string& userID, const OptionalText& SDKName,
                                const OptionalText& tag);
    static void RealNameOnLogout(const OptionalText& SDKName, const OptionalText& tag);
    static RealNameStatus GetRealNameType(const OptionalText& SDKName, const OptionalText& tag);
    static bool IsAdult(const OptionalText& SDKName, const OptionalText& tag);
    static int GetTodayOnlineTime(const OptionalText& SDKName, const OptionalText& tag);
    static void StartRealNameAttestation(const OptionalText& SDKName, const OptionalText& tag);

    static void Exit();
    static void ToClipboard(const std::string& content);
    static void DownloadApk(const OptionalText& url);
    static void GetAPKSize(const OptionalText& url);
    static bool QuitApplication();  // false if the host can't be reached

    static std::string GetProperties(const std::string& section, const std::string& key,
                                     const std::string& defaultValue);
    static bool IsSDKExist(const std::string& SDKName);

    // Handlers of the host's "Other" replies, by function name.
    static void AddOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack);
    static void RemoveOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack);

private:
    // A request under construction; members keep their order.
    class Request {
    public:
        Request(const char* module, const char* function = nullptr);
        // A std::nullopt is written as null.
        Request& Set(const char* key, const OptionalText& value);
        // A std::nullopt is left out.
        Request& SetOptional(const char* key, const OptionalText& value);
        std::string ToText() const;

    private:
        friend SDKManagerNew;
        Request() = default;
        JsonValue members;
    };

    static Request ADRequest(const char* function, const OptionalText& SDKName, ADType adType,
                             const OptionalText& tag);
    static SDKHost& GetHost();
    static bool Call(const Request& request);
    template <class R>
    static R Ask(const Request& request, R (SDKHost::*function)(const std::string&), R defaultValue);
    static void TestIsRePackage();

    static void Dispatch(const TextMap& reply);
    static void OnLogin(const TextMap& reply);
    static void OnAD(const TextMap& reply);
    static void OnRealName(const TextMap& reply);
    static void OnOther(const TextMap& reply);
    static void OnDebug(const TextMap& reply);
};
