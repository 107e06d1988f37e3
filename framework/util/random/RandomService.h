#pragma once

#include <cstdint>
#include <vector>

#include "base/Delegate.h"

// The random source of everything the client shows. A hook hears every fresh draw, so that a recorder can
// store them; a list of stored draws can be replayed instead.
class RandomService {
public:
    class FixRandom;

    // Told each value freshly drawn.
    static Delegate<void(int)> OnRandomCreat;

    // Switches to replay for the rest of the process.
    static void SetRandomList(std::vector<int> list);
    static int GetRandomListCount();

    // [min, max); a replayed value is returned as it was stored, whatever the bounds.
    static int Range(int min, int max);
    static int GetRand(int min, int max);
    // [min, max]
    static int GetRandReal(int min, int max);
    // 0 to 1, both included, in steps of 0.0001.
    static float Range01();

    // A draw that no hook hears and no replay replaces.
    static int Draw(int min, int max);

    static int GetFixedRandom();
    static void DispatchRandom(int random);
};

// A seeded generator whose sequence the server computes too: both build the map of a run from one seed. All
// arithmetic is 32-bit and wraps.
class RandomService::FixRandom {
public:
    explicit FixRandom(int seed) : m_RandomSeed(seed) {}

    void SetFixRandomSeed(int seed) { m_RandomSeed = seed; }
    void SetFixRandomParm(int a, int b, int c);

    int GetFixRandom();
    // [min, max); an empty range gives min and draws nothing.
    int Range(int min, int max);

    int m_RandomSeed;

private:
    int m_randomA = 9301;
    int m_randomB = 49297;
    int m_randomC = 233280;
};
