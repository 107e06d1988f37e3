#pragma once

#include "devtools/lan/core/LogHook.h"

namespace lan {

// Where the library reports what happens. The facades point the three hooks at the application's log.
struct NetDebug {
    inline static LogHook Log{LogHook::ToOutput};
    inline static LogHook LogWarning{LogHook::ToOutput};
    inline static LogHook LogError{LogHook::ToErrors};
};

}  // namespace lan
