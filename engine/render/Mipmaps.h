#pragma once

#include <array>
#include <cstdint>

#include "engine/render/Bitmap.h"
#include "engine/render/TexturePages.h"

// A picture and its smaller copies, ready for the graphics card: colours multiplied by alpha, and for the
// shared pages with a border. Making them takes time, which any thread can spend.
class Mipmaps {
public:
    enum class Border { Clear, Repeated };

    // For a texture of its own.
    explicit Mipmaps(Bitmap picture);
    // For a place on the shared pages.
    Mipmaps(const Bitmap& picture, Border kind);

    static constexpr int border = 4;  // leaves one pixel on the smallest copy

    // Only on the main thread.
    void CopyTo(const TexturePages::Place& place) const;
    void CopyTo(uint32_t texture) const;

private:
    std::array<Bitmap, TexturePages::levels> levels;
};
