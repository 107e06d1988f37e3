#include "engine/ui/graphics/Text.h"

#include "engine/render/Screen.h"
#include "engine/render/text/GlyphAtlas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

void Text::WhenSettingChanged() {
    isShapeOld = true;
    MarkChanged();
    if (GetGameObject()) Layout::Changed(*GetGameObject());
}

LayoutSize Text::GetLayoutSize(int axis) {
    const bool wraps = GetHorizontalOverflow() == HorizontalOverflow::Wrap;
    const float width = axis == 1 && wraps ? GetLocalRect().width : 0;
    // A little more than measured, so that rounding never breaks the last word off.
    return {0, TextLayout::Measure(GetShownText(), *this, width)[axis] + (axis == 0 ? 0.1f : 0), -1};
}

void Text::ChangeShape(TextShape&, const Rect&) {}

void Text::LayOut() {
    const Rect rect = GetLocalRect();
    const float pixels = Screen::GetUnitPixels();
    const int glyphs = GlyphAtlas::GetGeneration();
    if (!isShapeOld && rect == shapedRect && pixels == shapedPixels && glyphs == shapedGlyphs) return;
    isShapeOld = false;
    shapedRect = rect;
    shapedPixels = pixels;
    shapedGlyphs = glyphs;
    TextLayout::Build(GetShownText(), *this, rect, GetLook().tint, pixels, shape);
    ChangeShape(shape, rect);
}

const TextShape& Text::GetShape() {
    LayOut();
    return shape;
}

bool Text::HasChanged(const Camera& camera) {
    return Graphic::HasChanged(camera) || shapedGlyphs != GlyphAtlas::GetGeneration() ||
           shapedPixels != Screen::GetUnitPixels();
}

void Text::Build(std::vector<Vertex>& corners, const Camera&) {
    isShapeOld = true;  // the colour may have changed
    LayOut();
    TextLayout::Finish(*this, GetLook(), shapedPixels, shape, corners);
}
