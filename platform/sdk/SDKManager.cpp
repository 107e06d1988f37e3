/*
 * Routes the client's platform calls to the service classes that the scheme names or to the host
 * application through SDKManagerNew. Init comes first: it reads the scheme, fills the lists below
 * and sets the flag that admits the host; later calls only read them. Which side is asked first
 * depends on the call: logins by platform, adverts and real names prefer the client's own classes,
 * the other login calls prefer the host, and analytics events go to both. A login that no service
 * takes is reported as a failed one, so that whoever waits for a result gets one.
 */
#include "platform/sdk/SDKManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "engine/input/WindowEvents.h"
#include "framework/data/config/ConfigManager.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonUtils.h"
#include "platform/sdk/HostServices.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "platform/sdk/SDKManagerNew.h"

namespace {

template <class T>
using Classes = std::vector<Ptr<T>>;

// Set by the first Init and never cleared. The analytics calls throw without it.
bool isInit = false;
// Whether the host may serve as a login, advert, analytics or real-name service. It stays false
// until LoadScheme has read the scheme, so also when there is no config.
bool s_useNewSDKManager = false;
// The lists keep the scheme's order, which gives the index and the "first class" their meaning.
// They are filled once and never emptied, so references into them stay valid.
Classes<LoginInterface> s_loginServiceList;
Classes<ADInterface> s_ADServiceList;
Classes<LogInterface> s_logServiceList;
Classes<RealNameInterface> s_realNameServiceList;
Classes<OtherSDKInterface> s_otherServiceList;
// Lives in memory only: SetProperties fills it and GetPropertiesFromLocal reads it.
TextMap propertiesNoRepackage;

// Names are compared exactly, and of two classes with the same name the first in the scheme wins.
// Null means that there is none.
template <class T>
Ptr<T> FindByName(const Classes<T>& classes, const std::string& name) {
    for (const Ptr<T>& one : classes)
        if (one->m_SDKName == name) return one;
    return nullptr;
}

// For callers that can't go on without the class: it throws where FindByName gives null.
template <class T>
T& GetByName(const Classes<T>& classes, const std::string& name, const char* kind) {
    if (const Ptr<T> found = FindByName(classes, name)) return *found;
    throw Error(Concat("GetSDKService ", kind, " Exception dont find ->", name, "<-"));
}

template <class T>
T& GetByIndex(const Classes<T>& classes, int index, const char* operation) {
    // With two classes only 0 and 1 pass; -1 and 2 throw. The negative test has to come before the
    // conversion to size_t, which would make -1 a huge number.
    if (index >= 0 && index < int(classes.size())) return *classes[size_t(index)];
    throw Error(Concat(operation, " error index->", index, " count->", classes.size()));
}

// One class for each entry of the scheme; only registered SDK classes of the list's kind can be named.
template <class T>
void MakeClasses(Classes<T>& classes, const std::vector<SDKConfigData>& entries) {
    // An entry that can't be made ends the whole start: the exception leaves LoadScheme, and
    // Init's guard catches it. Classes made before it stay in their lists, but InitClasses isn't
    // reached.
    for (const SDKConfigData& entry : entries) {
        // The search is limited to T, so an analytics class named in the advert scheme is not
        // found and counts as an error.
        const ClassInfo* info = Types::Find<T>(entry.SDKName);
        if (!info) throw Error("the SDK scheme names no class of that kind: " + entry.SDKName);
        Ptr<T> made = JsonUtils::FromJson<T>(*info, entry.SDKContent);
        // The lists must hold no null, because the code that walks them uses the pointers without
        // a test.
        if (!made) throw Error("the SDK scheme has no content for " + entry.SDKName);
        classes.push_back(made);
    }
}

template <class T>
void InitAll(const Classes<T>& classes, const char* kind) {
    for (const Ptr<T>& one : classes) {
        // Login classes keep the m_SDKName that their scheme content gave them; the others go by
        // their class name. It is set before Init, so that Init can already use it.
        if (!std::is_same_v<T, LoginInterface>) one->m_SDKName = Types::OfObject(*one)->GetName();
        // Guarded one by one, so a class that fails to start doesn't keep the rest from starting.
        // It stays in its list.
        Guard(Concat("Init ", kind, " SDK Exception:\n"), [&] { one->Init(); });
    }
}

// The name is part of the guard's text, to show which class failed.
template <class T>
void ExtraInitAll(const Classes<T>& classes, const std::string& tag) {
    for (const Ptr<T>& one : classes)
        Guard("AllExtraInit Exception " + one->m_SDKName + " ", [&] { one->ExtraInit(tag); });
}

// Each analytics event goes to the host and to every class of our own; one failing doesn't stop the others.
template <class F>
void ToEveryLog(const char* guard, F&& call) {
    // Holds no state, so making one for each event costs little, even when the host isn't used.
    HostLog host;
    if (s_useNewSDKManager) Guard(guard, [&] { call(host); });
    for (const Ptr<LogInterface>& one : s_logServiceList)
        Guard(guard, [&] { call(*one); });
}

// Real-name calls go to the first class of our own, else to the host.
template <class F>
void ToRealName(const std::optional<std::string>& name, const std::optional<std::string>& tag,
                const char* guard, F&& call) {
    // The name and the tag reach only the host; a class of our own isn't chosen by them. When
    // there is neither, or the call throws, call has set no result, and the caller's default
    // stands.
    HostRealName host(name, tag);
    if (!s_realNameServiceList.empty())
        Guard(guard, [&] { call(*s_realNameServiceList.front()); });
    else if (s_useNewSDKManager)
        Guard(guard, [&] { call(host); });
    else
        Logger::Log("realName SDK 没有配置！ ");
}

// Decides whether a login class is considered. A class that doesn't override GetPlatform lists the
// current platform and so always passes.
template <class T>
bool WorksHere(const T& service) {
    std::vector<RuntimePlatform> platforms = service.GetPlatform();
    return std::find(platforms.begin(), platforms.end(), Platform::Get()) != platforms.end();
}

}  // namespace

