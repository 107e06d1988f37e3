#pragma once

#include <string>

// What this device is: a printable snapshot in groups, taken once.
class SystemInfoManager {
public:
    struct SystemInfoData {
        std::string type;
        std::string name;
        std::string content;
        std::string ToText() const { return name + "\t" + content; }
    };

    static void Init();
    static std::string GetDeviceUniqueIdentifier();
    static std::string GetTxetInfo(bool isHaveColor);
};
