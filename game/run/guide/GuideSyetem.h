#pragma once

#include <string>

#include "base/Delegate.h"
#include "game/run/guide/EventGuideData.h"

// The tutorial: leads a new player step by step through the screens.
class GuideSyetem {
public:
    static GuideSyetem& GetInstance() {
        static GuideSyetem instance;
        return instance;
    }

    // Whether a guide is running.
    bool IsStart() const { return false; }
    void StartGuideByStartKey(const std::string& /*startKey*/) {}
    // The guide starts as soon as its window is on top and the check, if there is one, agrees.
    void AddTriggerGuideByStartKey(const std::string& /*startKey*/, const CallBackR<bool>& /*check*/ = {}) {}
    // Empty when no guide has that start key.
    std::string GetConfigKeyByStartKey(const std::string& /*startKey*/) { return ""; }
    void CheckGuideRecordNetEndLocal() {}
    void RestartInFightStatus() {}
};
