#pragma once

#include <string>

// The layer of the host application that owns the platform's services. Requests are JSON texts; what happens
// later comes back through SDKManagerNew::OnHostReply. On a phone this forwards to the host's class; on a
// desktop DesktopHost answers.
class SDKHost {
public:
    virtual ~SDKHost() = default;

    virtual void TarvoRequestFunction(const std::string& request) = 0;
    virtual std::string TarvoRequestFunctionString(const std::string& request) = 0;
    virtual bool TarvoRequestFunctionBool(const std::string& request) = 0;
    virtual int TarvoRequestFunctionInt(const std::string& request) = 0;
    virtual bool ADIsLoad(const std::string& request) = 0;
    // Names of login platforms, joined by '|'.
    virtual std::string GetSupportLoginPlatform() = 0;
    virtual std::string GetProperties(const std::string& section, const std::string& key,
                                      const std::string& defaultValue) = 0;
    virtual bool IsSDKExist(const std::string& name) = 0;
};
