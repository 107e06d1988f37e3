/*
 * Brings pictures of four bytes a pixel into the form the card takes: flipping and multiplying
 * work in place, halving makes a new picture.
 */
#include "engine/render/TexturePixels.h"

#include <algorithm>
#include <cstring>

void FlipRows(Bitmap& picture) {
    const size_t length = size_t(picture.width) * 4;
    for (int y = 0; y < picture.height / 2; ++y)
        std::swap_ranges(picture.At(0, y), picture.At(0, y) + length, picture.At(0, picture.height - 1 - y));
}

void MultiplyByAlpha(Bitmap& picture) {
    uint8_t* const end = picture.pixels.data() + picture.pixels.size();
    for (uint8_t* pixel = picture.pixels.data(); pixel != end; pixel += 4) {
        const unsigned alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel) {
            // For a channel of 200 and an alpha of 128 the product is 25728; adding its 256th,
            // 100, gives 25828, and the last shift leaves 100.
            const unsigned product = pixel[channel] * alpha + 128;
            pixel[channel] = uint8_t((product + (product >> 8)) >> 8);  // divided by 255, rounded
        }
    }
}

Bitmap Halved(const Bitmap& picture) {
    // Four pixels at once would not fit into a byte a channel, but every other channel has room beside it.
    constexpr uint32_t channels = 0x00ff00ff, half = 0x00020002;
    const auto read = [](const uint8_t* pixel) {
        uint32_t value = 0;
        std::memcpy(&value, pixel, 4);
        return value;
    };
    // An odd last column or row is dropped, so 5 by 3 becomes 2 by 1, and a side of 1 gives an
    // empty picture.
    Bitmap smaller(picture.width / 2, picture.height / 2);
    if (smaller.IsEmpty()) return smaller;
    for (int y = 0; y < smaller.height; ++y) {
        const uint8_t *upper = picture.At(0, 2 * y), *lower = picture.At(0, 2 * y + 1);
        uint8_t* to = smaller.At(0, y);
        for (int x = 0; x < smaller.width; ++x, upper += 8, lower += 8, to += 4) {
            const uint32_t a = read(upper), b = read(upper + 4), c = read(lower), d = read(lower + 4);
            const uint32_t even = (a & channels) + (b & channels) + (c & channels) + (d & channels) + half;
            const uint32_t odd =
                (a >> 8 & channels) + (b >> 8 & channels) + (c >> 8 & channels) + (d >> 8 & channels) + half;
            // A sum is at most 1022 and stays within its 16 bits. The shift pushes the low bits of
            // the upper channel into the space of the lower one, and the mask removes them.
            const uint32_t mean = (even >> 2 & channels) | (odd >> 2 & channels) << 8;
            std::memcpy(to, &mean, 4);
        }
    }
    return smaller;
}
