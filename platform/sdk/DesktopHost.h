#pragma once

#include <functional>

#include "platform/sdk/SDKHost.h"

// Stands in for the phone's host application on a desktop. It answers properties from the local property
// files, copies to the clipboard and quits, and it pretends the rest: an advert ends at once, one platform
// signs the device in without asking, and a real-name check always passes. Channel properties choose its
// answers:
//
//     DesktopADResult         an ADResult; Show_Finished
//     DesktopLoginSucceeds    true
//     DesktopRealNameStatus   a RealNameStatus, until a check has passed; NotNeed
//     DesktopIsAdult          true
class DesktopHost : public SDKHost {
public:
    explicit DesktopHost(std::function<void()> quit) : quit(std::move(quit)) {}

    void TarvoRequestFunction(const std::string& request) override;
    std::string TarvoRequestFunctionString(const std::string& request) override;
    bool TarvoRequestFunctionBool(const std::string& request) override;
    int TarvoRequestFunctionInt(const std::string& request) override;
    bool ADIsLoad(const std::string& request) override;
    std::string GetSupportLoginPlatform() override;
    std::string GetProperties(const std::string& section, const std::string& key,
                              const std::string& defaultValue) override;
    bool IsSDKExist(const std::string& name) override;

private:
    void VerifyRealName();

    std::function<void()> quit;
    bool isVerified = false;
};
