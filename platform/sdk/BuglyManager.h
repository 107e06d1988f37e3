#pragma once

#include <string>

// Sends crash reports with the player they happened to. On a desktop nobody receives them.
class BuglyManager {
public:
    static BuglyManager& GetInstance() {
        static BuglyManager instance;
        return instance;
    }

    void Init(const std::string& /*applicationID*/, const std::string& /*applicationKey*/,
              const std::string& /*channel*/, const std::string& /*userID*/) {}
};
