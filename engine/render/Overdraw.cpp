#include "engine/render/Overdraw.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/render/Coverage.h"

namespace {

// As parts of the target: smaller quads are not worth cutting, larger ones get draw calls of their own.
constexpr float c_largeShare = 1 / 100.0f;
constexpr float c_hugeShare = 1 / 8.0f;
// Up to so many texels a pixel, bilinear filtering alone looks clean.
constexpr float c_mostTexelsAPixel = 1.9f;
// Vertices carry the places of texels less exactly than this.
constexpr float c_mostDrift = 0.08f;
constexpr float c_pixelsPerPageUnit = TexturePages::pageSide / 65535.0f;

uint64_t Bits(int first, int count) {
    return (count == 64 ? ~uint64_t(0) : (uint64_t(1) << count) - 1) << first;
}

float Cross(Vector2 a, Vector2 b) {
    return a.x * b.y - a.y * b.x;
}

Vector2 TexelOf(const Vertex& corner) {
    return {corner.u, corner.v};
}

// The parts of a figure come with one texture, but may show others from the shared pages.
bool Shows(const Vertex* quad, Texture& texture) {
    const TextureArea& area = texture.GetArea();
    const Vector2 middle = (TexelOf(quad[0]) + TexelOf(quad[2])) / 2.0f;
    return quad->page == area.page && middle.x >= area.left && middle.x <= area.right &&
           middle.y >= area.top && middle.y <= area.bottom;
}

// A convex polygon on the screen: a quad, less what four edges cut off.
struct Outline {
    std::array<Vector2, 8> points;
    size_t count = 0;

    // Keeps the side of the line on which sign * (point[axis] - limit) is positive.
    Outline Cut(int axis, float sign, float limit) const {
        Outline rest;
        for (size_t i = 0; i < count; ++i) {
            const Vector2 a = points[i], b = points[(i + 1) % count];
            const float insideA = sign * (a[axis] - limit), insideB = sign * (b[axis] - limit);
            if (insideA >= 0) rest.Add(a);
            if (insideA * insideB < 0) rest.Add(a + (b - a) * (insideA / (insideA - insideB)));
        }
        return rest;
    }
    void Add(Vector2 point) {
        if (count < points.size()) points[count++] = point;
    }
};

bool IsWhole(Vector2 point, float tolerance) {
    const Vector2 rest = glm::abs(point - glm::round(point));
    return std::max(rest.x, rest.y) < tolerance;
}

// How far a linear map spreads a box with these half sides.
Vector2 Spread(const glm::mat2& map, Vector2 half) {
    return glm::abs(map[0]) * half.x + glm::abs(map[1]) * half.y;
}

}  // namespace

// A quad that is a parallelogram on the screen. Its own coordinates run from 0 to 1 along its two edges.
struct Overdraw::Shape {
    const Vertex* quad;
    std::array<Vector2, 4> corners;  // in pixels
    glm::mat2 toOwn;

    Vertex At(Vector2 point) const {
        const Vector2 own = glm::clamp(toOwn * (point - corners[0]), 0.0f, 1.0f);
        const Vertex &origin = quad[0], &first = quad[1], &second = quad[3];
        Vertex corner = origin;
        corner.position +=
            (first.position - origin.position) * own.x + (second.position - origin.position) * own.y;
        const Vector2 texel = glm::clamp(TexelOf(origin) + GetTexelEdges() * own + 0.5f, 0.0f, 65535.0f);
        corner.u = uint16_t(texel.x);
        corner.v = uint16_t(texel.y);
        return corner;
    }
    glm::mat2 GetTexelEdges() const {
        return {TexelOf(quad[1]) - TexelOf(quad[0]), TexelOf(quad[3]) - TexelOf(quad[0])};
    }
    bool IsEven() const {
        const Vector2 skew = corners[0] + corners[2] - corners[1] - corners[3];
        const Vector2 texelSkew = TexelOf(quad[0]) + TexelOf(quad[2]) - TexelOf(quad[1]) - TexelOf(quad[3]);
        return glm::dot(skew, skew) < 0.01f && glm::dot(texelSkew, texelSkew) < 20;
    }
    TextureFilter ChooseFilter(Vector2 pixelsPerUnit) const {
        const glm::mat2 texels = GetTexelEdges() * toOwn;
        const Vector2 right = texels[0] * pixelsPerUnit, up = texels[1] * pixelsPerUnit;
        const Vector2 drift = (glm::abs(right - Vector2(1, 0)) + glm::abs(up - Vector2(0, -1))) * GetSide();
        if (IsWhole(corners[0], 0.01f) && IsWhole(TexelOf(quad[0]) * pixelsPerUnit, c_mostDrift) &&
            std::max(drift.x, drift.y) < c_mostDrift)
            return TextureFilter::None;
        const float most = std::max(glm::length(right), glm::length(up));
        // For a quad without an area it is not a number.
        return most <= c_mostTexelsAPixel ? TextureFilter::Linear : TextureFilter::Mipmaps;
    }
    float GetSide() const {
        const Vector2 across = glm::abs(corners[2] - corners[0]);
        return std::max(across.x, across.y);
    }
};

