/*
 * Sends each message to the terminal and then to the listeners, on the thread that logs. The short
 * methods all end in Write, which checks the switch, prints, and calls a copy of the listeners
 * outside the lock. The two switches are atomic and the listener chain is guarded by one mutex, so
 * settings may change while other threads log.
 */
#include "base/Logger.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <mutex>

namespace {

std::atomic<bool> isEnabled{true};
std::atomic<bool> toTerminal{true};

// The lock and the listeners are made on first use, so that static objects of other files can
// already log or subscribe while they are being constructed.
std::mutex& ListenerLock() {
    static std::mutex lock;
    return lock;
}

Logger::Listener& Listeners() {
    static Logger::Listener listeners;
    return listeners;
}

const char* NameOf(LogKind kind) {
    // The order must follow the numbers of LogKind, which serve as the index.
    static const char* const names[] = {"error", "assert", "warning", "log", "exception"};
    return names[int(kind)];
}

}  // namespace

void Logger::Log(const std::string& text) {
    Write(text, "", LogKind::Log);
}
void Logger::Warning(const std::string& text) {
    Write(text, "", LogKind::Warning);
}
void Logger::Error(const std::string& text) {
    Write(text, "", LogKind::Error);
}

void Logger::Exception(const std::string& text, const std::string& stack) {
    // Collecting a stack is slow, so it is done only if the message will be written and the caller
    // brought none.
    if (GetEnabled()) Write(text, stack.empty() ? Stack() : stack, LogKind::Exception);
}

void Logger::Write(const std::string& text, const std::string& stack, LogKind kind) {
    if (!isEnabled) return;
    if (toTerminal) std::fprintf(stderr, "[%s] %s\n", NameOf(kind), text.c_str());
    // The copy lets listeners run without the lock. They may log, subscribe or unsubscribe
    // themselves, and a std::mutex taken twice by one thread would hang. A listener removed
    // meanwhile by another thread may still get this message.
    Listener listeners;
    {
        std::lock_guard guard(ListenerLock());
        listeners = Listeners();
    }
    for (const auto& listener : listeners.Handlers()) {
        try {
            listener(text, stack, kind);
        } catch (...) {
            // Printed directly, even with the terminal switched off: logging it would call the
            // failing listener again, without end.
            std::fprintf(stderr, "[error] a log listener failed: %s\n", CurrentErrorText().c_str());
        }
    }
}

bool Logger::GetEnabled() {
    return isEnabled;
}
void Logger::SetEnabled(bool enabled) {
    isEnabled = enabled;
}
void Logger::SetTerminal(bool enabled) {
    toTerminal = enabled;
}

void Logger::AddListener(const Listener& listener) {
    std::lock_guard guard(ListenerLock());
    Listeners() += listener;
}

void Logger::RemoveListener(const Listener& listener) {
    std::lock_guard guard(ListenerLock());
    Listeners() -= listener;
}

std::string Logger::Stack() {
    void* frames[32];
    int count = backtrace(frames, 32);
    char** symbols = backtrace_symbols(frames, count);
    std::string stack;
    // Frame 0 is Stack itself. If the symbols can't be had, the result is empty.
    for (int i = 1; symbols && i < count; ++i) {
        std::string line = symbols[i];
        auto open = line.find('('), plus = line.find('+', open);
        // "prog(_ZN6Logger5StackEv+0x1f)" has its name between the bracket and the plus. In
        // "prog(+0x1f)" the two are adjacent, there is no name, and the line is kept whole.
        if (open != std::string::npos && plus != std::string::npos && plus > open + 1) {
            std::string mangled = line.substr(open + 1, plus - open - 1);
            int status = 0;
            char* plain = abi::__cxa_demangle(mangled.c_str(), nullptr, nullptr, &status);
            // On failure plain is null, so the raw name is used; freeing null does nothing.
            line = status == 0 ? plain : mangled;
            std::free(plain);
        }
        stack += line + "\n";
    }
    // The texts lie in the same block as the array, so this one call frees them all.
    std::free(symbols);
    return stack;
}
