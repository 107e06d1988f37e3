#pragma once

#include <array>
#include <numeric>
#include <optional>
#include <vector>

#include "base/Vectors.h"
#include "framework/util/random/RandomService.h"

// Choices by chance. Those with the seeded generator draw exactly one number each: the server makes the same
// choices from the same seed.
class MathUtils {
public:
    // By percentages; std::nullopt when they leave the draw out.
    template <class M>
    static std::optional<M> ProbabilityRandom(RandomService::FixRandom& random,
                                              const std::vector<int>& probability,
                                              const std::vector<M>& value) {
        return Choose(random.Range(0, 100), probability, value);
    }
    template <class M>
    static std::optional<M> ProbabilityRandom(const std::vector<int>& probability,
                                              const std::vector<M>& value) {
        return Choose(RandomPercent(), probability, value);
    }

    // By weights; a default value when there is nothing to choose from.
    template <class M>
    static M WeightProbabilityRandom(RandomService::FixRandom& random, const std::vector<int>& probability,
                                     const std::vector<M>& value) {
        const int sum = std::accumulate(probability.begin(), probability.end(), 0);
        return Choose(random.Range(0, sum), probability, value).value_or(M());
    }

    // 0.5 succeeds for 51 draws of 100.
    static bool RandomProbability(float probability);

    // The two directions at right angles to this one.
    static std::array<Vector2, 2> VerticalVector2(const Vector2& vector);

private:
    template <class M>
    static std::optional<M> Choose(int draw, const std::vector<int>& probability,
                                   const std::vector<M>& value) {
        int lower = 0;
        for (size_t i = 0; i < probability.size() && i < value.size(); ++i) {
            if (lower <= draw && draw < lower + probability[i]) return value[i];
            lower += probability[i];
        }
        return std::nullopt;
    }
    // 0 to 99; no part of what is recorded or shared.
    static int RandomPercent();
};
