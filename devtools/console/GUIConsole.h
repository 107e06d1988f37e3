#pragma once

#include <string>

#include "base/Delegate.h"
#include "base/Logger.h"

struct ConsoleMessage {
    std::string message;
    std::string stackTrace;
    LogKind type = LogKind::Log;
};

// The log on the screen of a development build. More than five fingers, or F12 on a desktop, toggle it.
class GUIConsole {
public:
    static constexpr int c_perPageShowDebug = 50;

    // Drawn beside the console while it is shown, and in its place while it is hidden.
    inline static CallBack<> onGUICallback;
    inline static CallBack<> onGUICloseCallback;

    static void Init();
    // From any thread.
    static void HandleLog(const std::string& message, const std::string& stackTrace, LogKind type);

private:
    static void Update();
    static void OnGUI();
    static void ConsoleWindow();
};
