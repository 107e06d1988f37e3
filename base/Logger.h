#pragma once

#include <string>
#include <string_view>

#include "base/Delegate.h"

enum class LogKind { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

// The one place where messages go. Any thread may log; listeners are called on the thread that logs, and
// may log themselves. While the logger is off, messages reach no listener. Secrets never get here.
class Logger {
public:
    // text, stack (may be empty), kind
    using Listener = Delegate<void(const std::string&, const std::string&, LogKind)>;

    static void Log(const std::string& text);
    static void Warning(const std::string& text);
    static void Error(const std::string& text);
    static void Exception(const std::string& text, const std::string& stack = "");
    static void Write(const std::string& text, const std::string& stack, LogKind kind);

    static bool GetEnabled();
    static void SetEnabled(bool enabled);
    static void AddListener(const Listener& listener);
    static void RemoveListener(const Listener& listener);

    // Whether messages also go to the terminal (they do until told otherwise).
    static void SetTerminal(bool enabled);

    // The names of the functions that are running now, a line each, as well as they can be told.
    static std::string Stack();
};

// Runs a step that must not take its caller down: an error is logged behind the prefix, and false given.
template <class F>
bool Guard(std::string_view prefix, F&& step) {
    try {
        step();
        return true;
    } catch (...) {
        Logger::Exception(std::string(prefix) + CurrentErrorText());
        return false;
    }
}
