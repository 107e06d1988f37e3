/*
 * Writes vectors, colours and lists as separated text and does the trigonometry for turns in the
 * XZ plane. The turning methods all rest on Vector3RotateInXZ and differ in the sign of the angle
 * and in the centre.
 */
#include "framework/util/ExpandMethod.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/Value.h"

namespace {

constexpr float c_radiansPerDegree = 0.017453292f;

}  // namespace

std::string ExpandMethod::ToSaveString(const Vector3& value) {
    return Concat(value.x, ",", value.y, ",", value.z);
}
std::string ExpandMethod::ToSaveString(const Vector2& value) {
    return Concat(value.x, ",", value.y);
}
std::string ExpandMethod::ToSaveString(const Color& value) {
    return Concat(value.r, ",", value.g, ",", value.b, ",", value.a);
}

std::string ExpandMethod::ToSaveString(const std::vector<std::string>& value) {
    std::string text;
    for (size_t i = 0; i < value.size(); ++i)
        text += (i > 0 ? "|" : "") + value[i];
    return text;
}

// The height is kept. Turning (1, 0, 0) by 90 gives (0, 0, 1), up to rounding.
Vector3 ExpandMethod::Vector3RotateInXZ(const Vector3& dir, float angle) {
    const float c = std::cos(angle * c_radiansPerDegree);
    const float s = std::sin(angle * c_radiansPerDegree);
    return {dir.x * c - dir.z * s, dir.y, dir.x * s + dir.z * c};
}

Vector3 ExpandMethod::Vector3RotateInXZ2(const Vector3& dir, float angle) {
    return Vector3RotateInXZ(dir, -angle);
}

// Turns the offset from the centre in the direction of Vector3RotateInXZ2, then adds the centre
// back; the height stays that of pos.
Vector3 ExpandMethod::PostionRotateInXZ(const Vector3& pos, const Vector3& center, float angle) {
    const Vector3 turned = Vector3RotateInXZ(pos - center, -angle);
    return {center.x + turned.x, pos.y, center.z + turned.z};
}

float ExpandMethod::GetRotationAngle(const Vector3& dir, const Vector3& aimDir) {
    // Rounding may leave the cosine a little outside what an angle can have.
    const double cosine = std::clamp(double(glm::dot(dir, aimDir)), -1.0, 1.0);
    const float angle = float(std::acos(cosine) * 180 / std::numbers::pi);
    // Without this, equal directions would reach the next line with a cross product of 0 and give
    // 360.
    if (angle == 0 || angle == 180) return angle;
    // Counts in the direction of Vector3RotateInXZ2: from (1, 0, 0) to (0, 0, 1) the product is 1,
    // so the result is 270.
    return dir.x * aimDir.z - dir.z * aimDir.x >= 0 ? 360 - angle : angle;
}
