#pragma once

#include <cstdint>
#include <vector>

#include "base/Vectors.h"
#include "engine/render/Bitmap.h"

// Where a picture is clear and where it is opaque, in coarse cells. The renderer skips the clear parts of
// large pictures, and whatever lies behind their opaque parts.
class Coverage {
public:
    enum class Kind { Clear, Mixed, Opaque };

    explicit Coverage(const Bitmap& picture);

    // Of a rectangle given in pixels from the upper left corner, and of what filtering reads around it.
    Kind Of(Vector2 from, Vector2 to) const;

private:
    struct Counts {
        uint32_t visible = 0;      // cells with any pixel that is not clear
        uint32_t translucent = 0;  // cells with any pixel that is not opaque
    };
    const Counts& At(int column, int row) const { return sums[size_t(row * (columns + 1) + column)]; }

    int columns, rows;
    std::vector<Counts> sums;  // a summed-area table: the cells above and left of each grid point
};
