#pragma once

#include "devtools/lan/core/LogHook.h"

namespace SimpleNetCore::SimpleTCP {

// Where the TCP layer reports; the transports point it at the LAN library's own hooks.
struct Logger {
    inline static LogHook Log{LogHook::ToOutput};
    inline static LogHook LogWarning{LogHook::ToOutput};
    inline static LogHook LogError{LogHook::ToErrors};
};

}  // namespace SimpleNetCore::SimpleTCP
