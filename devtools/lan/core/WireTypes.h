#pragma once

#include <type_traits>
#include <vector>

#include "base/Vectors.h"
#include "framework/util/ClassName.h"

namespace lan {

// Calls back with each type that a value of unknown type may have on the wire. Lists of texts are not among
// them.
template <class F>
void ForWireTypes(F&& visit) {
    auto each = [&]<class... T>(std::type_identity<T>... types) { (visit(types), ...); };
    each(std::type_identity<bool>(), std::type_identity<std::vector<bool>>(), std::type_identity<uint8_t>(),
         std::type_identity<std::vector<uint8_t>>(), std::type_identity<char16_t>(),
         std::type_identity<double>(), std::type_identity<std::vector<double>>(), std::type_identity<float>(),
         std::type_identity<std::vector<float>>(), std::type_identity<int>(),
         std::type_identity<std::vector<int>>(), std::type_identity<int64_t>(),
         std::type_identity<std::vector<int64_t>>(), std::type_identity<int8_t>(),
         std::type_identity<int16_t>(), std::type_identity<std::vector<int16_t>>(),
         std::type_identity<std::string>(), std::type_identity<uint32_t>(),
         std::type_identity<std::vector<uint32_t>>(), std::type_identity<uint64_t>(),
         std::type_identity<std::vector<uint64_t>>(), std::type_identity<uint16_t>(),
         std::type_identity<std::vector<uint16_t>>(), std::type_identity<Color>(),
         std::type_identity<Quaternion>(), std::type_identity<Vector2>(), std::type_identity<glm::ivec2>(),
         std::type_identity<Vector3>(), std::type_identity<glm::ivec3>(), std::type_identity<Vector4>());
}

}  // namespace lan
