#pragma once

#include <functional>

#include "platform/sdk/SDKHost.h"

// Stands in for the phone's host application on a desktop: it answers properties from the local property
// files, copies to the clipboard and quits. Platform logins, adverts and packages to install are not
// supported here, and it says so.
class DesktopHost : public SDKHost {
public:
    struct Desktop {
        std::function<void()> quit;
        std::function<void(const std::string&)> copyToClipboard;
    };
    explicit DesktopHost(Desktop desktop) : desktop(std::move(desktop)) {}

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
    Desktop desktop;
};
