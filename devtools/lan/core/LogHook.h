#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>

namespace SimpleNetCore {

// A place where log lines go, which the owner of the library can replace at any time. Lines come from any
// thread; the function is called outside the lock, so it may log itself.
class LogHook {
public:
    using Function = std::function<void(const std::string&)>;

    explicit LogHook(Function first) : function(std::make_shared<Function>(std::move(first))) {}

    LogHook& operator=(Function next) {
        auto made = std::make_shared<Function>(std::move(next));
        std::lock_guard guard(lock);
        function = std::move(made);
        return *this;
    }
    void operator()(const std::string& text) const {
        std::shared_ptr<Function> current;
        {
            std::lock_guard guard(lock);
            current = function;
        }
        if (*current) (*current)(text);
    }

    static void ToOutput(const std::string& text);
    static void ToErrors(const std::string& text);

private:
    mutable std::mutex lock;
    std::shared_ptr<Function> function;
};

}  // namespace SimpleNetCore
