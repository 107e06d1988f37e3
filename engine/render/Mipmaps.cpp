#include "engine/render/Mipmaps.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/render/TexturePixels.h"

namespace {

// Its size stays even down to the smallest copy.
int Round(int size) {
    return (size + 2 * Mipmaps::border + 3) / 4 * 4;
}

Bitmap Framed(const Bitmap& picture, Mipmaps::Border kind) {
    constexpr int border = Mipmaps::border;
    Bitmap framed(Round(picture.width), Round(picture.height));
    for (int y = 0; y < framed.height; ++y) {
        const int fromY = std::clamp(y - border, 0, picture.height - 1);
        const bool repeats = kind == Mipmaps::Border::Repeated;
        if (fromY != y - border && !repeats) continue;
        std::copy_n(picture.At(0, fromY), picture.width * 4, framed.At(border, y));
        if (!repeats) continue;
        for (int x = 0; x < border; ++x)
            std::copy_n(picture.At(0, fromY), 4, framed.At(x, y));
        for (int x = border + picture.width; x < framed.width; ++x)
            std::copy_n(picture.At(picture.width - 1, fromY), 4, framed.At(x, y));
    }
    return framed;
}

}  // namespace

Mipmaps::Mipmaps(Bitmap picture) {
    levels[0] = std::move(picture);
    MultiplyByAlpha(levels[0]);
    for (size_t i = 1; i < levels.size(); ++i)
        levels[i] = Halved(levels[i - 1]);
}

Mipmaps::Mipmaps(const Bitmap& picture, Border kind) : Mipmaps(Framed(picture, kind)) {}

void Mipmaps::CopyTo(const TexturePages::Place& place) const {
    TexturePages::Bind(0);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    for (int i = 0; i < TexturePages::levels; ++i) {
        const Bitmap& level = levels[size_t(i)];
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, i, (place.x - border) >> i, (place.y - border) >> i, place.page,
                        level.width, level.height, 1, GL_RGBA, GL_UNSIGNED_BYTE, level.pixels.data());
    }
}

void Mipmaps::CopyTo(uint32_t texture) const {
    glBindTexture(GL_TEXTURE_2D, texture);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
    for (int i = 0; i < TexturePages::levels; ++i) {
        const Bitmap& level = levels[size_t(i)];
        if (!level.IsEmpty())
            glTexSubImage2D(GL_TEXTURE_2D, i, 0, 0, level.width, level.height, GL_RGBA, GL_UNSIGNED_BYTE,
                            level.pixels.data());
    }
}
