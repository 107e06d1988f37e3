/*
 * Lets TextLayout shape a text and copies the resulting quads into the draw list of the current
 * ImGui window. Draw must therefore run while a window is open, whereas MeasureHeight needs none.
 * The quads carry pagesTexture as their id and the page number inside the texel, which DrawCommand
 * takes apart again.
 */
#include "engine/gui/GuiText.h"

#include <imgui.h>

#include "engine/render/text/TextLayout.h"

namespace {

class GuiTextSettings : public TextSettings {
    void WhenSettingChanged() override {}
};

ImVec2 TexelOf(const Vertex& corner) {
    // Pages lie 2 apart, not 1, so that the right edge of one differs from the left edge of the
    // next: page 3 ends at 7, page 4 begins at 8.
    return {float(corner.page) * 2 + float(corner.u) / 65535, float(corner.v) / 65535};
}

ImU32 ColorOf(const ByteColor& color) {
    return IM_COL32(color.r, color.g, color.b, color.a);
}

}  // namespace

float GuiText::MeasureHeight(const std::string& text, int fontSize, float width) {
    GuiTextSettings settings;
    settings.SetFontSize(fontSize);
    return TextLayout::Measure(text, settings, width).y;
}

void GuiText::Draw(const std::string& text, int fontSize, const Rect& place, TextAnchor alignment,
                   const Color& color) {
    static auto& shape = *new TextShape;
    GuiTextSettings settings;
    settings.SetFontSize(fontSize);
    settings.SetAlignment(alignment);
    // The layout counts y upwards. With the area from -height to 0 its upper edge is at 0, and
    // pointOf turns y = -10 at place.y = 50 into 60.
    TextLayout::Build(text, settings, {0, -place.height, place.width, place.height}, color, 1, shape);
    ImDrawList& list = *ImGui::GetWindowDrawList();
    const float top = list.GetClipRectMin().y, bottom = list.GetClipRectMax().y;
    const auto pointOf = [&](const Vertex& corner) {
        return ImVec2(place.x + corner.position.x, place.y - corner.position.y);
    };
    for (size_t i = 0; i < shape.corners.size(); i += 4) {
        const Vertex* quad = &shape.corners[i];
        // Leaves out quads without width in the texture and those wholly above or below the
        // visible part, which keeps long scrolled texts cheap. Corner 0 serves as the lower edge,
        // corner 1 as the upper.
        if (quad[0].u == quad[2].u || pointOf(quad[0]).y < top || pointOf(quad[1]).y > bottom) continue;
        list.AddImageQuad(ImTextureID(pagesTexture), pointOf(quad[0]), pointOf(quad[1]), pointOf(quad[2]),
                          pointOf(quad[3]), TexelOf(quad[0]), TexelOf(quad[1]), TexelOf(quad[2]),
                          TexelOf(quad[3]), ColorOf(quad[0].tint));
    }
}
