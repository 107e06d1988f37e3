/*
 * Turns layer names into numbers and back; a number is the position in c_names, so that order has
 * to match the constants Default and Guide.
 */
#include "engine/render/SortingLayer.h"

#include <algorithm>
#include <array>

#include "base/Logger.h"

namespace {

const std::array<std::string, 2> c_names{"Default", "Guide"};

}  // namespace

int SortingLayer::ByName(const std::string& name) {
    const auto found = std::find(c_names.begin(), c_names.end(), name);
    if (found != c_names.end()) return int(found - c_names.begin());
    // An empty name means the default layer and is not logged.
    if (!name.empty()) Logger::Error("There is no sorting layer " + name);
    return Default;
}

const std::string& SortingLayer::NameOf(int layer) {
    return c_names.at(size_t(layer));
}
