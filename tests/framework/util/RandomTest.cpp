/*
 * Pins the seeded generator to exact numbers, checks how random names are joined, and replays a
 * recorded series of draws. FixRandom carries its own seed, whereas TextResources and
 * RandomService are shared by the process, so the tests that change their source or hook put them
 * back.
 */
#include <gmock/gmock.h>

#include "base/Error.h"
#include "framework/data/config/TextResources.h"
#include "framework/util/random/RandomService.h"
#include "framework/util/random/RandomString.h"

namespace {

TEST(FixRandom, FollowsTheServersSequence) {
    RandomService::FixRandom random(1);
    // An empty or reversed range gives its lower bound without spending a draw, so the sequence
    // below still starts at the first number for seed 1.
    EXPECT_EQ(random.Range(5, 5), 5);
    EXPECT_EQ(random.Range(5, 3), 5);
    EXPECT_EQ(random.GetFixRandom(), 58598);
    EXPECT_EQ(random.GetFixRandom(), 127215);
    EXPECT_EQ(random.GetFixRandom(), 79852);
    EXPECT_EQ(RandomService::FixRandom(1).Range(0, 3), 2);
    EXPECT_EQ(RandomService::FixRandom(1000000).GetFixRandom(), 77265);  // wraps
    EXPECT_EQ(RandomService::FixRandom(300000).GetFixRandom(), 195279);  // wraps below zero
}

TEST(RandomString, JoinsPartsAndSeparators) {
    TextResources::SetSource({[](const std::string&) { return true; },
                              [](const std::string& name) { return name + "1," + name + "1"; },
                              [](const std::string&, int) {}});
    RandomString names;
    EXPECT_EQ(names.GetRandomResult({"first"}), std::nullopt);
    names.Init({"first", "", "last"});
    // A name that was not loaded adds nothing, and neither does the separator "NoValue".
    EXPECT_EQ(names.GetRandomResult({"first", "unknown", "last"}, {"-", "NoValue"}), "first1-last1");
    TextResources::SetSource({});
}

// The last one: replay lasts for the rest of the process.
TEST(RandomService, ReplaysWhatTheHookHeard) {
    std::vector<int> heard;
    Delegate<void(int)> hook = [&](int value) { heard.push_back(value); };
    RandomService::OnRandomCreat += hook;
    std::vector<int> drawn;
    for (int i = 0; i < 100; i++)
        drawn.push_back(RandomService::GetRandReal(-1, 1));
    float share = RandomService::Range01();
    EXPECT_THAT(drawn, testing::Each(testing::AllOf(testing::Ge(-1), testing::Le(1))));
    EXPECT_THAT(drawn, testing::IsSupersetOf({-1, 0, 1}));
    ASSERT_EQ(heard.size(), 101u);

    RandomService::SetRandomList(heard);
    // Replay ignores the bounds: Range(0, 1) gives back the recorded -1 too. Replayed values do
    // not reach the hook, so heard stays at 101, and a draw beyond the list throws.
    for (int value : drawn)
        EXPECT_EQ(RandomService::Range(0, 1), value);
    EXPECT_EQ(RandomService::Range01(), share);
    EXPECT_EQ(heard.size(), 101u);
    EXPECT_THROW(RandomService::Range(0, 1), Error);
    RandomService::OnRandomCreat -= hook;
}

}  // namespace