// --- Start

void SDKManager::Init() {
    if (isInit) return;
    // Set before the work and not after it: an event logged during the start gets past CheckInit,
    // and a start that failed isn't tried again.
    isInit = true;
    SetEventLog([](const std::string& eventID, const Parameters& data) { Log(eventID, data); });
    Guard("SDKManager Init Exception: ", [] {
        // Without a scheme the lists stay empty and the host stays unused as a service; logins
        // then fail and real-name questions get their defaults.
        if (!ConfigManager::GetIsExistConfig(c_ConfigName)) return;
        LoadScheme();
        InitClasses();
        // Comes last because it may need a real-name class that has been made and initialised.
        OnStartRealNameService();
    });
}

void SDKManager::LoadScheme() {
    // The scheme is a JSON text stored in one field of the config, so it is parsed separately.
    std::string text = ConfigManager::GetData(c_ConfigName, c_KeyName).GetString();
    SchemeData scheme;
    try {
        scheme = JsonUtils::ChangeJsonDataToObjectByType<SchemeData>(JsonReader::Parse(text));
    } catch (...) {
        Logger::Error("LoadGameSchemeConfig error " + CurrentErrorText());
        // Passed on after logging, so that Init stops here instead of going on with an empty
        // scheme.
        throw;
    }
    s_useNewSDKManager = scheme.UseNewSDKManager;
    Logger::Log("s_useNewSDKManager:" + TextForm(s_useNewSDKManager));
    if (s_useNewSDKManager) {
        // The host's properties and the host itself come before the classes, so both are in place
        // when a class is made or initialised.
        SetPropertyReader(&SDKManagerNew::GetProperties);
        SDKManagerNew::Init();
    }
    Logger::Log("SDKManager Init");
    MakeClasses(s_loginServiceList, scheme.LoginScheme);
    MakeClasses(s_ADServiceList, scheme.ADScheme);
    MakeClasses(s_logServiceList, scheme.LogScheme);
    MakeClasses(s_realNameServiceList, scheme.RealNameScheme);
    MakeClasses(s_otherServiceList, scheme.OtherScheme);
}

// Runs only after all lists are filled, so a class may look up one of another kind in its Init.
void SDKManager::InitClasses() {
    InitAll(s_loginServiceList, "LoginInterface");
    InitAll(s_ADServiceList, "ADInterface");
    InitAll(s_logServiceList, "LogInterface");
    InitAll(s_otherServiceList, "OtherSDKInterface");
    InitAll(s_realNameServiceList, "RealNameInterface");
}

void SDKManager::CheckInit() {
    if (!isInit) throw Error("SDKManager not init !");
}

