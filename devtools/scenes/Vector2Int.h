/*
 * Operations return new values, except Set, Clamp, the one-argument Scale and writes through the
 * index operator, which change the object in place. Distance, Scale and Clamp are built from the
 * operators and from Min and Max, so a change there reaches them too.
 */
#pragma once

#include <algorithm>
#include <cmath>

#include "base/Error.h"
#include "base/Value.h"
#include "base/Vectors.h"

namespace TarvoEngineTest {

// A pair of integers with the usual vector operations, all of them per component. Nothing calls it.
struct Vector2Int {
    static const Vector2Int zero, one, up, down, left, right;

    void Set(int newX, int newY) { *this = {newX, newY}; }
    int& operator[](int index) {
        if (index != 0 && index != 1) throw Error(Concat("Invalid Vector2Int index addressed: ", index, "!"));
        return index == 0 ? x : y;
    }

    // The sum is an int: with both components within 32767 either way it is at most 2147352578 and
    // still fits.
    int sqrMagnitude() const { return x * x + y * y; }
    float magnitude() const { return std::sqrt(float(sqrMagnitude())); }
    static float Distance(Vector2Int a, Vector2Int b) { return (a - b).magnitude(); }
    static Vector2Int Min(Vector2Int a, Vector2Int b) { return {std::min(a.x, b.x), std::min(a.y, b.y)}; }
    static Vector2Int Max(Vector2Int a, Vector2Int b) { return {std::max(a.x, b.x), std::max(a.y, b.y)}; }
    static Vector2Int Scale(Vector2Int a, Vector2Int b) { return a * b; }
    void Scale(Vector2Int scale) { *this = *this * scale; }
    // The upper limit is applied last and wins if the two cross. (7, -3) between (0, 0) and (5, 5)
    // becomes (7, 0), then (5, 0).
    void Clamp(Vector2Int min, Vector2Int max) { *this = Min(max, Max(min, *this)); }

    operator Vector2() const { return {float(x), float(y)}; }
    explicit operator glm::ivec3() const { return {x, y, 0}; }
    // Goes down below zero too: -1.5 gives -2, where a bare cast would give -1.
    static Vector2Int FloorToInt(Vector2 v) { return {int(std::floor(v.x)), int(std::floor(v.y))}; }
    static Vector2Int CeilToInt(Vector2 v) { return {int(std::ceil(v.x)), int(std::ceil(v.y))}; }
    // Halves go to the even neighbour.
    static Vector2Int RoundToInt(Vector2 v) { return {int(std::nearbyint(v.x)), int(std::nearbyint(v.y))}; }

    Vector2Int operator+(Vector2Int other) const { return {x + other.x, y + other.y}; }
    Vector2Int operator-(Vector2Int other) const { return {x - other.x, y - other.y}; }
    Vector2Int operator*(Vector2Int other) const { return {x * other.x, y * other.y}; }
    Vector2Int operator*(int factor) const { return {x * factor, y * factor}; }
    bool operator==(const Vector2Int&) const = default;
    bool Equals(Vector2Int other) const { return *this == other; }
    // Equal pairs hash alike, but different ones may as well: (1, 2) and (9, 0) both give 9.
    int GetHashCode() const { return x ^ (y << 2); }
    std::string ToString() const { return Concat("(", x, ", ", y, ")"); }

    int x = 0;
    int y = 0;
};

// Defined out here because a struct is incomplete inside its own body; inline lets many sources
// include the header.
inline const Vector2Int Vector2Int::zero{0, 0};
inline const Vector2Int Vector2Int::one{1, 1};
inline const Vector2Int Vector2Int::up{0, 1};
inline const Vector2Int Vector2Int::down{0, -1};
inline const Vector2Int Vector2Int::left{-1, 0};
inline const Vector2Int Vector2Int::right{1, 0};

}  // namespace TarvoEngineTest
