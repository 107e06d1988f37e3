#pragma once

#include <string>

#include "base/Vectors.h"

// The shared look of the developer windows, a paged view for long texts, and a stack of tips.
class GUIUtil {
public:
    static constexpr int maxContent = 15000;  // characters a page

    // Once; later changes of the screen's density are not followed.
    static void SetGUIStyle();
    static int GetFontSize();
    static void SetFontSize(int size);

    // One page of a text of any length, which scrolls above the buttons for the others.
    static void SafeTextArea(const std::string& text);
    // On the main thread only.
    static void ShowTips(const std::string& text);

    // The row of buttons that turns pages. Each page starts at its top.
    static void PageButtons(int& page, int pageCount, Vector2& scroll);

private:
    static void DrawTips();
};
