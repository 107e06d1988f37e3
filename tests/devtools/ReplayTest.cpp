/*
 * Records ten frames with taps and random draws, then replays them in the same process and
 * compares. RunFrame drives both runs by moving the game time and calling the application's
 * update. The listener notes each tap in heard with the current frame, so both variables are reset
 * between the runs. The second test loads recordings that are damaged, misnamed or absent.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "base/Folders.h"
#include "base/GameTime.h"
#include "base/WholeFile.h"
#include "devtools/replay/DevelopReplayManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/IInputProxyBase.h"
#include "framework/util/input/InputManager.h"
#include "framework/util/random/RandomService.h"
#include "tests/Folders.h"

struct TapEvent : IInputEventBase {
    int x = 0;
    std::string password;
};
BOOST_DESCRIBE_STRUCT(TapEvent, (IInputEventBase), (x, password))

namespace {

struct Heard {
    int frame, x;
    bool operator==(const Heard&) const = default;
};

std::vector<Heard> heard;
int frame = 0;

void RunFrame() {
    ++frame;
    GameTime::Advance(0.1);
    ApplicationCallbacks::s_OnApplicationUpdate();
}

void Tap(int x) {
    Ptr<TapEvent> event = MakePtr<TapEvent>();
    event->x = x;
    // A recognisable word for the secret field, searched for in the recorded file below.
    event->password = "geheim";
    InputManager::Dispatch<TapEvent>(event);
}

TEST(Replay, GivesTheSameEventsAtTheSameTimesAndTheSameNumbers) {
    Folders::SetPersistentDataPath(FreshFolder("replay"));
    InputManager::Register<TapEvent>().Secret("password");

    DevelopReplayManager::ChoseReplayMode(false);  // before anybody listens, as at a start
    InputManager::AddAllEventListener<TapEvent>([](const Ptr<TapEvent>& event) {
        heard.push_back({frame, event->x});
    });
    std::vector<int> draws;
    for (int i = 0; i < 10; ++i) {
        RunFrame();
        // Taps come at i = 1, 4 and 7, draws at 0, 4 and 8, so one frame has both.
        if (i % 3 == 1) Tap(i);
        if (i % 4 == 0) draws.push_back(RandomService::Range(0, 1000));
    }
    std::vector<Heard> recorded = heard;
    ASSERT_EQ(recorded.size(), 3u);

    std::vector<std::string> names = DevelopReplayManager::GetRelpayFileNames();
    ASSERT_EQ(names.size(), 1u);
    std::string lines = *ReadWholeFile(DevelopReplayManager::GetReplayEventFilePath(names[0]));
    EXPECT_EQ(lines.rfind(R"({"e":"TapEvent","s":")", 0), 0u);
    EXPECT_EQ(lines.find("geheim"), std::string::npos);

    // The hooks, the clock and the counters are cleared, but the listener stays subscribed and
    // hears the replayed taps.
    ApplicationCallbacks::s_OnApplicationUpdate = nullptr;  // as a new start of the game
    InputManager::SetOnEveryEventDispatch(nullptr);
    GameTime::Reset();
    heard.clear();
    frame = 0;
    DevelopReplayManager::ChoseReplayMode(true, names[0]);
    EXPECT_FALSE(IInputProxyBase::IsActive());
    std::vector<int> replayed;
    // Two frames more than were recorded, so that an event arriving a frame late is still heard;
    // they add no draw, since the next would be at i = 12.
    for (int i = 0; i < 12; ++i) {
        RunFrame();
        // The range differs from the recorded one on purpose of the check: equal results show that
        // the recorded numbers come back, not newly drawn ones.
        if (i % 4 == 0) replayed.push_back(RandomService::Range(0, 5));
    }
    EXPECT_EQ(replayed, draws);
    ASSERT_EQ(heard.size(), recorded.size());
    for (size_t i = 0; i < heard.size(); ++i) {
        EXPECT_EQ(heard[i].x, recorded[i].x);
        EXPECT_LE(std::abs(heard[i].frame - recorded[i].frame),
                  1);  // an event is due once its time has passed
    }
}

TEST(Replay, ABrokenRecordingChangesNothing) {
    WriteWholeFile(DevelopReplayManager::GetReplayEventFilePath("broken"),
                   "{\"e\":\"TapEvent\",\"s\":\"{}\"}\nnonsense\n");
    EXPECT_ANY_THROW(DevelopReplayManager::LoadReplayFile("broken"));
    // A name that leads out of the folder of recordings is refused with an Error, while a missing
    // file, in the next line, doesn't throw.
    EXPECT_THROW(DevelopReplayManager::LoadReplayFile("../secrets"), Error);
    DevelopReplayManager::LoadReplayFile("missing");
}

}  // namespace
