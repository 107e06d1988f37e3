/*
 * Turns calls for logins, adverts, analytics, real names and other services into JSON requests for
 * one host object, and hands the host's replies on to callbacks. A request is built as a Request
 * and goes out through Call, or through Ask where an answer is needed at once; a few queries use
 * host functions of their own. Replies take the other way: OnHostReply moves to the main thread,
 * the listener made in Init leads to Dispatch, and Dispatch picks a handler by module name. Init
 * has to run before replies can arrive, and its probe of the host sets isRePackage, which gates
 * analytics and GetProperties.
 */
#include "platform/sdk/SDKManagerNew.h"

#include "base/Logger.h"
#include "base/MainThread.h"
#include "base/PlainText.h"
#include "engine/scene/GameObject.h"
#include "framework/util/json/JsonWriter.h"
#include "platform/sdk/DeviceUniqueIdentifierHandle.h"
#include "platform/sdk/SDKCallBackListener.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "platform/sdk/SDKManager.h"

using Define = SDKInterfaceDefine;

namespace {

// Empty until SetHostFactory is called; while it is empty, MakeHost throws.
std::function<std::unique_ptr<SDKHost>()> hostFactory;
std::unique_ptr<SDKHost> androidInterface;  // the host's class; made by the first call that needs it
// Lives from Init to Dispose. OnHostReply drops replies while it is null.
Ref<SDKCallBackListener> s_callBackListener;
// Chains of handlers by the function name in a reply. Dispose leaves them in place, so they still
// hold after a later Init.
OrderedMap<std::string, OtherCallBack> s_callBackDict;
bool isInit = false;

// Makes a new host at each call and keeps none; GetHost is the one that stores it. Its error ends
// in the Guard of Call and Ask or in the catch of TestIsRePackage, but reaches the caller of
// queries that use GetHost directly.
std::unique_ptr<SDKHost> MakeHost() {
    if (!hostFactory) throw Error("there is no host application");
    return hostFactory();
}

// For fields that a reply may leave out, where the handlers use At for those they count on.
std::string TextOr(const TextMap& reply, const char* key, const std::string& defaultValue = "") {
    const std::string* text = reply.Find(key);
    return text ? *text : defaultValue;
}

// The result is put into a request as a text value, so the event map travels as JSON inside a JSON
// string and not as a nested object. No data gives nullopt and SetOptional then leaves the key
// out, while an empty map is still sent, as an object with no members.
std::optional<std::string> ToJsonText(const std::optional<TextMap>& data) {
    if (!data) return std::nullopt;
    JsonValue members{JsonValue::Dictionary()};
    for (const auto& [key, value] : *data)
        members.Set(key, value);
    return JsonWriter::Write(members, JsonForm::fields);
}

}  // namespace

// --- Requests

SDKManagerNew::Request::Request(const char* module, const char* function) {
    Set(Define::ModuleName, module);
    // Init, Dispose and the Login without parameters name only a module. The test also keeps a
    // null pointer from being turned into a std::string.
    if (function) Set(Define::FunctionName, function);
}

// A missing value still writes the key, with a default JsonValue, so the host sees the member. Use
// SetOptional where the key itself must be absent. Returning the request lets calls be chained.
SDKManagerNew::Request& SDKManagerNew::Request::Set(const char* key, const OptionalText& value) {
    members.Set(key, value ? JsonValue(*value) : JsonValue());
    return *this;
}

SDKManagerNew::Request& SDKManagerNew::Request::SetOptional(const char* key, const OptionalText& value) {
    return value ? Set(key, value) : *this;
}

std::string SDKManagerNew::Request::ToText() const {
    return JsonWriter::Write(members, JsonForm::fields);
}

// Dropping the old host makes the next GetHost use the new factory, and ends the life of any
// reference GetHost gave out before. isRePackage isn't worked out again here, so the factory has
// to be set before Init for analytics to be sent.
void SDKManagerNew::SetHostFactory(std::function<std::unique_ptr<SDKHost>()> factory) {
    hostFactory = std::move(factory);
    androidInterface.reset();
}

SDKHost& SDKManagerNew::GetHost() {
    // When MakeHost throws, the pointer stays empty and the next call tries again.
    if (!androidInterface) androidInterface = MakeHost();
    return *androidInterface;
}

