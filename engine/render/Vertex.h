#pragma once

#include <cstdint>

#include "base/Vectors.h"
#include "engine/render/Texture.h"

struct ByteColor {
    uint8_t r = 255, g = 255, b = 255, a = 255;

    ByteColor() = default;
    ByteColor(uint8_t r, uint8_t g, uint8_t b, uint8_t a) : r(r), g(g), b(b), a(a) {}
    ByteColor(const Color& color);
    bool operator==(const ByteColor&) const = default;
};

// One corner of what is drawn. It carries its place on the texture pages and everything about its look, so
// neighbours with different pictures and colours go into one draw call. Four in a row make a quad, in the
// order lower left, upper left, upper right, lower right.
struct Vertex {
    Vector3 position;
    uint16_t u, v;
    uint16_t page;
    uint8_t grey;      // 0 keeps the colours, 255 takes them away
    uint8_t additive;  // 255 adds light instead of covering
    ByteColor tint;
    ByteColor added;  // its alpha is not used
};

// How a renderer looks, apart from its picture.
struct Look {
    Color tint;
    Color added{0, 0, 0, 0};
    float grey = 0;
    float additive = 0;
    bool operator==(const Look&) const = default;
};

// Writes the four corners of a flat quad. The picture's upper edge is at `area.top`.
void WriteQuad(Vertex* corners, const Rect& place, const TextureArea& area, const Look& look);
