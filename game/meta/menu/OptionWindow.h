#pragma once

#include "framework/ui/UIWindowBase.h"

// The settings: sound, language, frame rate, and the ways out of a run.
class OptionWindow : public UIWindowBase {
public:
    static constexpr int c_defaultFPS = 60;
    static constexpr int c_limFPS = 30;

    // In the current status. Outside the main menu it offers to leave the run.
    static void OpenWindow();
    // The frame rate that the player chose.
    static void InitFPSData();

private:
    inline static bool isFight = false;
};
