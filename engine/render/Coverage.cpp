#include "engine/render/Coverage.h"

#include <algorithm>

namespace {

constexpr int cellSide = 16;
constexpr float filterReach = 4;  // a pixel of the smallest mipmap
constexpr std::uint8_t clearUpTo = 1, opaqueFrom = 254;

std::pair<std::uint8_t, std::uint8_t> AlphaRange(const Bitmap& picture, int left, int top) {
    std::uint8_t least = 255, most = 0;
    const int width = std::min(cellSide, picture.width - left);
    for (int y = top; y < std::min(top + cellSide, picture.height); ++y) {
        const std::uint8_t* alpha = picture.At(left, y) + 3;
        for (int x = 0; x < width; ++x, alpha += 4) {
            if (*alpha < least) least = *alpha;
            if (*alpha > most) most = *alpha;
        }
    }
    return {least, most};
}

int CellOf(float pixel, int cells) {
    return std::clamp(int(pixel / cellSide), 0, cells - 1);
}

}  // namespace

Coverage::Coverage(const Bitmap& picture)
    : columns((picture.width + cellSide - 1) / cellSide),
      rows((picture.height + cellSide - 1) / cellSide),
      sums(size_t((columns + 1) * (rows + 1))) {
    for (int row = 0; row < rows; ++row) {
        Counts inRow;
        for (int column = 0; column < columns; ++column) {
            const auto [least, most] = AlphaRange(picture, column * cellSide, row * cellSide);
            inRow.visible += most > clearUpTo;
            inRow.translucent += least < opaqueFrom;
            const Counts above = At(column + 1, row);
            sums[size_t((row + 1) * (columns + 1) + column + 1)] = {above.visible + inRow.visible,
                                                                    above.translucent + inRow.translucent};
        }
    }
}

Coverage::Kind Coverage::Of(Vector2 from, Vector2 to) const {
    const int left = CellOf(from.x - filterReach, columns), right = CellOf(to.x + filterReach, columns) + 1;
    const int top = CellOf(from.y - filterReach, rows), bottom = CellOf(to.y + filterReach, rows) + 1;
    const Counts &a = At(left, top), &b = At(right, top), &c = At(left, bottom), &d = At(right, bottom);
    if (a.visible + d.visible == b.visible + c.visible) return Kind::Clear;
    return a.translucent + d.translucent == b.translucent + c.translucent ? Kind::Opaque : Kind::Mixed;
}
