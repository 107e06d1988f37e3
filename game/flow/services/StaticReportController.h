#pragma once

#include <string>

#include "base/Ptr.h"

struct UserLogin2Client;

// Reports the device to analytics after each login, but not after a reconnection.
class StaticReportController {
public:
    static constexpr const char* ReportUserData = "ReportUserData";

    static void Init();
    static void OnUserLogin(const Ptr<UserLogin2Client>& t);
    static void SendDeviceInfo(const std::string& userID);
};
