/*
 * Keeps the logging flag in the preferences and flips it, either directly or once a typed code has
 * matched. A flip changes the stored flag only; CheckState reads it and starts the logging.
 */
#include "framework/core/LogStateController.h"

#include <openssl/sha.h>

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

static bool IsAccessCode(const std::string& code) {
    const std::string setting = SDKServices::GetProperties("LogAccessHash", "");
    const size_t colon = setting.find(':');
    // A property without a colon, the empty default included, matches no code.
    if (colon == std::string::npos) return false;
    // The salt goes in front: with the salt ab, the code 7 is hashed as ab7.
    const std::string salted = setting.substr(0, colon) + code;
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(salted.data()), salted.size(), digest);
    constexpr const char* digits = "0123456789abcdef";
    std::string hex;
    for (const unsigned char byte : digest)
        hex += {digits[byte >> 4], digits[byte & 15]};
    // The digits made above are lower case, so the stored hash has to be lower case as well.
    return hex == setting.substr(colon + 1);
}

void LogStateController::SwitchLog(const std::string& code) {
    if (IsAccessCode(code)) SwitchLog();
}

void LogStateController::SwitchLog() {
    SetLogState(!GetLogState());
    Logger::Log("改变logState!");
}