// True means that the host took the text without an error, not that the operation worked; that
// comes later as a reply. Errors stop here, so callers that must know have to look at the result.
bool SDKManagerNew::Call(const Request& request) {
    return Guard("SDKManagerNew Call Error ", [&] {
        // Fetched ahead of the log line, so that no success is logged when there is no host.
        SDKHost& host = GetHost();
        // Requests can hold accounts and what players copy, so only their kind is told.
        Logger::Warning("SDKManagerNew Call Success ->" + request.members.GetText(Define::ModuleName) + " " +
                        request.members.GetText(Define::FunctionName));
        host.TarvoRequestFunction(request.ToText());
    });
}

// For requests whose answer is the return value of a host function. The default is overwritten
// only when that function returns: with no host, GetTodayOnlineTime gives -1 and IsAdult gives
// true.
template <class R>
R SDKManagerNew::Ask(const Request& request, R (SDKHost::*function)(const std::string&), R defaultValue) {
    Guard("SDKManagerNew Call Error ", [&] { defaultValue = (GetHost().*function)(request.ToText()); });
    return defaultValue;
}

// --- Start and end

void SDKManagerNew::Init() {
    // A second Init would make a second listener object; after Dispose it may run again.
    if (isInit) return;
    Logger::Log("SDKManagerNew Init");
    TestIsRePackage();
    // The listener has to stand before the request below, since that request tells the host the
    // object's name to reply to.
    Ref<GameObject> object = GameObject::Create(c_callBackObjectName);
    s_callBackListener = object->AddComponent<SDKCallBackListener>();
    s_callBackListener->sdkCallBack = &SDKManagerNew::Dispatch;
    // The result isn't looked at: without a host the set-up still completes, and later requests
    // each fail on their own.
    Call(Request(Define::ModuleName_Init).Set(Define::ListenerName, c_callBackObjectName));
    isInit = true;
}

// Tells whether a host can be made, by making one and throwing it away; GetHost makes its own
// later. On platforms other than Android the answer stays false without a try, even if a factory
// is set.
void SDKManagerNew::TestIsRePackage() {
    isRePackage = false;
    if (Platform::Get() == RuntimePlatform::Android) {
        try {
            MakeHost();
            isRePackage = true;
        } catch (...) {
            Logger::Log("TestIsRePackage" + CurrentErrorText());
        }
    }
    Logger::Log("isRePackage:" + TextForm(isRePackage));
}

void SDKManagerNew::Dispose() {
    if (!isInit) return;
    // Sent while the listener is still hooked up. The host object itself is kept for later calls.
    Call(Request(Define::ModuleName_Dispose));
    if (s_callBackListener) {
        // Unhooked before its object goes, so that the listener no longer leads to Dispatch.
        s_callBackListener->sdkCallBack = nullptr;
        s_callBackListener->GetGameObject()->Destroy();
    }
    // Replies still waiting for the main thread find null here and are dropped.
    s_callBackListener = nullptr;
    isInit = false;
}

void SDKManagerNew::OnHostReply(const std::string& reply) {
    // The text is captured by value because the caller's string may be gone when the work runs.
    // The listener is tested inside, on the main thread, as Dispose may have come in between.
    RunOnMainThread([reply] {
        if (s_callBackListener) s_callBackListener->OnSDKCallBack(reply);
    });
}

// --- Login

static void RequireHost(bool isReached) {
    // Turns a failed Call into an exception. Both Login forms need it: no reply would follow a
    // request that never got out, and the caller would wait for a result.
    if (!isReached) throw Error("the host application can't be reached");
}

void SDKManagerNew::Login() {
    RequireHost(Call(Request(Define::ModuleName_Login)
                         .Set(Define::Login_ParameterName_Device, SDKManager::GetPackageIdentifier())));
}

// SDKName goes through Set, so its key is in the request even when no name is given; adverts and
// real names leave it out instead. The outcome arrives in OnLogin.
void SDKManagerNew::Login(const OptionalText& SDKName, const OptionalText& tag) {
    RequireHost(
        Call(Request(Define::ModuleName_Login, Define::Login_FunctionName_Login)
                 .Set(Define::Login_ParameterName_Device, DeviceUniqueIdentifierHandle::GetUniqueIdentifier())
                 .Set(Define::SDKName, SDKName)
                 .Set(Define::Tag, tag)));
}

// Unlike Login, it doesn't throw when the host can't be reached; Call has dealt with the error by
// then.
void SDKManagerNew::LoginOut(const OptionalText& SDKName, const OptionalText& tag) {
    Call(Request(Define::ModuleName_Login, Define::Login_FunctionName_LoginOut)
             .Set(Define::Login_ParameterName_Device, DeviceUniqueIdentifierHandle::GetUniqueIdentifier())
             .Set(Define::SDKName, SDKName)
             .Set(Define::Tag, tag));
}

