#pragma once

#include <string>

// What this device is: a printable snapshot in groups, taken once.
class SystemInfoManager {
public:
    // The groups. Storage has no facts.
    static constexpr const char* Device = "Device";
    static constexpr const char* Display = "Display";
    static constexpr const char* CPU = "CPU";
    static constexpr const char* GPU = "GPU";
    static constexpr const char* Storage = "Storage";

    struct SystemInfoData {
        std::string type;
        std::string name;
        std::string content;
        std::string ToText() const { return name + "\t" + content; }
    };

    static void Init();
    // Throws Error when a new one can't be stored.
    static std::string GetDeviceUniqueIdentifier();
    static std::string GetTxetInfo(bool isHaveColor);
};