// With a name, exactly that class is meant and a missing one throws to the caller. Without a name
// every class of the kind gets the tag, and failures are caught for each.
void SDKManager::ExtraInit(SDKType type, const OptionalText& name, const std::string& tag) {
    // A generic lambda, because each list has its own element type.
    auto run = [&](const auto& classes, const char* kind) {
        if (name)
            GetByName(classes, *name, kind).ExtraInit(tag);
        else
            ExtraInitAll(classes, tag);
    };
    switch (type) {
        case SDKType::Log:
            return run(s_logServiceList, "LogInterface");
        case SDKType::Login:
            return run(s_loginServiceList, "LoginInterface");
        case SDKType::AD:
            return run(s_ADServiceList, "ADInterface");
        case SDKType::RealName:
            return run(s_realNameServiceList, "RealNameInterface");
        case SDKType::Other:
            return run(s_otherServiceList, "OtherSDKInterface");
    }
}

// The getters by name throw when there is no such class, and those by index when the index is out
// of range. They see the client's own classes only, never the host.
LoginInterface& SDKManager::GetLoginService(const std::string& name) {
    return GetByName(s_loginServiceList, name, "LoginInterface");
}
ADInterface& SDKManager::GetADService(const std::string& name) {
    return GetByName(s_ADServiceList, name, "ADInterface");
}
LogInterface& SDKManager::GetLogService(const std::string& name) {
    return GetByName(s_logServiceList, name, "LogInterface");
}
OtherSDKInterface& SDKManager::GetOtherService(const std::string& name) {
    return GetByName(s_otherServiceList, name, "OtherSDKInterface");
}
LoginInterface& SDKManager::GetLoginService(int index) {
    return GetByIndex(s_loginServiceList, index, "GetLoginService");
}
ADInterface& SDKManager::GetADService(int index) {
    return GetByIndex(s_ADServiceList, index, "GetADService");
}
LogInterface& SDKManager::GetLogService(int index) {
    return GetByIndex(s_logServiceList, index, "GetLogService");
}
OtherSDKInterface& SDKManager::GetOtherService(int index) {
    return GetByIndex(s_otherServiceList, index, "GetOtherService");
}
RealNameInterface& SDKManager::GetRealNameService(int index) {
    return GetByIndex(s_realNameServiceList, index, "GetRealNameService");
}

// --- Login

void SDKManager::ReportFailedLogin(LoginPlatform platform) {
    // Tells the login's listeners that it failed, in the same form as a service's own result. The
    // guard keeps a failing listener from disturbing the caller.
    OnLoginInfo info;
    info.loginPlatform = platform;
    info.error = LoginErrorEnum::SDKError;
    info.sdkError = "no service can take this login";
    Guard("OnLogin Error ", [&] { LoginCallBack(info); });
}

// A class of our own, else the host.
static Ptr<LoginInterface> FindLogin(LoginPlatform platform) {
    // The first class that matches both the login platform and the device is taken. An iPhone
    // therefore skips a WeiXin class limited to Android and the editor.
    for (const Ptr<LoginInterface>& one : s_loginServiceList)
        if (one->GetLoginPlatform() == platform && WorksHere(*one)) return one;
    if (!s_useNewSDKManager) return nullptr;
    Logger::Warning(EnumName(platform));
    // The host's SDK is addressed by the platform's enum name. No check is made that the host has
    // it, so with a host the result is never null.
    return MakePtr<HostLogin>(EnumName(platform));
}

void SDKManager::LoginByPlatform(LoginPlatform platform, const std::string& tag) {
    // Becomes true only when Login has returned. Both ways of failing, no class found and an
    // exception, leave it false and lead to one report below.
    bool isTaken = false;
    Guard("SDKManager Login Exception: ", [&] {
        const Ptr<LoginInterface> service = FindLogin(platform);
        if (!service)
            return Logger::Error(Concat("SDKManager Login dont find class by platform:", Platform::Get(),
                                        " loginPlatform:", platform));
        // The service lives at least as long as this call; one made for the host is dropped
        // afterwards.
        service->Login(tag);
        isTaken = true;
    });
    if (!isTaken) ReportFailedLogin(platform);
}

// The other calls go to the host first.

void SDKManager::Login(const std::string& tag) {
    HostLogin host;
    // GetLoginService(0) is evaluated only without a host. It throws on an empty list, which the
    // guard turns into false and so into a failed login.
    const bool isTaken = Guard("SDKManager Login Exception: ",
                               [&] { (s_useNewSDKManager ? host : GetLoginService(0)).Login(tag); });
    if (!isTaken) ReportFailedLogin(LoginPlatform::AccountLogin);
}

