/*
 * Lays a text out in UI units inside a rectangle centred on the object, then divides the finished
 * corners by 108 to bring them into world units.
 */
#include "engine/render/TextMesh.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/text/GlyphAtlas.h"

namespace {

// The scale of the UI: a screen's height of 1080 units is 10 long in the world.
constexpr float c_unitsPerWorldUnit = 108;

}  // namespace

void TextMesh::SetSize(Vector2 newSize) {
    size = newSize;
    MarkChanged();
}

bool TextMesh::HasChanged(const Camera&) {
    return builtGlyphs != GlyphAtlas::GetGeneration() || builtPixels != Screen::GetUnitPixels();
}

void TextMesh::Build(std::vector<Vertex>& corners, const Camera&) {
    // Noted before the layout runs, so if the layout itself changes the atlas generation,
    // HasChanged sees the difference and reports it.
    builtGlyphs = GlyphAtlas::GetGeneration();
    const Vector2 whole = size * c_unitsPerWorldUnit;
    builtPixels = Screen::GetUnitPixels();
    TextLayout::Build(GetText(), *this, {-whole.x / 2, -whole.y / 2, whole.x, whole.y}, GetLook().tint,
                      builtPixels, shape);
    TextLayout::Finish(*this, GetLook(), builtPixels, shape, corners);
    for (Vertex& corner : corners)
        corner.position /= c_unitsPerWorldUnit;
}
