#pragma once

#include <cstdint>
#include <random>
#include <utility>
#include <vector>

#include "base/Error.h"

// The server's chance. The same seed gives the same run on every machine, so it draws plain numbers and
// leaves the library's distributions alone.
class Dice {
public:
    explicit Dice(uint32_t seed) : generator(seed) {}

    // [min, max); an empty range gives min.
    int Range(int min, int max) {
        if (max <= min) return min;
        return min + int(generator() % uint32_t(max - min));
    }
    int Seed() { return Range(1, 1 << 30); }

    template <class T>
    const T& Pick(const std::vector<T>& list) {
        if (list.empty()) throw Error("nothing to pick from");
        return list[size_t(Range(0, int(list.size())))];
    }
    // The position that was drawn; weights below 1 are never drawn.
    size_t PickWeight(const std::vector<int>& weights) {
        int sum = 0;
        for (int weight : weights)
            sum += weight > 0 ? weight : 0;
        int drawn = Range(0, sum);
        for (size_t i = 0; i < weights.size(); ++i) {
            if (weights[i] <= 0) continue;
            if (drawn < weights[i]) return i;
            drawn -= weights[i];
        }
        return 0;
    }
    template <class T>
    void Shuffle(std::vector<T>& list) {
        for (size_t i = list.size(); i > 1; --i)
            std::swap(list[i - 1], list[size_t(Range(0, int(i)))]);
    }
    // Up to `count` different ones.
    template <class T>
    std::vector<T> Draw(std::vector<T> list, int count) {
        Shuffle(list);
        if (int(list.size()) > count) list.resize(size_t(count > 0 ? count : 0));
        return list;
    }

private:
    std::mt19937 generator;
};
