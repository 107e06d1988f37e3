#pragma once

#include <cstdint>
#include <string>

// Every object is on one render layer, and a camera draws the layers of its mask. Templates and the
// tutorial speak of them by name.
class RenderLayer {
public:
    static constexpr int Default = 0;  // the stage
    static constexpr int UI = 5;       // drawn only by the camera of the UI root above the object
    static constexpr int Card = 8;     // "card": the 3D cards
    static constexpr int Guide3D = 9;  // what the tutorial lifts out

    static constexpr uint32_t Everything = 0xffffffff;
    static constexpr uint32_t Mask(int layer) { return uint32_t{1} << layer; }

    // An unknown name or number is an error.
    static int ByName(const std::string& name);
    static const std::string& NameOf(int layer);
};
