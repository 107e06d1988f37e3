#pragma once

#include <string>

// What the system tells about the device. On a desktop, what only phones have gets a stand-in.
class SystemFacts {
public:
    static std::string GetName();
    static std::string GetModel();
    static std::string GetOperatingSystem();
    static int GetMemoryMegabytes();
    // 0 none, 1 carrier data, 2 local network.
    static int GetReachability();
    static std::string GetReachabilityName();

    static std::string GetProcessorName();
    static int GetProcessorMegahertz();
    static int GetProcessorCount();

    static std::string GetGraphicsName();
    static std::string GetGraphicsVersion();
    static std::string GetGraphicsVendor();
    static int GetMaxTextureSize();
    static int GetGraphicsMegabytes();
};