Overdraw::Overdraw(int width, int height) : size(width, height) {
    // Multiples of 16 suit the blocks in which drivers shade.
    const int least = (std::max(width, height) + mostTiles - 1) / mostTiles;
    tileSide = float(std::max(32, (least + 15) / 16 * 16));
}

Overdraw::Remains Overdraw::Trim(const Vertex* quad, const Matrix& viewProjection, Texture* texture,
                                 bool canHide, std::vector<Vertex>& pieces) {
    const Remains nothing{.isWhole = false};
    if (quad[0].tint.a == 0 && quad[2].tint.a == 0) return nothing;
    Shape shape{quad, {}, {}};
    Vector2 low = size, high(0, 0);
    for (size_t i = 0; i < 4; ++i) {
        const Vector4 clip = viewProjection * Vector4(quad[i].position, 1);
        if (!(clip.w > 0) || std::abs(clip.z) > clip.w) return {};  // the driver cuts it
        shape.corners[i] = (Vector2(clip) / clip.w * 0.5f + 0.5f) * size;
        low = glm::min(low, shape.corners[i]);
        high = glm::max(high, shape.corners[i]);
    }
    low = glm::max(low, Vector2(0, 0));
    high = glm::min(high, size - 0.25f);
    if (!(low.x < high.x && low.y < high.y)) return nothing;
    const TileRange range{int(low.x / tileSide), int(high.x / tileSide), int(low.y / tileSide),
                          int(high.y / tileSide)};
    if (IsHidden(range)) return nothing;

    const Vector2 first = shape.corners[1] - shape.corners[0], second = shape.corners[3] - shape.corners[0];
    const float area = std::min(std::abs(Cross(first, second)), (high.x - low.x) * (high.y - low.y));
    const float share = area / (size.x * size.y);
    Remains remains{.pixels = area};
    const bool isEven = shape.IsEven();
    if (isEven) {
        shape.toOwn = glm::inverse(glm::mat2(first, second));
        remains.filter = shape.ChooseFilter(texture && texture->GetOwnName() ? texture->GetPixelsPerUnit()
                                                                             : Vector2(c_pixelsPerPageUnit));
    }
    const Coverage* coverage = texture && Shows(quad, *texture) ? texture->GetCoverage() : nullptr;
    const bool isKnown = isEven && coverage && quad[0].tint == quad[2].tint;
    const bool isSolid = canHide && quad[0].tint.a == 255 && quad[0].additive == 0;
    if (!isKnown || share < c_largeShare) {
        remains.isOpaque =
            isKnown && isSolid &&
            coverage->Of({0, 0}, {texture->GetWidth(), texture->GetHeight()}) == Coverage::Kind::Opaque;
        pixels += area;
        return remains;
    }

    remains.isHuge = share >= c_hugeShare;

    Tiles opaque{}, blended{};
    const bool hasLostTiles = Classify(shape, range, *texture, isSolid, opaque, blended);
    for (size_t row = size_t(range.bottom); row <= size_t(range.top); ++row) {
        closed[row] |= opaque[row];
        if (!remains.isHuge) blended[row] |= std::exchange(opaque[row], 0);
    }
    if (!hasLostTiles && !remains.isHuge) {
        pixels += area;
        return remains;
    }
    remains.isWhole = false;
    remains.firstCorner = uint32_t(pieces.size());
    remains.opaqueCorners = AppendPieces(shape, range, opaque, pieces);
    remains.blendedCorners = AppendPieces(shape, range, blended, pieces);
    return remains;
}

