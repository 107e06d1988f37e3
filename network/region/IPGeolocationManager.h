#pragma once

#include <array>
#include <string>

#include "engine/scene/Component.h"
#include "framework/util/http/HttpClient.h"

// Where the device is, as far as its public address tells.
struct IPGeolocationDetail {
    std::string formURI;  // the service that answered
    float useTime = 0;    // seconds
    std::string ipv4;
    std::string ipv6;
    std::string country;
    std::string country_code;  // two letters, "CN"
    std::string city;

    void SetIP(const std::string& ip);
};
BOOST_DESCRIBE_STRUCT(IPGeolocationDetail, (), (formURI, useTime, ipv4, ipv6, country, country_code, city))

// Finds the public address and the country of the device: it asks five web services at once, and the first
// answer that can be read counts. Their addresses stand in the configuration "URLConfig" as GeoIP1 to GeoIP5.
class IPGeolocationManager : public Component {
public:
    using ResultCallBack = CallBack<const Ptr<IPGeolocationDetail>&>;
    struct HttpResult {
        std::string uri;
        std::string error;
        std::string result;
        double startRequestTime = 0;
    };

    // Calls back once, with null when all services failed.
    static void GetIPGeolocation(const ResultCallBack& callBack);
    // Other services than those of the configuration.
    static void SetServices(const std::array<std::string, 5>& hosts) { services = hosts; }

private:
    // How one service answers.
    struct Service {
        const char* path;
        const char* ip;
        const char* country;
        const char* countryCode;
        bool isCountryRequired = false;
        bool hasStatus = false;        // a member "status" must read "success"
        const char* inside = nullptr;  // all of it stands in this member
    };
    static const std::array<Service, 5> c_services;

    void Run();
    void RunHttpQuest(const std::string& uri, const Service& service);
    void GetHttpResult(const std::string& uri, const CallBack<const HttpResult&>& callBack);
    void ReadResult(const HttpResult& result, const Service& service);
    static void ParseJsonReult(IPGeolocationDetail& detail, const HttpResult& result, const Service& service);
    void CallResult(const Ptr<IPGeolocationDetail>& detail);

    static std::array<std::string, 5> services;

    ResultCallBack OnIPGeolocationCallBack;
    bool isCallResult = false;
    int errorCallBackCount = 0;
    int maxRequest = 0;
    Ptr<IPGeolocationDetail> result;
};
