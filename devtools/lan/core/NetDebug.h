#pragma once

#include "base/Error.h"
#include "devtools/lan/core/LogHook.h"

namespace SimpleNetCore {

// Where the library reports what happens. The facades point the three hooks at the application's log.
struct NetDebug {
    inline static LogHook Log{LogHook::ToOutput};
    inline static LogHook LogWarning{LogHook::ToOutput};
    inline static LogHook LogError{LogHook::ToErrors};

    // A peer's text, short enough for a log line.
    static std::string Excerpt(std::string_view text) {
        const size_t longest = 100;
        std::string excerpt(text.substr(0, longest));
        if (text.size() > longest) excerpt += "...";
        return excerpt;
    }

    // Runs a step that must not take its caller down. An error is reported behind the prefix and gives false.
    template <class F>
    static bool Guard(const std::string& prefix, F&& step) {
        try {
            step();
            return true;
        } catch (...) {
            LogError(prefix + CurrentErrorText());
            return false;
        }
    }
};

}  // namespace SimpleNetCore
