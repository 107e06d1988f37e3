#pragma once

#include "base/Vectors.h"

// Each channel of one times that of the other.
inline Color Product(const Color& a, const Color& b) {
    return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a};
}

// `part` of the way from a to b.
inline Color Mixed(const Color& a, const Color& b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part,
            a.a + (b.a - a.a) * part};
}