bool Overdraw::IsHidden(const TileRange& range) const {
    const uint64_t columns = Bits(range.left, range.right - range.left + 1);
    for (int row = range.bottom; row <= range.top; ++row)
        if (columns & ~closed[size_t(row)]) return false;
    return true;
}

// Sorts the tiles that the shape touches. Returns whether any of them needs no drawing.
bool Overdraw::Classify(const Shape& shape, const TileRange& range, Texture& texture, bool canHide,
                        Tiles& opaque, Tiles& blended) const {
    const Coverage& coverage = *texture.GetCoverage();
    const TextureArea& area = texture.GetArea();
    const Vector2 scale = texture.GetPixelsPerUnit();
    const glm::mat2 edges = shape.GetTexelEdges();
    const glm::mat2 toPicture(edges[0] * scale, edges[1] * scale);
    const Vector2 pictureOrigin = (TexelOf(shape.quad[0]) - Vector2(area.left, area.top)) * scale;
    bool hasLostTiles = false;
    for (int row = range.bottom; row <= range.top; ++row)
        for (int column = range.left; column <= range.right; ++column) {
            const uint64_t bit = uint64_t(1) << column;
            if (closed[size_t(row)] & bit) {
                hasLostTiles = true;
                continue;
            }
            // What counts are the centres of the tile's pixels.
            const Vector2 start = Vector2(column, row) * tileSide, end = glm::min(start + tileSide, size);
            const Vector2 middle = shape.toOwn * ((start + end) * 0.5f - shape.corners[0]);
            const Vector2 reach = Spread(shape.toOwn, (end - start) * 0.5f - 0.4f);
            const Vector2 from = glm::max(middle - reach, 0.0f), to = glm::min(middle + reach, 1.0f);
            if (from.x > to.x || from.y > to.y) continue;

            const Vector2 texel = pictureOrigin + toPicture * ((from + to) * 0.5f);
            const Vector2 texelReach = Spread(toPicture, (to - from) * 0.5f);
            const Coverage::Kind kind = coverage.Of(texel - texelReach, texel + texelReach);
            const bool isFilled = from == middle - reach && to == middle + reach;
            if (kind == Coverage::Kind::Clear)
                hasLostTiles = true;
            else
                (kind == Coverage::Kind::Opaque && isFilled && canHide ? opaque : blended)[size_t(row)] |=
                    bit;
        }
    return hasLostTiles;
}

// Joins the tiles to rectangles and cuts the shape at each. Their edges lie between pixels, so no seam shows.
uint32_t Overdraw::AppendPieces(const Shape& shape, const TileRange& range, Tiles tiles,
                                std::vector<Vertex>& pieces) {
    const size_t before = pieces.size();
    Outline whole;
    for (const Vector2& corner : shape.corners)
        whole.Add(corner);
    for (int row = range.bottom; row <= range.top; ++row)
        while (const uint64_t rest = tiles[size_t(row)]) {
            const int left = std::countr_zero(rest), width = std::countr_one(rest >> left);
            const uint64_t run = Bits(left, width);
            int above = row;
            for (; above <= range.top && (tiles[size_t(above)] & run) == run; ++above)
                tiles[size_t(above)] &= ~run;
            const Vector2 start = Vector2(left, row) * tileSide;
            const Vector2 end = glm::min(Vector2(left + width, above) * tileSide, size);
            const Outline piece =
                whole.Cut(0, 1, start.x).Cut(0, -1, end.x).Cut(1, 1, start.y).Cut(1, -1, end.y);
            // A fan of quads; the last one may be a triangle with a doubled corner.
            for (size_t i = 1; i + 1 < piece.count; i += 2) {
                const std::array fan{piece.points[0], piece.points[i], piece.points[i + 1],
                                     piece.points[std::min(i + 2, piece.count - 1)]};
                for (const Vector2& point : fan)
                    pieces.push_back(shape.At(point));
                pixels += std::abs(Cross(fan[2] - fan[0], fan[3] - fan[1])) / 2;
            }
        }
    return uint32_t(pieces.size() - before);
}
