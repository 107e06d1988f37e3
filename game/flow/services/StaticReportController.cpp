/*
 * Listens for logins and, after a successful first one, logs the device's facts together with the
 * user's ID.
 */
#include "game/flow/services/StaticReportController.h"

#include "game/flow/DeviceReport.h"
#include "game/flow/LoginGameController.h"
#include "platform/sdk/SDKManager.h"

void StaticReportController::Init() {
    LoginGameController::OnUserLogin += &OnUserLogin;
}

void StaticReportController::OnUserLogin(const Ptr<UserLogin2Client>& t) {
    // The code is tested first, so the user is read only from a successful answer.
    if (t->code == 0 && !t->reloginState) SendDeviceInfo(t->user->userID);
}

void StaticReportController::SendDeviceInfo(const std::string& userID) {
    TextMap report;
    report["uuid"] = userID;
    // The facts share the map with "uuid"; a fact with that key would replace the user's ID.
    for (const KeyValueData& fact : GetDeviceReport())
        report[fact.key] = fact.value;
    SDKManager::Log(ReportUserData, report);
}
