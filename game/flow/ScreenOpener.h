#pragma once

#include <string>

#include "base/ClassName.h"
#include "base/Delegate.h"

// Opens large windows in the current status behind a short fade of the whole screen. A window that this build
// doesn't have is logged, and nothing else happens.
class ScreenOpener {
public:
    // The flag is the window's own: whoever opens it sets it, the window clears it when it closes. So a
    // second tap during the fade does nothing. The callback runs just before the window opens.
    template <class T>
    static void Open(const CallBack<>& beforeOpening = nullptr) {
        Open(ClassName<T>(), T::isOpen, beforeOpening);
    }
    // Whether a window of that class can be opened; logs an error when it can't.
    template <class T>
    static bool CanOpen() {
        return CanOpen(ClassName<T>());
    }
    static bool CanOpen(const std::string& windowName);

    // The fade alone.
    static void BehindFade(const CallBack<>& open);

private:
    static void Open(const std::string& windowName, bool& isOpen, const CallBack<>& beforeOpening);
};
