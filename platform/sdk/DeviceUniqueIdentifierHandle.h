#pragma once

#include <string>

// The identity of this device. It is all that a guest login consists of, so it is random, made once, kept in
// a file that only the player can read, and never logged.
class DeviceUniqueIdentifierHandle {
public:
    // Throws Error when a new one can't be stored: the account that it opens would be lost at the next start.
    static std::string GetUniqueIdentifier();
};
