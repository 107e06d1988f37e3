/*
 * Checks the reading, measuring, splitting and writing of SVG path data. Most checks go through
 * ParsePath first, and its result then serves GetPathBounds, SplitOutlines and WritePath.
 */
#include "tools/packer/art/PathData.h"

#include <gtest/gtest.h>

#include "base/Error.h"

namespace {

TEST(PathData, BoundsFollowTheCurve) {
    // Bounds are those of the curve, not of its control points: the third path has controls at 400
    // but peaks at 3/4 of that, 300. In the last, "0120" is the flags 0 and 1, then x = 20.
    const struct {
        const char* path;
        double left, top, right, bottom;
    } cases[] = {
        {"M10 20h30v-5z", 10, 15, 40, 20},
        {"m10 20l5 5m5 5l1 1", 10, 20, 21, 31},
        {"M0 0C0 400 100 400 100 0", 0, 0, 100, 300},
        {"M0 50a50 50 0 1 1 100 0a50 50 0 1 1-100 0", 0, 0, 100, 100},
        {"M0 0a10 10 0 0120 0", 0, -10, 20, 0},  // flags without blanks
    };
    for (const auto& expected : cases) {
        PathBounds bounds = GetPathBounds(ParsePath(expected.path));
        EXPECT_NEAR(bounds.left, expected.left, 1) << expected.path;
        EXPECT_NEAR(bounds.top, expected.top, 1) << expected.path;
        EXPECT_NEAR(bounds.right, expected.right, 1) << expected.path;
        EXPECT_NEAR(bounds.bottom, expected.bottom, 1) << expected.path;
        // Writing rounds to two decimals, hence the small tolerance after the round trip.
        PathBounds again = GetPathBounds(ParsePath(WritePath(ParsePath(expected.path))));
        EXPECT_NEAR(again.right, bounds.right, 0.1) << expected.path;
    }
}

TEST(PathData, EveryOutlineIsClosed) {
    std::string all;
    for (const auto& outline : SplitOutlines(ParsePath("M0 0h5v5zM1 1h2v2")))
        all += WritePath(outline) + "|";
    // The second outline had no z and gets one. Relative h and v come out as absolute L.
    EXPECT_EQ(all, "M 0.00 0.00L 5.00 0.00L 5.00 5.00Z|M 1.00 1.00L 3.00 1.00L 3.00 3.00Z|");
}

TEST(PathData, DamagedOutlinesAreErrors) {
    // In turn: an arc cut short, a flag that is neither 0 nor 1, a number after z, numbers before
    // any command, and an unknown letter.
    for (const char* path : {"M0 0a10 10 0", "M0 0a10 10 0 2 0 5 5", "M0 0h5z 7", "5 5", "M0 0k5"})
        EXPECT_THROW(ParsePath(path), Error) << path;
}

}  // namespace
