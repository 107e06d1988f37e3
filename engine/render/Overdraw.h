#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/render/Vertex.h"

// What reading a picture takes: nothing when each texel meets a pixel, mipmaps when it is drawn small.
enum class TextureFilter : uint8_t { None, Linear, Mipmaps };

// Leaves out the pixels that would not change the picture. The target is divided into tiles, and the quads
// are visited from front to back: a tile that an opaque part of a quad fills is closed for all quads behind
// it, and a large quad is cut down to the open tiles in which its picture is not clear.
class Overdraw {
public:
    // What is left of a quad. Its pieces are quads too, appended to the caller's list: the opaque ones first.
    struct Remains {
        bool isWhole = true;    // draw it as it is; there are no pieces
        bool isHuge = false;    // it covers so much that a draw call of its own pays off
        bool isOpaque = false;  // all of it, when it is whole
        TextureFilter filter = TextureFilter::Mipmaps;  // the cheapest that shows it as well
        float pixels = 0;                               // that the whole quad covers
        uint32_t firstCorner = 0;
        uint32_t opaqueCorners = 0;
        uint32_t blendedCorners = 0;
    };

    // The size of the target in pixels.
    Overdraw(int width, int height);

    // Call it for each quad in reverse drawing order. One that is drawn through a stencil hides nothing.
    Remains Trim(const Vertex* quad, const Matrix& viewProjection, Texture* texture, bool canHide,
                 std::vector<Vertex>& pieces);
    // How many times the remains so far fill the target.
    float GetLayers() const { return pixels / (size.x * size.y); }

private:
    static constexpr int mostTiles = 64;
    using Tiles = std::array<uint64_t, mostTiles>;  // a bit a tile, a word a row
    struct TileRange {
        int left, right, bottom, top;  // inclusive
    };
    struct Shape;

    bool IsHidden(const TileRange& range) const;
    bool Classify(const Shape& shape, const TileRange& range, Texture& texture, bool canHide, Tiles& opaque,
                  Tiles& blended) const;
    uint32_t AppendPieces(const Shape& shape, const TileRange& range, Tiles tiles,
                          std::vector<Vertex>& pieces);

    Vector2 size;
    float tileSide;
    Tiles closed{};
    float pixels = 0;
};
