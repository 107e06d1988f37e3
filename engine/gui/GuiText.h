#pragma once

#include <string>

#include "base/Vectors.h"
#include "engine/render/text/TextSettings.h"

// Writes texts into the draw list of Dear ImGui with the characters of the game: every language and all
// markup, without a second font texture.
class GuiText {
public:
    // Stands for the shared texture pages; the horizontal texel holds the number of the page too.
    static constexpr uintptr_t pagesTexture = 1;

    static float MeasureHeight(const std::string& text, int fontSize, float width);
    static void Draw(const std::string& text, int fontSize, const Rect& place, TextAnchor alignment,
                     const Color& color);
};
