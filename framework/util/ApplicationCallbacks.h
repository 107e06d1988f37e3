#pragma once

#include "base/Delegate.h"
#include "base/Types.h"

// Only Release is asked for; the other two both mean a development build.
enum class AppMode { Developing = 0, QA = 1, Release = 2 };
BOOST_DESCRIBE_ENUM(AppMode, Developing, QA, Release)

using ApplicationVoidCallback = CallBack<>;
using ApplicationBoolCallback = CallBack<bool>;

// The callback chains of the running application and its build mode, for everybody who must not know the
// engine. The application's root component derives from this class, runs the chains and sets the mode. A
// service that works each frame adds its handler to a chain.
class ApplicationCallbacks {
public:
    // Once, at the end of the launch.
    inline static ApplicationVoidCallback s_OnApplicationModuleInitEnd;
    inline static ApplicationVoidCallback s_OnApplicationQuit;
    inline static ApplicationBoolCallback s_OnApplicationPause;  // paused
    inline static ApplicationBoolCallback s_OnApplicationFocus;  // has the focus
    inline static ApplicationVoidCallback s_OnApplicationUpdate;
    inline static ApplicationVoidCallback s_OnApplicationFixedUpdate;
    inline static ApplicationVoidCallback s_OnApplicationOnGUI;
    inline static ApplicationVoidCallback s_OnApplicationOnDrawGizmos;  // only an editor would run it
    inline static ApplicationVoidCallback s_OnApplicationLateUpdate;

    static AppMode GetAppMode() { return s_appMode; }
    static void SetAppMode(AppMode mode) { s_appMode = mode; }

    // In a development build, texts by language are shown in brackets, so that others stand out.
    static bool GetShowLanguageValue() { return s_showLanguageValue; }
    static void SetShowLanguageValue(bool show) { s_showLanguageValue = show; }

private:
    inline static AppMode s_appMode = AppMode::Developing;
    inline static bool s_showLanguageValue = false;
};