// The host answers with names joined by '|'. Each is converted under its own Guard, so one bad
// name costs only itself: from "A|B|C" with B unknown, A and C are returned in that order. An
// error from the host itself reaches the caller.
std::vector<LoginPlatform> SDKManagerNew::GetSupportLoginPlatform() {
    std::vector<LoginPlatform> platforms;
    std::string names = GetHost().GetSupportLoginPlatform();
    if (names.empty()) return platforms;
    for (std::string_view name : PlainText::Split(names, '|'))
        Guard("SDKManagerNew GetSupportLoginPlatform error:",
              [&] { platforms.push_back(PlainText::ToEnum<LoginPlatform>(name)); });
    return platforms;
}

// --- Adverts

SDKManagerNew::Request SDKManagerNew::ADRequest(const char* function, const OptionalText& SDKName,
                                                ADType adType, const OptionalText& tag) {
    // Starts from an empty request and sets module and function itself. The SDK name is there only
    // when given, the tag key in every case.
    Request request;
    request.SetOptional(Define::SDKName, SDKName)
        .Set(Define::ModuleName, Define::ModuleName_AD)
        .Set(Define::FunctionName, function)
        .Set(Define::AD_ParameterName_ADType, EnumName(adType))
        .Set(Define::Tag, tag);
    return request;
}

void SDKManagerNew::LoadAD(const OptionalText& SDKName, ADType adType, const OptionalText& tag) {
    Call(ADRequest(Define::AD_FunctionName_LoadAD, SDKName, adType, tag));
}

void SDKManagerNew::PlayAD(const OptionalText& SDKName, ADType adType, const OptionalText& tag) {
    Call(ADRequest(Define::AD_FunctionName_PlayAD, SDKName, adType, tag));
}

void SDKManagerNew::CloseAD(const OptionalText& SDKName, ADType adType, const OptionalText& tag) {
    Call(ADRequest(Define::AD_FunctionName_CloseAD, SDKName, adType, tag));
}

// Needs its answer at once and skips both Call and Ask, so a missing host throws here instead of
// reading as "not loaded".
bool SDKManagerNew::ADIsLoaded(const OptionalText& SDKName, ADType adType, const OptionalText& tag) {
    return GetHost().ADIsLoad(ADRequest(Define::AD_FunctionName_ADIsLoaded, SDKName, adType, tag).ToText());
}

// --- Analytics, only while the host is there

void SDKManagerNew::Log(const std::string& eventID, const std::optional<TextMap>& data) {
    Logger::Log("isRePackage:" + TextForm(isRePackage));
    // With no host found by Init, events are dropped quietly, which spares a failed Call for each
    // one. The other analytics methods do the same.
    if (!isRePackage) return;
    Call(Request(Define::ModuleName_Log, Define::Log_FunctionName_Event)
             .Set(Define::Log_ParameterName_EventID, eventID)
             .SetOptional(Define::Log_ParameterName_EventMap, ToJsonText(data)));
}

void SDKManagerNew::LogLogin(const std::string& accountId, const std::optional<TextMap>& data) {
    if (!isRePackage) return;
    Call(Request(Define::ModuleName_Log, Define::Log_FunctionName_Login)
             .Set(Define::Log_ParameterName_AccountId, accountId)
             .SetOptional(Define::Log_ParameterName_EventMap, ToJsonText(data)));
}

void SDKManagerNew::LogLoginOut(const std::string& accountId, const std::optional<TextMap>& data) {
    if (!isRePackage) return;
    Call(Request(Define::ModuleName_Log, Define::Log_FunctionName_LoginOut)
             .Set(Define::Log_ParameterName_AccountId, accountId)
             .SetOptional(Define::Log_ParameterName_EventMap, ToJsonText(data)));
}

// Numbers in the analytics requests are sent as text made by TextForm, not as JSON numbers.
void SDKManagerNew::LogRewardVirtualCurrency(float count, const std::string& reason) {
    if (!isRePackage) return;
    Call(Request(Define::ModuleName_Log, Define::Log_FunctionName_RewardVirtualCurrency)
             .Set("Count", TextForm(count))
             .Set(Define::Log_ParameterName_RewardReason, reason));
}

void SDKManagerNew::LogPurchaseVirtualCurrency(const std::string& goodsID, int num, float price) {
    if (!isRePackage) return;
    Call(Request(Define::ModuleName_Log, Define::Log_FunctionName_PurchaseVirtualCurrency)
             .Set("GoodsID", goodsID)
             .Set("Count", TextForm(num))
             .Set("Price", TextForm(price)));
}

