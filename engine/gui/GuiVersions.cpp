#include "engine/gui/GuiVersions.h"

#include <imgui_freetype.h>

// Debian 12 has 1.86, Debian 13 has 1.90, Debian testing 1.92. A branch for older ones can go together with the
// systems that it names.

#if IMGUI_VERSION_NUM < 18900  // Debian 12

void GuiVersions::SetKey(ImGuiKey key, bool isDown) {
    ImGuiIO& io = ImGui::GetIO();
    io.KeyMap[key] = key;
    io.KeysDown[key] = isDown;
}

void GuiVersions::SetModifiers(bool shift, bool control, bool alt) {
    ImGuiIO& io = ImGui::GetIO();
    io.KeyShift = shift;
    io.KeyCtrl = control;
    io.KeyAlt = alt;
}

#else

void GuiVersions::SetKey(ImGuiKey key, bool isDown) {
    ImGui::GetIO().AddKeyEvent(key, isDown);
}

void GuiVersions::SetModifiers(bool shift, bool control, bool alt) {
    SetKey(ImGuiMod_Shift, shift);
    SetKey(ImGuiMod_Ctrl, control);
    SetKey(ImGuiMod_Alt, alt);
}

#endif

void GuiVersions::UseFreeType(ImFontAtlas& atlas) {
#if IMGUI_VERSION_NUM < 19200  // Debian 12 and 13
    atlas.FontBuilderIO = ImGuiFreeType::GetBuilderForFreeType();
#else
    atlas.SetFontLoader(ImGuiFreeType::GetFontLoader());
#endif
}
