#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

#include "base/Logger.h"

// The framework catches and logs errors, so a broken window doesn't fail a test by itself. This does: every
// error logged while it exists fails the test, unless the test has allowed it.
class ErrorWatch {
public:
    ErrorWatch() { Logger::AddListener(listener); }
    ~ErrorWatch() {
        Logger::RemoveListener(listener);
        for (const std::string& error : GetUnexpected())
            ADD_FAILURE() << "An error was logged: " << error;
    }

    // Errors that contain the text are no failure.
    void Allow(const std::string& text) { allowed.push_back(text); }
    // How many errors contained the text so far.
    int Count(const std::string& text) const {
        const std::lock_guard lock(mutex);
        return int(
            std::ranges::count_if(errors, [&](const std::string& error) { return Contains(error, text); }));
    }
    std::vector<std::string> GetUnexpected() const {
        const std::lock_guard lock(mutex);
        std::vector<std::string> unexpected;
        for (const std::string& error : errors)
            if (std::ranges::none_of(allowed, [&](const std::string& text) { return Contains(error, text); }))
                unexpected.push_back(error);
        return unexpected;
    }

private:
    static bool Contains(const std::string& error, const std::string& text) {
        return error.find(text) != std::string::npos;
    }

    mutable std::mutex mutex;
    std::vector<std::string> errors, allowed;
    Logger::Listener listener = [this](const std::string& text, const std::string&, LogKind kind) {
        if (kind == LogKind::Log || kind == LogKind::Warning) return;
        const std::lock_guard lock(mutex);
        errors.push_back(text);
    };
};
