#pragma once

#include <string>

#include "framework/ui/UIBase.h"

// Drives a window's "Image_arrowUp" and "Image_arrowDown", which tell that its list goes on.
class ScrollArrows {
public:
    // Moves an arrow to and fro until the window cleans up.
    static void Bob(UIBase& window, const std::string& arrow, const Vector3& from, const Vector3& to);
    // Shows the arrows of the directions in which the list can scroll.
    static void Show(UIBase& window, const std::string& scrollView);
};
