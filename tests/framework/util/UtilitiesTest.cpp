/*
 * Checks small helpers that have nothing to do with each other: an ordered dictionary, weighted
 * choice, vector geometry, text splitting, version comparison and an object pool. The expected
 * values spell out conventions that callers depend on, such as directions of rotation and what
 * counts as empty.
 */
#include <gtest/gtest.h>

#include "framework/util/DictionaryEX.h"
#include "framework/util/ExpandMethod.h"
#include "framework/util/HeapObjectPool.h"
#include "framework/util/OtherUtils.h"
#include "framework/util/StringExtends.h"
#include "framework/util/random/MathUtils.h"

namespace {

TEST(DictionaryEX, KeepsOrderAndServesAsQueue) {
    DictionaryEX<std::string, int> map;
    EXPECT_TRUE(map.Push("a", 1));
    // Push inserts at the front, so b now precedes a. Pop takes from the back and Dequeue from the
    // front.
    EXPECT_TRUE(map.Push("b", 2));
    EXPECT_FALSE(map.Add("a", 9));
    EXPECT_EQ(map.GetKeys(), (std::vector<std::string>{"b", "a"}));
    EXPECT_EQ(map.Pop()->key, "a");
    EXPECT_EQ(map.Dequeue()->value, 2);
    EXPECT_FALSE(map.Pop());
    // Indexing doesn't create an entry: a missing key throws even when assigned to.
    EXPECT_THROW(map["a"] = 1, Error);
}

TEST(MathUtils, ChoosesLikeTheServer) {
    // The generator is walked beside one that only draws.
    RandomService::FixRandom chooser(1);
    RandomService::FixRandom drawer(1);
    for (int i = 0; i < 200; ++i) {
        const int percent = drawer.Range(0, 100);
        // The chances add up to the limits 50 and 80: a draw of 49 gives A, 79 gives B, and from
        // 80 on nothing is chosen.
        const auto chosen = MathUtils::ProbabilityRandom<char>(chooser, {50, 30}, {'A', 'B'});
        EXPECT_EQ(chosen.value_or('-'), percent < 50 ? 'A' : percent < 80 ? 'B' : '-') << percent;
        const int weight = drawer.Range(0, 4);
        // The weights sum to 4. A draw of 0 gives A and 1 to 3 give C, so B with weight 0 is never
        // chosen.
        EXPECT_EQ(MathUtils::WeightProbabilityRandom<char>(chooser, {1, 0, 3}, {'A', 'B', 'C'}),
                  weight < 1 ? 'A' : 'C');
    }
    // Without any weight the result is a default value, not the 7, and no draw is spent. The equal
    // seeds below confirm that, and also that each choice above took exactly one draw.
    EXPECT_EQ(MathUtils::WeightProbabilityRandom<int>(chooser, {0}, {7}), 0);
    EXPECT_EQ(chooser.m_RandomSeed, drawer.m_RandomSeed);
    EXPECT_TRUE(MathUtils::RandomProbability(1));
    EXPECT_FALSE(MathUtils::RandomProbability(0));
}

TEST(MathUtils, FindsRightAngles) {
    for (const Vector2 vector : {Vector2(0, 2), Vector2(3, 0), Vector2(-1, 1), Vector2(0, -5)}) {
        const auto sides = MathUtils::VerticalVector2(vector);
        EXPECT_NEAR(glm::dot(sides[0], vector), 0, 1e-5);
        EXPECT_NEAR(glm::length(sides[0]), 1, 1e-5);
        EXPECT_EQ(sides[1], -sides[0]);
    }
}

TEST(ExpandMethod, WritesAndTurns) {
    EXPECT_EQ(ExpandMethod::ToSaveString(Vector3(1, 0.5f, -2)), "1,0.5,-2");
    EXPECT_EQ(ExpandMethod::ToSaveString(std::vector<std::string>{"a", "", "b"}), "a||b");
    EXPECT_EQ(ExpandMethod::ToSaveString(std::vector<std::string>{}), "");
    const Vector3 turned = ExpandMethod::Vector3RotateInXZ({1, 5, 0}, 90);
    EXPECT_NEAR(glm::distance(turned, Vector3(0, 5, 1)), 0, 1e-5);
    // The same 90 degrees turn the other way here than above: the offset (1, 0) from the centre
    // becomes (0, -1), and the height is kept.
    const Vector3 around = ExpandMethod::PostionRotateInXZ({2, 5, 1}, {1, 0, 1}, 90);
    EXPECT_NEAR(glm::distance(around, Vector3(1, 5, 0)), 0, 1e-5);
    // Angles run from 0 to 360 and grow from z towards x, so swapping the vectors gives 270
    // instead of 90.
    EXPECT_NEAR(ExpandMethod::GetRotationAngle({1, 0, 0}, {0, 0, 1}), 270, 1e-3);
    EXPECT_NEAR(ExpandMethod::GetRotationAngle({0, 0, 1}, {1, 0, 0}), 90, 1e-3);
    // Slightly longer than 1, so the dot product can exceed 1, where an arc cosine would give NaN.
    const Vector3 same = glm::normalize(Vector3(1, 2, 3)) * 1.000001f;
    EXPECT_EQ(ExpandMethod::GetRotationAngle(same, same), 0);
}

TEST(StringExtends, FindsMarkedTexts) {
    using Texts = std::vector<std::string>;
    // A text without its closing mark is left out, while an empty one between two marks counts.
    EXPECT_EQ(StringExtends::SplitExtend("a{b}c{d", "{", "}"), Texts{"b"});
    EXPECT_EQ(StringExtends::SplitExtend("}<<a>><<>>", "<<", ">>"), (Texts{"a", ""}));
}

TEST(OtherUtils, ComparesVersions) {
    // Parts are compared as numbers, so 10 is above 2, and missing parts count as 0: 1.2 equals
    // 1.2.0 but is below 1.2.0.1.
    struct {
        const char *first, *second;
        int result;
    } const cases[] = {{"1.2", "1.10", -1}, {"1.2", "1.2.0", 0}, {"1.2.1", "1.2", 1}, {"1.2", "1.2.0.1", -1}};
    for (const auto& one : cases)
        EXPECT_EQ(OtherUtils::CompareVersions(one.first, one.second), one.result) << one.first;
    EXPECT_THROW(OtherUtils::CompareVersions("1.x", "1.2"), Error);
}

TEST(HeapObjectPool, HandsOutAgain) {
    struct Record : IHeapObjectInterface {
        void OnInit() override { log += "init "; }
        void OnPop() override { log += "pop "; }
        void OnPush() override { log += "push "; }
        std::string log;
    };
    const auto record = HeapObjectPool<Record>::GetObject();
    HeapObjectPool<Record>::PutObject(record);
    EXPECT_EQ(HeapObjectPool<Record>::GetCount(), 1);
    EXPECT_EQ(HeapObjectPool<Record>::GetObject(), record);
    // OnInit runs once, when the object is made; OnPop runs at each handing out and OnPush at each
    // return.
    EXPECT_EQ(record->log, "init pop push pop ");
}

}  // namespace