void SDKManagerNew::LogUseItem(const std::string& goodsID, int num) {
    if (!isRePackage) return;
    Call(Request(Define::ModuleName_Log, Define::Log_FunctionName_UseItem)
             .Set("GoodsID", goodsID)
             .Set("Count", TextForm(num)));
}

// --- Real names

void SDKManagerNew::RealNameOnLogin(const std::string& userID, const OptionalText& SDKName,
                                    const OptionalText& tag) {
    Call(Request(Define::ModuleName_RealName, Define::RealName_FunctionName_OnLogin)
             .Set(Define::ParameterName_UserID, userID)
             .SetOptional(Define::SDKName, SDKName)
             .Set(Define::Tag, tag));
}

void SDKManagerNew::RealNameOnLogout(const OptionalText& SDKName, const OptionalText& tag) {
    Call(Request(Define::ModuleName_RealName, Define::RealName_FunctionName_OnLogout)
             .SetOptional(Define::SDKName, SDKName)
             .Set(Define::Tag, tag));
}

// Two failures end in NotNeed: Ask falls back to that name when the host can't answer, and status
// keeps it when the answer is no known name.
RealNameStatus SDKManagerNew::GetRealNameType(const OptionalText& SDKName, const OptionalText& tag) {
    Request request(Define::ModuleName_RealName, Define::RealName_FunctionName_GetRealNameType);
    request.SetOptional(Define::SDKName, SDKName).Set(Define::Tag, tag);
    std::string answer = Ask(request, &SDKHost::TarvoRequestFunctionString, std::string("NotNeed"));
    RealNameStatus status = RealNameStatus::NotNeed;
    Guard("GetRealNameType error:", [&] { status = PlainText::ToEnum<RealNameStatus>(answer); });
    return status;
}

bool SDKManagerNew::IsAdult(const OptionalText& SDKName, const OptionalText& tag) {
    Request request(Define::ModuleName_RealName, Define::RealName_FunctionName_IsAdult);
    request.SetOptional(Define::SDKName, SDKName).Set(Define::Tag, tag);
    return Ask(request, &SDKHost::TarvoRequestFunctionBool, true);
}

int SDKManagerNew::GetTodayOnlineTime(const OptionalText& SDKName, const OptionalText& tag) {
    Request request(Define::ModuleName_RealName, Define::RealName_FunctionName_GetTodayOnlineTime);
    request.SetOptional(Define::SDKName, SDKName).Set(Define::Tag, tag);
    return Ask(request, &SDKHost::TarvoRequestFunctionInt, -1);
}

void SDKManagerNew::StartRealNameAttestation(const OptionalText& SDKName, const OptionalText& tag) {
    Call(Request(Define::ModuleName_RealName, Define::RealName_FunctionName_StartRealNameAttestation)
             .SetOptional(Define::SDKName, SDKName)
             .Set(Define::Tag, tag));
}

// --- Others

void SDKManagerNew::Exit() {
    Call(Request(Define::ModuleName_Other, Define::Other_FunctionName_Exit));
}

void SDKManagerNew::ToClipboard(const std::string& content) {
    Call(Request(Define::ModuleName_Other, Define::Other_FunctionName_CopyToClipboard)
             .Set(Define::Other_ParameterName_Content, content));
}

void SDKManagerNew::DownloadApk(const OptionalText& url) {
    Call(Request(Define::ModuleName_Other, Define::Other_FunctionName_DownloadAPK)
             .SetOptional(Define::Other_ParameterName_DownloadURL, url));
}

void SDKManagerNew::GetAPKSize(const OptionalText& url) {
    Call(Request(Define::ModuleName_Other, Define::Other_FunctionName_GetAPKSize)
             .SetOptional(Define::Other_ParameterName_DownloadURL, url));
}

// Passes on the result of Call, so the caller learns whether the host took the request.
bool SDKManagerNew::QuitApplication() {
    return Call(Request(Define::ModuleName_LifeCycle, Define::LifeCycle_FunctionName_OnApplicationQuit));
}

std::string SDKManagerNew::GetProperties(const std::string& section, const std::string& key,
                                         const std::string& defaultValue) {
    // Without a host the default comes back and nothing is asked. Otherwise the host gets the
    // default too, and it is used here again if the host throws.
    if (!isRePackage) return defaultValue;
    std::string value = defaultValue;
    Guard("GetProperties Error:", [&] { value = GetHost().GetProperties(section, key, defaultValue); });
    return value;
}

bool SDKManagerNew::IsSDKExist(const std::string& SDKName) {
    return GetHost().IsSDKExist(SDKName);
}

void SDKManagerNew::AddOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack) {
    // The first handler for a name creates its entry.
    s_callBackDict[functionName] += callBack;
}

