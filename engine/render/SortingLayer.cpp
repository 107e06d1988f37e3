#include "engine/render/SortingLayer.h"

#include <algorithm>
#include <array>

#include "base/Logger.h"

namespace {

const std::array<std::string, 2> names{"Default", "Guide"};

}  // namespace

int SortingLayer::ByName(const std::string& name) {
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return int(found - names.begin());
    if (!name.empty()) Logger::Error("There is no sorting layer " + name);
    return Default;
}

const std::string& SortingLayer::NameOf(int layer) {
    return names.at(size_t(layer));
}
