#pragma once

#include <string>

#include "base/Ptr.h"

// Starts the crash reporter once a player has signed in, so that reports name the channel and the user. A
// desktop has no such service: the reporter keeps what it was started with and sends nothing.
class CrashReportManager {
public:
    struct Settings {
        bool isDebugMode = false;
        std::string applicationID;
        std::string channel;
        std::string userID;
        bool handlesExceptions = false;
    };

    static CrashReportManager& GetInstance();
    static void SetInstance(const Ptr<CrashReportManager>& newInstance) { instance = newInstance; }

    void Init(const std::string& androidID, const std::string& IOSID, const std::string& channel,
              const std::string& user);
    void InitUserID(const std::string& userID) { settings.userID = userID; }

    const Settings& GetSettings() const { return settings; }

private:
    inline static Ptr<CrashReportManager> instance;

    Settings settings;
};
