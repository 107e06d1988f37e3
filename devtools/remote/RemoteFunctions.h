#pragma once

#include <string>

#include "base/Logger.h"

// The functions that a viewer may call. A new one needs a line in AddRemoteFunctions.

// Sends the game to test servers, and changes its mode.
class ConsolePanelFunction_Interaction {
public:
    static constexpr const char* MethodType = "Frame";

    // Throws for a text that names no mode, and keeps the stored one.
    static void SetAppMode(const std::string& m_AppMode);
    static void SetServerTestMode(bool isTestMode, const std::string& testNetAreaURL);
    static void SetHotUpdateTestPath(const std::string& testPath);
    static void SetDeviceLoginCountryCode(const std::string& countryCode);

    static std::string GetNowHotUpdateTestPath();
    static std::string GetCurrentCountryCode();
};

namespace TarvoRemoteConsole {

class RemoteInvoking_SystemFunction {
public:
    static void Log(const std::string& content, LogKind logType);
    static void ClearPreferences();
};

class RemoteInvokingService;
void AddRemoteFunctions(RemoteInvokingService& service);

}  // namespace TarvoRemoteConsole
