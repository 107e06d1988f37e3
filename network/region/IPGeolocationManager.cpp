/*
 * Sends a request to every configured location service without waiting for the others and reports
 * the first answer that can be read. GetIPGeolocation makes a component for the lookup, Run sends
 * the requests, ReadResult judges each answer and CallResult decides when to report. Each service
 * has to end in exactly one CallResult, whether it failed, was unreadable or has no address.
 * Otherwise the failures would not add up to maxRequest and the caller might never hear of a total
 * failure.
 */
#include "network/region/IPGeolocationManager.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "base/Value.h"
#include "engine/scene/GameObject.h"
#include "framework/data/config/URLManager.h"
#include "framework/util/json/JsonReader.h"

// The position counts: row 0 goes with services[0] and GeoIP1, row 4 with services[4] and GeoIP5.
// The first and the fourth row read the same members, but only the first insists on the name of
// the country.
const std::array<IPGeolocationManager::Service, 5> IPGeolocationManager::c_services = {{
    {"/geoip", "ip", "country", "country_code", true},
    {"/json", "query", "country", "countryCode", false, true},
    {"/me.json", "ip", "country", "country_code", false, false, "ip"},
    {"/geoip", "ip", "country", "country_code"},
    {"/v2/free/self", "ipAddress", "countryName", "countryCode"},
}};
std::array<std::string, 5> IPGeolocationManager::services;

// Sorts by the separator and checks nothing else. The dot is looked for first; text with neither
// sign leaves both fields as they were.
void IPGeolocationDetail::SetIP(const std::string& ip) {
    if (ip.find('.') != std::string::npos)
        ipv4 = ip;
    else if (ip.find(':') != std::string::npos)
        ipv6 = ip;
}

void IPGeolocationManager::GetIPGeolocation(const ResultCallBack& callBack) {
    const auto manager = GameObject::Create("[IPGeolocationManager]")->AddComponent<IPGeolocationManager>();
    // Must be set before Run, which can already report a result itself when no service has an
    // address.
    manager->OnIPGeolocationCallBack = callBack;
    manager->Run();
}

void IPGeolocationManager::Run() {
    isCallResult = false;
    errorCallBackCount = 0;
    // Known before the first request: one that fails at once must not count as the last.
    maxRequest = int(c_services.size());
    for (size_t i = 0; i < c_services.size(); i++) {
        // A host from SetServices goes before the configuration, one by one, so some may be
        // replaced and the rest left empty.
        const std::string host = services[i].empty()
                                     ? URLManager::GetURL("GeoIP" + std::to_string(i + 1)).value_or("")
                                     : services[i];
        if (host.empty())
            CallResult(nullptr);  // not configured: counts as a service without an answer
        else
            RunHttpQuest(host + c_services[i].path, c_services[i]);
    }
}

void IPGeolocationManager::RunHttpQuest(const std::string& uri, const Service& service) {
    // The reference to service stays valid until the answer comes because it points into the
    // static c_services.
    GetHttpResult(uri, CallBack<const HttpResult&>::Owned(this, [this, &service](const HttpResult& answer) {
                      ReadResult(answer, service);
                  }));
}

void IPGeolocationManager::GetHttpResult(const std::string& uri,
                                         const CallBack<const HttpResult&>& callBack) {
    // The time is taken before the request, so that useTime covers the whole wait.
    HttpResult answer{uri, "", "", GameTime::GetRealTime()};
    if (uri.empty()) {
        answer.error = "URI is null";
        callBack(answer);
        return;
    }
    // The lambda carries its own copy of answer, with address and start time, and fills in the
    // rest; hence mutable. The body is limited to 1 << 16 = 65536.
    HttpClient::Get(uri,
                    [answer, callBack](const HttpResponse& response) mutable {
                        answer.error = response.error;
                        answer.result = response.body;
                        callBack(answer);
                    },
                    {.maxBodySize = 1 << 16});
}

void IPGeolocationManager::ReadResult(const HttpResult& answer, const Service& service) {
    if (!answer.error.empty()) {
        Logger::Error(answer.uri + " GetHttpResult error:" + answer.error);
        CallResult(nullptr);
        return;
    }
    const auto detail = MakePtr<IPGeolocationDetail>();
    detail->formURI = answer.uri;
    detail->useTime = float(GameTime::GetRealTime() - answer.startRequestTime);
    // Broken JSON, a missing member or a bad status counts as a failure of this service only;
    // another may still answer.
    try {
        ParseJsonReult(*detail, answer, service);
    } catch (...) {
        const std::string problem = CurrentErrorText();
        CallResult(nullptr);
        Logger::Error(answer.uri + "GetHttpResult 解析失败:" + answer.result + "\n" + problem);
        return;
    }
    Logger::Log(Concat(answer.uri, " 返回信息:[", detail->useTime, "]\n res:", answer.result));
    CallResult(detail);
}

// A member that is null counts as missing.
static std::optional<std::string> DicTryGetString(const JsonValue& dictionary, const char* key) {
    const JsonValue* value = dictionary.Find(key);
    return value && !value->IsNull() ? std::optional(value->ToText()) : std::nullopt;
}

// For members that an answer can't do without: the error ends up in ReadResult, which counts the
// service as failed.
static std::string DicGetString(const JsonValue& dictionary, const char* key) {
    const std::optional<std::string> text = DicTryGetString(dictionary, key);
    if (!text) throw Error(std::string("the answer lacks ") + key);
    return *text;
}

void IPGeolocationManager::ParseJsonReult(IPGeolocationDetail& detail, const HttpResult& answer,
                                          const Service& service) {
    const JsonValue whole = JsonReader::Parse(answer.result);
    // The status is read from the outermost object, before any step into a member.
    if (service.hasStatus && DicGetString(whole, "status") != "success")
        throw Error(answer.uri + " answered " + answer.result);
    // For "/me.json" this steps into the member "ip", and the address is then the "ip" within that
    // object.
    const JsonValue* place = service.inside ? whole.Find(service.inside) : &whole;
    if (!place || !place->AsDictionary()) throw Error("the answer is no JSON object");
    detail.SetIP(DicGetString(*place, service.ip));
    detail.city = DicTryGetString(*place, "city").value_or("");
    detail.country =
        service.isCountryRequired ? DicGetString(*place, service.country) : place->GetText(service.country);
    // Required of every service, unlike the city, because the region is chosen by this code.
    detail.country_code = DicGetString(*place, service.countryCode);
}

void IPGeolocationManager::CallResult(const Ptr<IPGeolocationDetail>& detail) {
    // Answers that arrive after the result has been reported are dropped here.
    if (isCallResult) return;
    if (detail) {
        // Set before the callback runs, so that nothing it sets off can report a second time.
        isCallResult = true;
        result = detail;
        Guard("IPGeolocation ", [&] { OnIPGeolocationCallBack(detail); });
        return;
    }
    // With five services the first four failures only raise the count; the fifth reports null.
    if (++errorCallBackCount < maxRequest) return;
    isCallResult = true;
    Guard("IPGeolocation ", [&] { OnIPGeolocationCallBack(nullptr); });
    GetGameObject()->Destroy();
}
