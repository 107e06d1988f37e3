#include "framework/core/LogStateController.h"

#include "framework/core/Log.h"
#include "framework/util/SDKServices.h"
#include "framework/util/files/Preferences.h"

bool LogStateController::GetLogState() {
    return Preferences::GetInt(OpenLogFlag, 0) == 1;
}
void LogStateController::SetLogState(bool isOn) {
    Preferences::SetInt(OpenLogFlag, isOn ? 1 : 0);
}

void LogStateController::CheckState() {
    if (!GetLogState()) return;
    Log::Init(true);
    Logger::Log("打开Log了");
}

void LogStateController::SwitchLog(const std::string& code) {
    std::string accessCode = GetAccessCode();
    if (accessCode.empty() || code != accessCode) return;
    SetLogState(!GetLogState());
    Logger::Log("改变logState!");
}

std::string LogStateController::GetAccessCode() {
    return SDKServices::GetProperties("LogAccessCode", "");
}
