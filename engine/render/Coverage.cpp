#include "engine/render/Coverage.h"

#include <algorithm>

namespace {

constexpr int c_cellSide = 16;
constexpr float c_filterReach = 4;  // a pixel of the smallest mipmap
constexpr uint8_t c_clearUpTo = 1, c_opaqueFrom = 254;

std::pair<uint8_t, uint8_t> AlphaRange(const Bitmap& picture, int left, int top) {
    uint8_t least = 255, most = 0;
    const int width = std::min(c_cellSide, picture.width - left);
    for (int y = top; y < std::min(top + c_cellSide, picture.height); ++y) {
        const uint8_t* alpha = picture.At(left, y) + 3;
        for (int x = 0; x < width; ++x, alpha += 4) {
            if (*alpha < least) least = *alpha;
            if (*alpha > most) most = *alpha;
        }
    }
    return {least, most};
}

int CellOf(float pixel, int cells) {
    return std::clamp(int(pixel / c_cellSide), 0, cells - 1);
}

}  // namespace

Coverage::Coverage(const Bitmap& picture)
    : columns((picture.width + c_cellSide - 1) / c_cellSide),
      rows((picture.height + c_cellSide - 1) / c_cellSide),
      sums(size_t((columns + 1) * (rows + 1))) {
    for (int row = 0; row < rows; ++row) {
        Counts inRow;
        for (int column = 0; column < columns; ++column) {
            const auto [least, most] = AlphaRange(picture, column * c_cellSide, row * c_cellSide);
            inRow.visible += most > c_clearUpTo;
            inRow.translucent += least < c_opaqueFrom;
            const Counts above = At(column + 1, row);
            sums[size_t((row + 1) * (columns + 1) + column + 1)] = {above.visible + inRow.visible,
                                                                    above.translucent + inRow.translucent};
        }
    }
}

Coverage::Kind Coverage::Of(Vector2 from, Vector2 to) const {
    const int left = CellOf(from.x - c_filterReach, columns),
              right = CellOf(to.x + c_filterReach, columns) + 1;
    const int top = CellOf(from.y - c_filterReach, rows), bottom = CellOf(to.y + c_filterReach, rows) + 1;
    const Counts &a = At(left, top), &b = At(right, top), &c = At(left, bottom), &d = At(right, bottom);
    if (a.visible + d.visible == b.visible + c.visible) return Kind::Clear;
    return a.translucent + d.translucent == b.translucent + c.translucent ? Kind::Opaque : Kind::Mixed;
}
