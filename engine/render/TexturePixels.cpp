#include "engine/render/TexturePixels.h"

#include <algorithm>

void FlipRows(Bitmap& picture) {
    const size_t length = size_t(picture.width) * 4;
    for (int y = 0; y < picture.height / 2; ++y)
        std::swap_ranges(picture.At(0, y), picture.At(0, y) + length, picture.At(0, picture.height - 1 - y));
}

void MultiplyByAlpha(Bitmap& picture) {
    std::vector<uint8_t>& pixels = picture.pixels;
    for (size_t i = 0; i < pixels.size(); i += 4)
        for (size_t channel = i; channel < i + 3; ++channel)
            pixels[channel] = uint8_t((pixels[channel] * pixels[i + 3] + 127) / 255);
}
