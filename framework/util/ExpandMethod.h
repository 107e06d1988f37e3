#pragma once

#include <string>
#include <vector>

#include "base/Vectors.h"

// The text forms of vectors, colours and lists in table cells, and turns about the upright axis.
class ExpandMethod {
public:
    static std::string ToSaveString(const Vector3& value);
    static std::string ToSaveString(const Vector2& value);
    static std::string ToSaveString(const Color& value);
    static std::string ToSaveString(const std::vector<std::string>& value);

    // Angles are in degrees. The first turns from x to z, the second the other way.
    static Vector3 Vector3RotateInXZ(const Vector3& dir, float angle);
    static Vector3 Vector3RotateInXZ2(const Vector3& dir, float angle);
    static Vector3 PostionRotateInXZ(const Vector3& pos, const Vector3& center, float angle);

    // From one direction to another, both of length 1: 0 to 360.
    static float GetRotationAngle(const Vector3& dir, const Vector3& aimDir);
};
