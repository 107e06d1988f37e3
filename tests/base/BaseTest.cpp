/*
 * Pins down what other code may expect of the basic types: references and leases, delegates,
 * logger, ordered map, values as text, UTF-8 and rotations. Where order or the number of calls
 * matters, handlers write to local counters and texts, and the final sums show which of them ran.
 */
#include <gtest/gtest.h>

#include "base/Delegate.h"
#include "base/Logger.h"
#include "base/OrderedMap.h"
#include "base/Utf8.h"
#include "base/Value.h"
#include "base/Vectors.h"

namespace {

struct Counter : Referable {
    void Add(int amount) { sum += amount; }
    int sum = 0;
};

TEST(Ref, BecomesNullOnceTheTargetIsGone) {
    auto* counter = new Counter;
    Ref<Counter> ref = counter;
    Lease lease(counter);
    EXPECT_TRUE(lease.Holds());
    // Renew ends the leases taken so far, but the object lives on, so ref stays valid until the
    // delete.
    counter->Renew();
    EXPECT_FALSE(lease.Holds());
    EXPECT_TRUE(ref);
    delete counter;
    EXPECT_FALSE(ref);
    EXPECT_THROW((void)*ref, Error);
    // A lease without an owner has nothing that could end it.
    EXPECT_TRUE(Lease().Holds());
}

TEST(Delegate, KeepsOrderIdentityAndSnapshot) {
    Counter a;
    std::string order;
    Delegate<void(int)> first = [&](int) { order += "1"; };
    Delegate<void(int)> calls;
    calls += {&a, &Counter::Add};
    calls += first;
    calls += {&a, &Counter::Add};
    // This handler changes the list while it is being called. In the first call Add runs twice,
    // giving 5 + 5 = 10, and first has already written its 1; from the second call on first is
    // missing, so only another 2 is added.
    calls += [&](int) {
        calls -= first;
        order += "2";
    };
    calls(5);
    EXPECT_EQ(a.sum, 10);
    EXPECT_EQ(order, "12");
    calls(1);
    EXPECT_EQ(order, "122");
    // Takes away just one of the two equal handlers: of the three left, one Add and the lambda
    // remain.
    calls -= {&a, &Counter::Add};
    EXPECT_EQ(calls.Handlers().size(), 2u);
    EXPECT_TRUE(calls.Contains({&a, &Counter::Add}));
}

TEST(Delegate, SkipsTheDeadAndStopsAtAnError) {
    auto counter = std::make_unique<Counter>();
    int runs = 0;
    Delegate<void(int)> calls = {counter.get(), &Counter::Add};
    calls += Delegate<void(int)>::Owned(counter.get(), [&](int) { ++runs; });
    // Both handlers belong to the counter, one as a method and one through Owned, so its end
    // silences both without any removal.
    counter.reset();
    calls(1);
    EXPECT_EQ(runs, 0);
    calls += [](int) { throw Error("no"); };
    calls += [&](int) { ++runs; };
    EXPECT_THROW(calls(1), Error);
    EXPECT_EQ(runs, 0);
}

TEST(Delegate, TakesHandlersWithoutArguments) {
    struct Bell : Referable {
        void Ring() { ++rings; }
        int rings = 0;
    } bell;
    int runs = 0;
    Delegate<void(int)> calls = [&] { ++runs; };
    calls += {&bell, &Bell::Ring};
    calls += Delegate<void(int)>::Owned(&bell, [&] { ++runs; });
    calls(1);
    calls -= {&bell, &Bell::Ring};
    calls(1);
    // Each call runs both lambdas, which makes 2 + 2 = 4, while the bell rings only before its
    // removal.
    EXPECT_EQ(runs, 4);
    EXPECT_EQ(bell.rings, 1);
}

TEST(Logger, ListenersMayLogAndSeeNothingWhileOff) {
    int heard = 0;
    Logger::Listener listener = [&](const std::string& text, const std::string&, LogKind) {
        // Counts before it logs again; the nested "inner" doesn't match, which ends the recursion.
        if (++heard; text == "outer") Logger::Log("inner");
    };
    Logger::AddListener(listener);
    Logger::Log("outer");
    Logger::SetEnabled(false);
    Logger::Log("outer");
    Logger::SetEnabled(true);
    EXPECT_FALSE(Guard("step: ", [] { throw Error("broken"); }));
    Logger::RemoveListener(listener);
    Logger::Log("outer");
    // Heard are "outer", "inner" and the error that Guard caught and logged; nothing counts while
    // logging is off or after the removal.
    EXPECT_EQ(heard, 3);
}

TEST(OrderedMap, KeepsTheOrderWhenSmallAndLarge) {
    OrderedMap<std::string, int> map;
    for (int i = 0; i < 100; ++i)
        map[std::to_string(99 - i)] = i;
    // Overwrites the 49 stored under this key without adding an entry, so removing "99" leaves 99
    // of the 100.
    map["50"] = -1;
    EXPECT_TRUE(map.Remove("99"));
    EXPECT_EQ(map.EntryAt(0).first, "98");
    EXPECT_EQ(map.At("50"), -1);
    EXPECT_EQ(map.Count(), 99u);
    EXPECT_THROW(map.At("99"), Error);
}

TEST(Value, KnowsItsUsualText) {
    EXPECT_EQ(Concat(Value(100), ' ', Value(0.1f), ' ', Value(true), ' ', Value("x"), Value()),
              "100 0.1 True x");
    EXPECT_EQ(NumberText(0.00001, 7), "1E-05");
    // Seven significant digits leave no room for the fraction, so it is rounded up into the last
    // digit.
    EXPECT_EQ(NumberText(1234567.9, 7), "1234568");
    EXPECT_THROW(Value(1).Get<std::string>(), Error);
}

TEST(Utf8, GoesThroughUtf16AndRepairs) {
    std::string text = "é卡🂡";
    // The first two characters take one UTF-16 unit each, the card lies beyond U+FFFF and takes a
    // surrogate pair: 1 + 1 + 2 = 4.
    EXPECT_EQ(ToUtf16(text).size(), 4u);
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    EXPECT_EQ(CharacterCount(text), 3u);
    // The byte 0xFF can't occur in UTF-8 and is replaced by U+FFFD instead of being dropped.
    EXPECT_EQ(ToCharacters("a\xFF")[1], U'\uFFFD');
}

TEST(Vectors, AnglesReadBack) {
    for (Vector3 angles : {Vector3(10, 20, 30), Vector3(-80, 170, -175), Vector3(0, 0, 90)}) {
        Vector3 back = ToEuler(FromEuler(angles));
        for (int i = 0; i < 3; ++i)
            EXPECT_NEAR(back[i], angles[i], 0.01f);
    }
    Vector3 up = FromEuler({0, 0, 90}) * Vector3(1, 0, 0);  // counter-clockwise on the screen
    EXPECT_NEAR(up.y, 1, 1e-5f);
}

}  // namespace
