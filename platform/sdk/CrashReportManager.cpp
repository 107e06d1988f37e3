/*
 * Makes the shared manager on first use and records the settings it is given.
 */
#include "platform/sdk/CrashReportManager.h"

#include "base/Logger.h"

CrashReportManager& CrashReportManager::GetInstance() {
    // An instance given to SetInstance beforehand is kept; after a null one, a new manager is made
    // here.
    if (!instance) instance = MakePtr<CrashReportManager>();
    return *instance;
}

void CrashReportManager::Init(const std::string& androidID, const std::string& /*IOSID*/,
                              const std::string& channel, const std::string& user) {
    settings = {.isDebugMode = false,
                .applicationID = androidID,
                .channel = channel,
                .userID = user,
                .handlesExceptions = true};
    Logger::Log("CrashReportManager Init channel:" + channel + " user:" + user);
}
