#pragma once

#include "framework/ui/UIManager.h"

// One use of a window. A closed window is kept and may soon be opened again as another dialog, so a Ref alone
// doesn't tell whether the player still sees the first one.
class WindowOpening {
public:
    WindowOpening() = default;
    template <class Window>
    WindowOpening(const Ref<Window>& opened) : window(opened), lease(opened) {}

    bool IsOpen() const { return window && lease.Holds() && UIManager::GetIsExits(window); }

private:
    Ref<UIWindowBase> window;
    Lease lease;
};
