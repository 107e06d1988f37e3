#pragma once

#include <string>

// The identity of this device. It is all that a guest login consists of, so it is random, made once, kept in
// a file that only the player can read, and never logged.
class DeviceUniqueIdentifierHandle {
public:
    static std::string GetUniqueIdentifier();
};
