#pragma once

#include <string>

#include "base/Delegate.h"

// The tutorial: leads a new player step by step through the screens.
class GuideSyetem {
public:
    static GuideSyetem& GetInstance() {
        static GuideSyetem instance;
        return instance;
    }

    // The guide starts as soon as its window is on top and the check, if there is one, agrees.
    void AddTriggerGuideByStartKey(const std::string& /*startKey*/, const CallBackR<bool>& /*check*/ = {}) {}
    // Empty when no guide has that start key.
    std::string GetConfigKeyByStartKey(const std::string& /*startKey*/) { return ""; }
    void CheckGuideRecordNetEndLocal() {}
    void RestartInFightStatus() {}
};
