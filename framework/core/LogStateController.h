#pragma once

#include <string>

// Lets a tester turn logging on for this device in any build: typing the access code where the game takes
// gift codes flips a stored flag, which counts from the next start on. The channel property "LogAccessHash"
// holds a salt and the SHA-256 of salt and code, as "salt:hex"; without it nothing switches.
//
//     printf %s "$salt$code" | sha256sum
class LogStateController {
public:
    static constexpr const char* OpenLogFlag = "OpenLog";

    static bool GetLogState();
    static void SetLogState(bool isOn);
    // At start-up: turns logging on when the flag says so.
    static void CheckState();
    static void SwitchLog(const std::string& code);
    // Without a code, for the developers' shortcut.
    static void SwitchLog();
};
