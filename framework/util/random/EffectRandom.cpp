/*
 * Draws whole and real numbers from one generator, seeded on first use and shared by all methods
 * here.
 */
#include "framework/util/random/EffectRandom.h"

#include <random>

static std::mt19937& Source() {
    static std::mt19937 s_source{std::random_device{}()};
    return s_source;
}

float EffectRandom::Range(float min, float max) {
    return min < max ? std::uniform_real_distribution<float>(min, max)(Source()) : min;
}

int EffectRandom::Range(int min, int max) {
    return min < max ? std::uniform_int_distribution<int>(min, max - 1)(Source()) : min;
}

Vector3 EffectRandom::InsideUnitSphere() {
    // Points of the cube outside the ball are thrown away, about 48 of 100, which keeps the rest
    // evenly spread.
    for (;;) {
        const Vector3 point{Range(-1.f, 1.f), Range(-1.f, 1.f), Range(-1.f, 1.f)};
        if (glm::dot(point, point) <= 1) return point;
    }
}
