#pragma once

#include <string>
#include <string_view>

#include "base/Vectors.h"

// A picture and its place, as the table GuideData writes it: "name#x,y&width,height&rx,ry,rz". Some columns
// put an animation or a delay and "@" in front. A malformed text throws.
struct GuidePicture {
    std::string prefix;  // what stands before the "@"
    std::string name;
    Vector2 pos{0, 0};
    Vector2 size{0, 0};
    Vector3 rot{0, 0, 0};

    static GuidePicture ParseTextureNameTransform(std::string_view text);
    // Only what follows the "#".
    static GuidePicture ParseTransform(std::string_view text);
};
