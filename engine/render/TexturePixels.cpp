#include "engine/render/TexturePixels.h"

#include <algorithm>

void FlipRows(Bitmap& picture) {
    const size_t length = size_t(picture.width) * 4;
    for (int y = 0; y < picture.height / 2; ++y)
        std::swap_ranges(picture.At(0, y), picture.At(0, y) + length, picture.At(0, picture.height - 1 - y));
}

void MultiplyByAlpha(Bitmap& picture) {
    uint8_t* const end = picture.pixels.data() + picture.pixels.size();
    for (uint8_t* pixel = picture.pixels.data(); pixel != end; pixel += 4)
        if (pixel[3] != 255)
            for (int channel = 0; channel < 3; ++channel)
                pixel[channel] = uint8_t((pixel[channel] * pixel[3] + 127) / 255);
}

Bitmap Halved(const Bitmap& picture) {
    Bitmap half(picture.width / 2, picture.height / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const uint8_t* upper = picture.At(2 * x, 2 * y);
            const uint8_t* lower = picture.At(2 * x, 2 * y + 1);
            uint8_t* to = half.At(x, y);
            for (int i = 0; i < 4; ++i)
                to[i] = uint8_t((upper[i] + upper[i + 4] + lower[i] + lower[i + 4] + 2) / 4);
        }
    return half;
}
