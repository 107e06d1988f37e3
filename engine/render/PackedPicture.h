#pragma once

#include <string>
#include <string_view>

#include "engine/render/Bitmap.h"

// Our own format for pictures with transparency: nothing is lost, and it opens in a tenth of a PNG's time.
class PackedPicture {
public:
    static std::string Encode(const Bitmap& picture);

    // For Bitmap, which reads all formats alike.
    static bool Is(std::string_view encoded);
    static Bitmap Decode(std::string_view encoded, const std::string& name);
    static Bitmap DecodeSize(std::string_view encoded);  // 0 when it is cut off
};
