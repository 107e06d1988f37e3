#include "devtools/lan/core/LogHook.h"

#include <iostream>
#include <utility>

#include "devtools/lan/core/Ticks.h"
#include "framework/util/time/DateTime.h"

namespace SimpleNetCore {

LogHook& LogHook::operator=(Function next) {
    auto made = std::make_shared<Function>(std::move(next));
    std::lock_guard guard(lock);
    function = std::move(made);
    linesOfMinute = 0;
    return *this;
}

void LogHook::operator()(const std::string& text) {
    std::shared_ptr<Function> current;
    int line = 0;
    {
        std::lock_guard guard(lock);
        const int64_t now = GetTicks() / (60 * DateTime::TicksPerSecond);
        if (std::exchange(minute, now) != now) linesOfMinute = 0;
        line = ++linesOfMinute;
        current = function;
    }
    if (line > LinesInAMinute || !*current) return;
    (*current)(line < LinesInAMinute ? text : text + "\nFurther lines of this minute are left out.");
}

void LogHook::ToOutput(const std::string& text) {
    std::cout << text + "\n" << std::flush;
}

void LogHook::ToErrors(const std::string& text) {
    std::cerr << text + "\n" << std::flush;
}

}  // namespace SimpleNetCore
