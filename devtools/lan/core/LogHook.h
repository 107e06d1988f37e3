#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <mutex>
#include <string>

namespace SimpleNetCore {

// A place where log lines go, which the owner of the library can replace at any time. Lines come from any
// thread; the function is called outside the lock, so it may log itself. Peers cause most lines and must not
// be able to fill the disk, so only the first lines of each minute are written.
class LogHook {
public:
    using Function = std::function<void(const std::string&)>;

    static constexpr int LinesInAMinute = 200;

    explicit LogHook(Function first) : function(std::make_shared<Function>(std::move(first))) {}

    LogHook& operator=(Function next);
    void operator()(const std::string& text);

    static void ToOutput(const std::string& text);
    static void ToErrors(const std::string& text);

private:
    std::mutex lock;
    std::shared_ptr<Function> function;
    int64_t minute = 0;
    int linesOfMinute = 0;
};

}  // namespace SimpleNetCore
