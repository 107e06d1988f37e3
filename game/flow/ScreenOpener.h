#pragma once

#include <string>

#include "base/ClassName.h"
#include "base/Delegate.h"
#include "base/Types.h"

class UIWindowBase;

// Opens large windows in the current status behind a short fade of the whole screen. One that is open, but
// lies below another window, comes up again.
class ScreenOpener {
public:
    // The flag is the window's own: it is set here, so that a second tap during the fade does nothing, and
    // the window clears it when it closes. If the status changes meanwhile or the window fails to open, it is
    // cleared here. The callback runs just before the window opens.
    template <class T>
    static void Open(const CallBack<>& beforeOpening = nullptr) {
        Open(ClassName<T>(), T::isOpen, beforeOpening);
    }

    // The fade alone.
    static void BehindFade(const CallBack<>& open);

    // Whether the current status has opened another window over that one, on its layer or a higher one.
    static bool IsCovered(const Ref<UIWindowBase>& window);

private:
    static void Open(const std::string& windowName, bool& isOpen, const CallBack<>& beforeOpening);
};
