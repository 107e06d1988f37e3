/*
 * Pins down how halves round and how points are clamped, measured and indexed.
 */
#include "devtools/scenes/Vector2Int.h"

#include <gtest/gtest.h>

using TarvoEngineTest::Vector2Int;

TEST(Vector2Int, RoundsClampsAndChecksItsIndex) {
    const Vector2 halves(2.5f, -1.5f);
    EXPECT_EQ(Vector2Int::RoundToInt(halves).ToString(), "(2, -2)");
    EXPECT_EQ(Vector2Int::FloorToInt(halves).ToString(), "(2, -2)");
    EXPECT_EQ(Vector2Int::CeilToInt(halves).ToString(), "(3, -1)");

    // The sum is (9, -9), clamped to (3, -4), whose distance from zero is the square root of 9 +
    // 16.
    Vector2Int point = Vector2Int::right * 9 + Vector2Int::down * 9;
    point.Clamp({0, -4}, {3, 0});
    EXPECT_EQ(Vector2Int::Distance(point, Vector2Int::zero), 5);
    EXPECT_EQ(point[1], -4);
    EXPECT_THROW(point[2], Error);
}
