#pragma once

#include <string>

#include "framework/util/json/JsonValue.h"

// What logs and recordings may hold of the traffic with the server: everything but account keys, passwords
// and the like, which read "***".
class PublicText {
public:
    // An envelope as JSON that can be read again.
    static std::string OfEnvelope(const JsonValue& envelope);
    // Any text that may be a payload, or hold one. A long one is cut.
    static std::string OfPayload(const std::string& text);
    // Whether records of that type carry a secret at all.
    static bool HasSecrets(const std::string& messageType);
};
