/*
 * Translates render layer numbers to names and back by searching one small constant table; what
 * isn't in the table throws an Error.
 */
#include "engine/scene/RenderLayer.h"

#include <array>

#include "base/Error.h"

namespace {

const std::array<std::pair<int, std::string>, 4> c_layers{{{RenderLayer::Default, "Default"},
                                                           {RenderLayer::UI, "UI"},
                                                           {RenderLayer::Card, "card"},
                                                           {RenderLayer::Guide3D, "Guide3D"}}};

}  // namespace

int RenderLayer::ByName(const std::string& name) {
    for (const auto& [number, known] : c_layers)
        if (known == name) return number;
    throw Error("there is no render layer " + name);
}

// The reference points into the constant table, so callers may keep it without copying the name.
const std::string& RenderLayer::NameOf(int layer) {
    for (const auto& [number, known] : c_layers)
        if (number == layer) return known;
    throw Error("there is no render layer " + std::to_string(layer));
}