void SDKManager::LoginBySDKName(const std::string& name, const std::string& tag) {
    HostLogin host(name);
    const bool isTaken = Guard("SDKManager Login Exception: " + name + "===",
                               [&] { (s_useNewSDKManager ? host : GetLoginService(name)).Login(tag); });
    // The name "WeiXin" is also a login platform, and the report bears it; a name that is none is
    // reported as AccountLogin.
    if (!isTaken) ReportFailedLogin(ParseEnum<LoginPlatform>(name).value_or(LoginPlatform::AccountLogin));
}

// Only guards the call: a logout that nobody takes isn't reported to the listeners.
void SDKManager::LoginOut(const std::string& name, const OptionalText& tag) {
    HostLogin host(name);
    Guard("SDKManager Login Exception: " + name + "===",
          [&] { (s_useNewSDKManager ? host : GetLoginService(name)).LoginOut(tag.value_or("")); });
}

std::vector<LoginPlatform> SDKManager::GetSupportLoginPlatform() {
    std::vector<LoginPlatform> platforms;
    bool isComplete = Guard("SDKManager Login Exception: ", [&] {
        // Lists our own classes that work on this device, in the scheme's order.
        for (const Ptr<LoginInterface>& one : s_loginServiceList)
            if (WorksHere(*one)) platforms.push_back(one->GetLoginPlatform());
        if (!s_useNewSDKManager) return;
        // The host's platforms are added only when not yet present: own [Tourist] and host
        // [WeiXin, Tourist] give [Tourist, WeiXin].
        for (LoginPlatform platform : SDKManagerNew::GetSupportLoginPlatform())
            if (std::find(platforms.begin(), platforms.end(), platform) == platforms.end())
                platforms.push_back(platform);
    });
    // An empty list after an exception says nothing about the config, so only a complete search
    // blames it.
    if (isComplete && platforms.empty())
        Logger::Error(
            Concat("SDKManager Login dont find class by platform:", Platform::Get(), " please check config"));
    return platforms;
}

std::vector<std::string> SDKManager::GetLoginPlatformsBySDKTool(const std::vector<std::string>& defaultList) {
    // The channel's property counts only in an Android build outside authoring; everywhere else
    // the caller's list stands.
    if (Platform::IsAuthoring() || Platform::Get() != RuntimePlatform::Android) return defaultList;
    std::string value = GetProperties(SDKInterfaceDefine::PropertiesKey_LoginPlatform, "");
    if (value.empty()) return defaultList;
    std::vector<std::string> platforms;
    for (std::string_view part : PlainText::Split(value, '|'))
        platforms.emplace_back(part);
    return platforms;
}

// --- Adverts

namespace {

// Read anew at each call. An empty property becomes no name at all, which lets FindAD choose.
std::optional<std::string> ADPlatformName() {
    std::string name = SDKManager::GetProperties(SDKInterfaceDefine::PropertiesKey_ADPlatform, "");
    return name.empty() ? std::nullopt : std::optional(name);
}

// A class of our own, else the host. When there is neither, it logs that and gives null.
Ptr<ADInterface> FindAD(const std::optional<std::string>& name, const std::string& problem) {
    // No name, or an empty one, means the first class of our own.
    if (name.value_or("").empty() && !s_ADServiceList.empty()) return s_ADServiceList.front();
    // A name that none of our classes bears goes on to the host with the name unchanged, so the
    // host can look for an SDK of its own.
    if (const Ptr<ADInterface> own = FindByName(s_ADServiceList, name.value_or(""))) return own;
    if (s_useNewSDKManager) return MakePtr<HostAD>(name);
    Logger::Error(problem);
    return nullptr;
}

}  // namespace

// The overloads without a name take it from the channel's property and then follow the same path
// as the others.
void SDKManager::LoadAD(ADType adType, const std::string& tag) {
    LoadAD(ADPlatformName(), adType, tag);
}

void SDKManager::LoadAD(const OptionalText& name, ADType adType, const std::string& tag) {
    const Ptr<ADInterface> service = FindAD(name, "广告SDK 没有配置！ ");
    if (!service) return;
    // A load without a name lets an exception through to the caller; one with a name catches it.
    if (name.value_or("").empty()) return service->LoadAD(adType, tag);
    Guard("", [&] { service->LoadAD(adType, tag); });
}

void SDKManager::PlayAD(ADType adType, const std::string& tag) {
    PlayAD(ADPlatformName(), adType, tag);
}

