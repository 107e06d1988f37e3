/*
 * Drives the timers with a hand-moved clock, so the results don't depend on real time. Frame first
 * advances GameTime and then lets Timer look at it, in that order, as one frame of a game would.
 * Timers and clock are shared by the process and reset before each test.
 */
#include "framework/util/time/Timer.h"

#include <gtest/gtest.h>

#include "base/GameTime.h"

namespace {

class TimerTest : public testing::Test {
protected:
    void SetUp() override {
        // Callbacks refer to local variables of the test that added them, so leftover ones must be
        // gone before another frame runs.
        Timer::DestroyAllTimer();
        GameTime::Reset();
    }
    void Frame(double seconds) {
        GameTime::Advance(seconds);
        Timer::Update();
    }
    TimerCallBack Count(int& calls) {
        return [&calls] { ++calls; };
    }
};

TEST_F(TimerTest, IntervalsDropWhatIsBeyondThem) {
    int calls = 0;
    // Frames of 0.3 pass 1 second at the fourth frame, at 1.2. The extra 0.2 is dropped and
    // counting restarts, so the next call comes at frame 8; carrying it over would give frame 7.
    Timer::CallBackOfIntervalTimer(1, Count(calls));
    std::vector<int> frames;
    for (int frame = 1; frame <= 8; ++frame) {
        const int before = calls;
        Frame(0.3);
        if (calls > before) frames.push_back(frame);
    }
    EXPECT_EQ(frames, (std::vector<int>{4, 8}));
}

TEST_F(TimerTest, CountsAndGoes) {
    int calls = 0;
    Timer::CallBackOfIntervalTimer(0.1f, false, 3, "count", Count(calls));
    Timer::CallBackOfIntervalTimer(9, false, "count", Count(calls));
    // A second timer may use the same name without an error, and the name still finds the counted
    // one.
    EXPECT_EQ(Timer::GetTimer("count")->m_repeatCount, 3);
    for (int i = 0; i < 5; ++i)
        Frame(0.2);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(Timer::GetTimer("count")->m_repeatCount, -1);
    // Passing true calls the callback once more on the way out, from 3 to 4.
    Timer::DestroyTimer("count", true);
    EXPECT_EQ(calls, 4);
    EXPECT_FALSE(Timer::GetIsExistTimer("count"));
    EXPECT_THROW(Timer::GetTimer("count"), Error);
}

TEST_F(TimerTest, CallbacksMayAddAndDestroyTimersInThePass) {
    std::string order;
    Ptr<TimerEvent> self;
    // The callback captures self by reference, because the pointer is only assigned once the timer
    // exists.
    self = Timer::CallBackOfIntervalTimer(0, [&] {
        order += "self ";
        Timer::DestroyTimer(self);
        // A timer added during the pass with no delay still runs in that pass, after those already
        // waiting. The error thrown by another one doesn't stop the rest.
        Timer::DelayCallBack(0, [&] { order += "added "; });
    });
    Timer::DelayCallBack(0, [&] {
        order += "failing ";
        throw Error("broken timer");
    });
    Timer::DelayCallBack(0, [&] { order += "next "; });
    Frame(0.1);
    EXPECT_EQ(order, "self failing next added ");
    Frame(0.1);
    EXPECT_EQ(order, "self failing next added ");

    // Timers that add others without end must not hang the frame.
    int calls = 0;
    std::function<void()> endless = [&] {
        ++calls;
        Timer::DelayCallBack(0, [&] { endless(); });
    };
    endless();
    Frame(0.1);
    EXPECT_GT(calls, 1);
}

TEST_F(TimerTest, GameTimeStandsStillAndLapsedOwnersAreNotCalled) {
    int game = 0;
    int real = 0;
    int owned = 0;
    Referable reopened;
    Timer::DelayCallBack(1, Count(game));
    Timer::DelayCallBack(1, true, Count(real));
    Timer::DelayCallBack(&reopened, 1, Count(owned));
    GameTime::SetTimeScale(0);
    Frame(2);
    EXPECT_EQ(game, 0);
    EXPECT_EQ(real, 1);
    GameTime::SetTimeScale(1);
    // Renew makes the timer's hold on its owner lapse, so the callback is skipped although the
    // object still exists.
    reopened.Renew();
    Frame(2);
    EXPECT_EQ(game, 1);
    EXPECT_EQ(owned, 0);
}

}  // namespace
