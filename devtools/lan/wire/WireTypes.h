#pragma once

#include <cstdint>
#include <type_traits>
#include <vector>

#include "base/Vectors.h"

namespace SimpleNetCore {

template <class... T, class F>
void ForTypes(F&& visit) {
    (visit(std::type_identity<T>()), ...);
}

// Calls back with each type that a value of unknown type may have on the wire. Lists of texts are left out.
template <class F>
void ForWireTypes(F&& visit) {
    ForTypes<bool, std::vector<bool>, uint8_t, std::vector<uint8_t>, char16_t, double, std::vector<double>,
             float, std::vector<float>, int, std::vector<int>, int64_t, std::vector<int64_t>, int8_t, int16_t,
             std::vector<int16_t>, std::string, uint32_t, std::vector<uint32_t>, uint64_t,
             std::vector<uint64_t>, uint16_t, std::vector<uint16_t>, Color, Quaternion, Vector2, glm::ivec2,
             Vector3, glm::ivec3, Vector4>(visit);
}

}  // namespace SimpleNetCore