void SDKManager::PlayAD(const OptionalText& name, ADType adType, const std::string& tag) {
    Logger::Warning(Concat("======PlayAD==", name.value_or(""), "===adType==", adType, "===", tag));
    // The search is inside the guard too, so nothing that goes wrong here reaches the caller. No
    // result is reported when there is no service.
    Guard("SDKManager PlayAD Exception: ", [&] {
        if (const auto service = FindAD(name, "SDKManager PlayAD Not find: " + name.value_or("")))
            service->PlayAD(adType, tag);
    });
}

void SDKManager::CloseAD(ADType adType, const std::string& tag) {
    CloseAD(ADPlatformName(), adType, tag);
}

void SDKManager::CloseAD(const OptionalText& name, ADType adType, const std::string& tag) {
    // Not guarded: an exception from the service reaches the caller.
    if (const auto service = FindAD(name, "SDKManager CloseAD Not find: " + name.value_or("")))
        service->CloseAD(adType, tag);
}

bool SDKManager::ADIsLoaded(ADType adType, const std::string& tag) {
    return ADIsLoaded(ADPlatformName(), adType, tag);
}

bool SDKManager::ADIsLoaded(const OptionalText& name, ADType adType, const std::string& tag) {
    // Stays false when there is no service or the question fails, so a caller doesn't count on an
    // advert that can't be played.
    bool isLoaded = false;
    Guard("SDKManager ADIsLoaded Exception: ", [&] {
        const auto service = FindAD(name, "SDKManager ADIsLoaded Not find: " + name.value_or(""));
        isLoaded = service && service->IsLoaded(adType, tag);
    });
    return isLoaded;
}

// Follows the order of FindAD: the channel's name, else that of our first class. Empty when both
// are missing, also when a nameless host would serve.
std::string SDKManager::GetNowADSDKName() {
    std::string name = ADPlatformName().value_or("");
    return name.empty() && !s_ADServiceList.empty() ? s_ADServiceList.front()->m_SDKName : name;
}

// --- Analytics

void SDKManager::Log(const std::string& eventID, const TextMap& data) {
    // Throws outside any guard, so an event sent before Init fails loudly. The same holds for the
    // analytics calls below.
    CheckInit();
    Logger::Log(Concat("数据上报:", eventID, " s_useNewSDKManager:", s_useNewSDKManager));
    ToEveryLog("SDKManager Log Exception: ", [&](LogInterface& log) { log.Log(eventID, data); });
}

void SDKManager::LogLogin(const std::string& accountID, const std::optional<TextMap>& data) {
    CheckInit();
    // The interface has no optional data, so missing data is passed as an empty table.
    ToEveryLog("SDKManager LogLogin Exception: ",
               [&](LogInterface& log) { log.LogLogin(accountID, data.value_or(TextMap())); });
}

void SDKManager::LogLoginOut(const std::string& accountID) {
    CheckInit();
    ToEveryLog("SDKManager LogLoginOut Exception: ", [&](LogInterface& log) { log.LogLoginOut(accountID); });
}

void SDKManager::LogRewardVirtualCurrency(float count, const std::string& reason) {
    CheckInit();
    ToEveryLog("SDKManager RewardVirtualCurrency Exception: ",
               [&](LogInterface& log) { log.LogRewardVirtualCurrency(count, reason); });
}

void SDKManager::LogPurchaseVirtualCurrency(const std::string& goodsID, int num, float price) {
    CheckInit();
    ToEveryLog("SDKManager PurchaseVirtualCurrency Exception: ",
               [&](LogInterface& log) { log.LogPurchaseVirtualCurrency(goodsID, num, price); });
}

void SDKManager::LogUseItem(const std::string& goodsID, int num) {
    CheckInit();
    // As for the other events, the arguments are captured by reference; that is enough because
    // every service is called before this returns.
    ToEveryLog("SDKManager LogUseItem Exception: ", [&](LogInterface& log) { log.LogUseItem(goodsID, num); });
}

// --- Real names

void SDKManager::RealNameLogin(const std::string& userID, const OptionalText& name, const OptionalText& tag) {
    // The user's id goes to one service only, unlike an analytics login, which goes to all of
    // them.
    ToRealName(name, tag, "SDKManager RealNameLogin Exception: ", [&](RealNameInterface& service) {
        service.OnLogin(userID);
    });
}

void SDKManager::RealNameLogout(const OptionalText& name, const OptionalText& tag) {
    ToRealName(name, tag, "SDKManager RealNameLogout Exception: ", [](RealNameInterface& service) {
        service.OnLogout();
    });
}

