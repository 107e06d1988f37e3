#pragma once

#include "framework/ui/UIManager.h"

// The settlement at the end of a run, won or lost.
class LoseWindow : public UIWindowBase {
public:
    static void OpenWindow(bool /*isPassAllLevel*/) { UIManager::OpenUIWindow<LoseWindow>(); }
    static void CloseWindow() {}
};
BOOST_DESCRIBE_STRUCT(LoseWindow, (UIWindowBase), ())
