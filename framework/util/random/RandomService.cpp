/*
 * Hands out random whole numbers in two separate ways. Range and the methods built on it draw
 * fresh values and report each to the hook, until SetRandomList turns on replay; from then on they
 * take the stored values front to back. FixRandom computes its sequence from its own seed and
 * touches neither hook nor list.
 */
#include "framework/util/random/RandomService.h"

#include <deque>
#include <random>

#include "base/Error.h"

Delegate<void(int)> RandomService::OnRandomCreat;

static bool isFixedRandom = false;
static std::deque<int> randomList;

int RandomService::Draw(int min, int max) {
    static std::mt19937 engine{std::random_device{}()};
    if (max == min) return min;
    // Reversed bounds still include min and leave out max: Draw(5, 2) gives 3, 4 or 5.
    if (max < min) return std::uniform_int_distribution<int>(max + 1, min)(engine);
    return std::uniform_int_distribution<int>(min, max - 1)(engine);
}

void RandomService::SetRandomList(std::vector<int> list) {
    isFixedRandom = true;
    randomList.assign(list.begin(), list.end());
}

int RandomService::GetRandomListCount() {
    return int(randomList.size());
}

int RandomService::Range(int min, int max) {
    if (isFixedRandom) return GetFixedRandom();
    int random = Draw(min, max);
    DispatchRandom(random);
    return random;
}

int RandomService::GetRand(int min, int max) {
    return Range(min, max);
}

int RandomService::GetRandReal(int min, int max) {
    return Range(min, max + 1);
}

float RandomService::Range01() {
    return float(Range(0, 10001)) / 10000.0f;
}

int RandomService::GetFixedRandom() {
    // A used-up list is an error; replay does not fall back to fresh draws.
    if (randomList.empty()) throw Error("RandomService Exception no RandomList!");
    int random = randomList.front();
    randomList.pop_front();
    return random;
}

void RandomService::DispatchRandom(int random) {
    OnRandomCreat(random);
}

void RandomService::FixRandom::SetFixRandomParm(int a, int b, int c) {
    if (c == 0) throw Error("FixRandom: the modulus is 0");
    m_randomA = a;
    m_randomB = b;
    m_randomC = c;
}

int RandomService::FixRandom::GetFixRandom() {
    // Unsigned arithmetic wraps where signed overflow would be undefined. Seed 1 gives 9301 +
    // 49297 = 58598, which is below the default modulus and so becomes both the result and the
    // next seed.
    uint32_t sum = uint32_t(m_randomA) * uint32_t(m_RandomSeed) + uint32_t(m_randomB);
    int64_t rest = int64_t(int32_t(sum)) % m_randomC;
    // The remainder has the sign of the wrapped sum; dropping it keeps Range from going below min.
    m_RandomSeed = int(rest < 0 ? -rest : rest);
    return m_RandomSeed;
}

int RandomService::FixRandom::Range(int min, int max) {
    if (max <= min) return min;
    int width = int(uint32_t(max) - uint32_t(min));
    return int(uint32_t(min) + uint32_t(int64_t(GetFixRandom()) % width));
}