void SDKManagerNew::RemoveOtherCallBackListener(const std::string& functionName,
                                                const OtherCallBack& callBack) {
    // The entry stays when its last handler goes, so the error below is for names that were never
    // added.
    if (OtherCallBack* chain = s_callBackDict.Find(functionName))
        *chain -= callBack;
    else
        Logger::Error("RemoveOtherCallBackListener 不存在的 function Name ->" + functionName + "<-");
}

// --- Replies

void SDKManagerNew::Dispatch(const TextMap& reply) {
    const std::string& module = reply.At(Define::ModuleName);
    if (module == Define::ModuleName_Login) OnLogin(reply);
    if (module == Define::ModuleName_AD) OnAD(reply);
    if (module == Define::ModuleName_RealName) OnRealName(reply);
    if (module == Define::ModuleName_Other) OnOther(reply);
    if (module == Define::ModuleName_Debug) OnDebug(reply);
}

void SDKManagerNew::OnLogin(const TextMap& reply) {
    OnLoginInfo info;
    info.isSuccess = PlainText::ToBool(reply.At(Define::ParameterName_IsSuccess));
    info.accountId = reply.At(Define::Login_ParameterName_AccountId);
    // The error fields are filled only for a failed login that brings an error text; otherwise
    // they keep the defaults of OnLoginInfo.
    if (!info.isSuccess && reply.Contains(Define::ParameterName_Error)) {
        info.error = LoginErrorEnum::SDKError;
        info.sdkError = reply.At(Define::ParameterName_Error);
    }
    info.nickName = TextOr(reply, Define::Login_ParameterName_NickName);
    info.headPortrait = TextOr(reply, Define::Login_ParameterName_HeadPortrait);
    // Without a platform in the reply, loginPlatform keeps its default, and that is what the
    // callback gets.
    if (const std::string* platform = reply.Find(Define::Login_ParameterName_loginPlatform))
        info.loginPlatform = PlainText::ToEnum<LoginPlatform>(*platform);
    Logger::Log("SDKManagerNew OnLogin " + EnumName(info.loginPlatform));
    Guard("OnLogin Error ", [&] { SDKManager::LoginCallBack(info); });
}

void SDKManagerNew::OnAD(const TextMap& reply) {
    if (reply.At(Define::FunctionName) != Define::AD_FunctionName_OnAD) return;
    // Reading and callback share one Guard, so a reply with an unknown advert type or result never
    // reaches ADCallBack.
    Guard("", [&] {
        OnADInfo info;
        info.aDType = PlainText::ToEnum<ADType>(reply.At(Define::AD_ParameterName_ADType));
        info.result = PlainText::ToEnum<ADResult>(reply.At(Define::AD_ParameterName_ADResult));
        info.tag = TextOr(reply, Define::Tag);
        SDKManager::ADCallBack(info);
    });
}

void SDKManagerNew::OnRealName(const TextMap& reply) {
    const std::string& function = reply.At(Define::FunctionName);
    // A logout carries no data, so its callback gets none; only the real-name result below is read
    // field by field.
    if (function == Define::RealName_FunctionName_RealNameLogout) SDKManager::RealNameLogoutCallBack();
    if (function != Define::RealName_FunctionName_RealNameCallBack) return;
    Guard("OnRealNameCallBack Error", [&] {
        RealNameData data;
        data.isAdult = PlainText::ToBool(reply.At(Define::RealName_ParameterName_IsAdult));
        data.realNameStatus =
            PlainText::ToEnum<RealNameStatus>(reply.At(Define::RealName_ParameterName_RealNameStatus));
        SDKManager::RealNameCallBack(data);
    });
}

void SDKManagerNew::OnOther(const TextMap& reply) {
    const OtherCallBack* found = s_callBackDict.Find(reply.At(Define::FunctionName));
    // A reply that nobody has registered for is dropped quietly.
    if (!found) return;
    OtherCallBack callBack = *found;  // its handlers may add others
    // Handlers get the whole reply, since its fields differ from function to function.
    Guard("DispatchOtherCallBack Error ", [&] { callBack(OnOtherInfo{reply}); });
}

void SDKManagerNew::OnDebug(const TextMap& reply) {
    const std::string& function = reply.At(Define::FunctionName);
    std::string text = "SDKManagerNew " + function + " : " + reply.At(Define::ParameterName_Content);
    // The function name picks the log level; with any other name the text is built but not logged.
    if (function == Define::FunctionName_OnError) Logger::Error(text);
    if (function == Define::FunctionName_OnLog) Logger::Log(text);
}
