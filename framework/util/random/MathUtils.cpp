/*
 * Holds the helpers that need no template: a percent test on the unrecorded effect generator, and
 * the two normals of a vector.
 */
#include "framework/util/random/MathUtils.h"

#include "framework/util/random/EffectRandom.h"

int MathUtils::RandomPercent() {
    return EffectRandom::Range(0, 100);
}

bool MathUtils::RandomProbability(float probability) {
    if (probability <= 0) return false;
    if (probability >= 1) return true;
    return RandomPercent() <= int(probability * 100);
}

std::array<Vector2, 2> MathUtils::VerticalVector2(const Vector2& vector) {
    const Vector2 n = glm::normalize(vector);
    // The first side never points below the x axis: (1, 0) and (-1, 0) both give (0, 1) first.
    const Vector2 side = n.x < 0 ? Vector2(n.y, -n.x) : Vector2(-n.y, n.x);
    return {side, -side};
}
