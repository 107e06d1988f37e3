#pragma once

#include <boost/describe.hpp>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

// Positions, turns and colours. x points right, y up, z away from the viewer; angles are in degrees.
using Vector2 = glm::vec2;
using Vector3 = glm::vec3;
using Vector4 = glm::vec4;
using Quaternion = glm::quat;
using Matrix = glm::mat4;

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vector2 point) const {
        return point.x >= x && point.x < Right() && point.y >= y && point.y < Top();
    }
    bool operator==(const Rect&) const = default;
};

// Turns about z, then x, then y; reads back between -180 and 180.
Quaternion FromEuler(Vector3 degrees);
Vector3 ToEuler(Quaternion rotation);

BOOST_DESCRIBE_STRUCT(Color, (), (r, g, b, a))
BOOST_DESCRIBE_STRUCT(Rect, (), (x, y, width, height))
namespace glm {
BOOST_DESCRIBE_STRUCT(vec2, (), (x, y))
BOOST_DESCRIBE_STRUCT(vec3, (), (x, y, z))
BOOST_DESCRIBE_STRUCT(vec4, (), (x, y, z, w))
BOOST_DESCRIBE_STRUCT(quat, (), (x, y, z, w))
}  // namespace glm
