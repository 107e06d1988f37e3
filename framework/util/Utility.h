#pragma once

#include <utility>

// Swaps two values. Nothing in the game calls it.
class Utility {
public:
    template <class T>
    static void Swap(T& t1, T& t2) {
        std::swap(t1, t2);
    }
};
