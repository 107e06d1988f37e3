#pragma once

#include <functional>

#include "base/Ptr.h"
#include "engine/render/Coverage.h"
#include "engine/render/Mipmaps.h"

class Texture;

// Brings pictures onto the graphics card without holding up the frame that needs them. A picture's place is
// known at once, so the frame is put together while other threads unpack the pixels and make the smaller
// copies. Right before it is drawn, the main thread waits for them and copies them to their places.
class PictureLoader {
public:
    struct Loaded {
        Mipmaps mipmaps;
        Ptr<Coverage> coverage;
    };

    // `read` runs on another thread, which may outlive the texture; `copy` on the main thread.
    static void Start(const Texture* texture, bool isShared, std::function<Bitmap()> read,
                      std::function<void(const Loaded&)> copy);
    // For a texture that gives up its place.
    static void Cancel(const Texture* texture);
    // Before anything is drawn.
    static void Finish();
};
