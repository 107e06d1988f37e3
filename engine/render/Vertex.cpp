/*
 * Turns places and looks into the compact corners that are drawn, with shares from 0 to 1 stored
 * as bytes.
 */
#include "engine/render/Vertex.h"

#include <algorithm>

namespace {

uint8_t ToByte(float value) {
    // Adding 0.5 rounds to the nearest, so 0.5 becomes 128; values outside 0 to 1 end at 0 or 255.
    return uint8_t(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
}

}  // namespace

ByteColor::ByteColor(const Color& color)
    : r(ToByte(color.r)), g(ToByte(color.g)), b(ToByte(color.b)), a(ToByte(color.a)) {}

// Fractions of the area are cut off, so its edges must lie within 0 to 65535.
void WriteQuad(Vertex* corners, const Rect& place, const TextureArea& area, const Look& look) {
    Vertex corner{{place.x, place.y, 0},
                  uint16_t(area.left),
                  uint16_t(area.bottom),
                  area.page,
                  ToByte(look.grey),
                  ToByte(look.additive),
                  look.tint,
                  look.added};
    corners[0] = corner;
    corner.position.y = place.Top();
    corner.v = uint16_t(area.top);
    corners[1] = corner;
    corner.position.x = place.Right();
    corner.u = uint16_t(area.right);
    corners[2] = corner;
    corner.position.y = place.y;
    corner.v = uint16_t(area.bottom);
    corners[3] = corner;
}