RealNameStatus SDKManager::GetRealNameType(const OptionalText& name, const OptionalText& tag) {
    // The answer when no service is set up or the service fails: no check is needed. A service
    // that answers overwrites it.
    RealNameStatus status = RealNameStatus::NotNeed;
    ToRealName(name, tag, "SDKManager GetRealNameType Exception: ", [&](RealNameInterface& service) {
        status = service.GetRealNameType();
    });
    return status;
}

bool SDKManager::IsAdult(const OptionalText& name, const OptionalText& tag) {
    // Without an answer the player counts as an adult, which agrees with NotNeed above.
    bool isAdult = true;
    ToRealName(name, tag, "SDKManager IsAdult Exception: ", [&](RealNameInterface& service) {
        isAdult = service.IsAdult();
    });
    return isAdult;
}

int SDKManager::GetTodayOnlineTime(const OptionalText& name, const OptionalText& tag) {
    // -1 means that the time is unknown; 0 would mean that nothing has been played today.
    int time = -1;
    ToRealName(name, tag, "SDKManager GetTodayOnlineTime Exception: ", [&](RealNameInterface& service) {
        time = service.GetTodayOnlineTime();
    });
    return time;
}

void SDKManager::StartRealNameAttestation(const OptionalText& name, const OptionalText& tag) {
    ToRealName(name, tag, "SDKManager StartRealNameAttestation Exception: ", [](RealNameInterface& service) {
        service.StartRealNameAttestation();
    });
}

// --- Others

void SDKManager::ToClipboard(const std::string& text) {
    // These calls and the listeners below go straight to SDKManagerNew, whatever the scheme says
    // about the host.
    SDKManagerNew::ToClipboard(text);
}
void SDKManager::DownloadApk(const OptionalText& url) {
    SDKManagerNew::DownloadApk(url);
}
void SDKManager::GetAPKSize(const OptionalText& url) {
    SDKManagerNew::GetAPKSize(url);
}

void SDKManager::AddOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack) {
    SDKManagerNew::AddOtherCallBackListener(functionName, callBack);
}
void SDKManager::RemoveOtherCallBackListener(const std::string& functionName, const OtherCallBack& callBack) {
    SDKManagerNew::RemoveOtherCallBackListener(functionName, callBack);
}

// The host is asked to quit on Android only, as the test of the platform comes first.
void SDKManager::QuitApplication() {
    Logger::Log("QuitApplication");
    // On Android the host ends the process. Anywhere else, or without a host, the window closes.
    if (Platform::Get() != RuntimePlatform::Android || !SDKManagerNew::QuitApplication())
        WindowEvents::OnClose();
}

bool SDKManager::IsSDKExist(const std::string& name) {
    // A name found in one of these lists settles it without asking the host.
    if (FindByName(s_loginServiceList, name) || FindByName(s_ADServiceList, name) ||
        FindByName(s_logServiceList, name) || FindByName(s_otherServiceList, name))
        return true;
    // Stays false when the scheme uses no host or the host's answer fails.
    bool isHosts = false;
    if (s_useNewSDKManager)
        Guard("SDKManager IsSDKExist Exception: ", [&] { isHosts = SDKManagerNew::IsSDKExist(name); });
    return isHosts;
}

void SDKManager::Share(const std::string&, const std::string&) {}

std::string SDKManager::GetPackageIdentifier() {
    return "com.cardroguelike.client";
}

void SDKManager::SetProperties(const std::string& key, const std::string& value) {
    // A later value for the same key replaces the earlier one.
    propertiesNoRepackage[key] = value;
}

std::string SDKManager::GetPropertiesFromLocal(const std::string& key, const std::string& defaultValue) {
    // A key that was set to an empty text counts as found and gives that text, not the default.
    const std::string* value = propertiesNoRepackage.Find(key);
    return value ? *value : defaultValue;
}

// --- What the classes report

void LoginInterface::LoginCallBack(OnLoginInfo info) const {
    // info is a copy, so the platform is set here without touching the caller's. Whatever the
    // class put there is replaced.
    info.loginPlatform = GetLoginPlatform();
    // A handler that fails has had its result: the login itself has not failed.
    Guard("SDKManager Login Exception: ", [&] { SDKManager::LoginCallBack(info); });
}

void RealNameInterface::RealNameLogoutCallBack() const {
    // Passes the demand on to SDKManager, so that a real-name class needn't know who carries out
    // the logout.
    SDKManager::RealNameLogoutCallBack();
}
