#pragma once

#include <imgui.h>

// Everything that differs between the versions of Dear ImGui that we build with.
class GuiVersions {
public:
    // The state of the keyboard in the frame that is about to begin.
    static void SetKey(ImGuiKey key, bool isDown);
    static void SetModifiers(bool shift, bool control, bool alt);

    static void UseFreeType(ImFontAtlas& atlas);
};
