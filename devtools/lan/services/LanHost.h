#pragma once

#include <string>

namespace SimpleNetManager {

// What the session layer needs from the application around it.
struct LanHost {
    // Set by the application before it starts a server.
    inline static std::string deviceName;
    inline static std::string deviceModel;
    inline static std::string packageIdentifier;

    // Registers the login's messages, service and controller; may be called more than once.
    static void RegisterTypes();
    // Points the library's three log channels at the application's log.
    static void RouteLogs();
};

}  // namespace SimpleNetManager
