/*
 * Steps coroutines by hand, one frame of 0.1 seconds at a time, and checks in which frame each
 * part of them runs. Worker's routines write to the shared event list through Note, and Taken
 * reads and empties it, so each expectation covers what happened since the one before. An enabled
 * Worker also writes "gui" in each frame, which shows where in the frame a routine went on; tests
 * that do not need this disable it.
 */
#include "tests/engine/scene/SceneFixture.h"

namespace {

// The using declaration makes the protected list public, which Note needs as a free function.
struct RoutineTest : SceneFixture {
    using SceneFixture::events;
    Ref<GameObject> object = GameObject::Create("host");
};

void Note(const std::string& text) {
    RoutineTest::events.push_back(text);
}

class Worker : public Component {
public:
    // The name is taken by value because it must live in the coroutine's frame; a reference to the
    // caller's temporary would dangle after the first wait.
    Routine Walk(std::string name, int steps) {
        for (int i = 1; i <= steps; ++i) {
            Note(name + std::to_string(i));
            co_await WaitFrame();
        }
        Note(name + "end");
    }
    Routine Sleep(float seconds) {
        co_await WaitSeconds(seconds);
        Note("awake");
    }
    Routine SleepUnscaled(float seconds) {
        co_await WaitUnscaledSeconds(seconds);
        Note("awake");
    }
    Routine Outer(Ref<Worker> other) {
        co_await other->Walk("in", 1);
        Note("between");
        try {
            // The error crosses the co_await and can be caught here like one from a plain call.
            co_await other->Fail();
        } catch (const Error& error) {
            Note(error.what());
        }
        // This one ends without waiting, so "done" still comes in the same frame.
        co_await Empty();
        Note("done");
    }
    Routine Fail() {
        // The wait moves the error out of StartRoutine and into a later frame.
        co_await WaitFrame();
        throw Error("broken");
    }
    Routine Empty() { co_return; }
    Routine EndOfFrame() {
        co_await WaitEndOfFrame();
        Note("end1");
        co_await WaitEndOfFrame();
        Note("end2");
    }
    Routine Until(int* value) {
        // The value is read anew at each check, so it must outlive the routine.
        std::function<bool()> isThree = [value] { return *value == 3; };
        co_await WaitUntil(isThree);
        Note("three");
    }
    Routine After(RoutineHandle other) {
        co_await other;
        Note("after");
    }
    Routine EndSelf() {
        // The object ends while its own routine is running. The code goes on to the next wait and
        // no further.
        GetGameObject()->Destroy();
        Note("still here");
        co_await WaitFrame();
        Note("never");
    }

private:
    void GuiFrame() override { Note("gui"); }
};

TEST_F(RoutineTest, TheFirstStepRunsInsideTheCall) {
    Ref<Worker> worker = object->AddComponent<Worker>();
    RoutineHandle handle = worker->StartRoutine(worker->Walk("s", 2));
    EXPECT_EQ(Taken(), "s1");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "s2 gui");
    EXPECT_TRUE(handle.IsRunning());
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "send gui");
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, WaitsForSecondsOnTheAskedClock) {
    Ref<Worker> worker = object->AddComponent<Worker>();
    worker->SetEnabled(false);  // the component's own switch does not stop its routines
    worker->StartRoutine(worker->Sleep(0.3f));
    GameTime::SetTimeScale(0);
    // Half a second of frames passes, but none of it counts on the stopped scaled clock.
    for (int i = 0; i < 5; ++i)
        FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "");
    worker->StartRoutine(worker->SleepUnscaled(0.2f));
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "awake");
    GameTime::SetTimeScale(1);
    // All of the 0.3 seconds are still to come, so it takes three frames and not fewer.
    FrameLoop::Step(0.1f);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "awake");
}

TEST_F(RoutineTest, NestedOnesRunToTheirEndAndHandOutTheirErrors) {
    Ref<Worker> worker = object->AddComponent<Worker>();
    worker->SetEnabled(false);
    worker->StartRoutine(worker->Outer(worker));
    EXPECT_EQ(Taken(), "in1");
    FrameLoop::Step(0.1f);
    // The inner routine ends and the outer one goes on in the same frame, as far as the wait
    // inside Fail.
    EXPECT_EQ(Taken(), "inend between");
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "broken done");
    EXPECT_TRUE(errorTexts.empty());
    // Without a caller to catch it, the error goes to the log.
    worker->StartRoutine(worker->Fail());
    FrameLoop::Step(0.1f);
    ASSERT_EQ(errorTexts.size(), 1u);
    EXPECT_NE(errorTexts[0].find("broken"), std::string::npos);
}

TEST_F(RoutineTest, EndOfFrameComesAfterTheGuiOncePerFrame) {
    Ref<Worker> worker = object->AddComponent<Worker>();
    // A frame in advance, whose notes are dropped.
    FrameLoop::Step(0.1f);
    Taken();
    worker->StartRoutine(worker->EndOfFrame());
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "gui end1");
    // The second wait must not be met by the frame that met the first.
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "gui end2");
}

TEST_F(RoutineTest, WaitsForConditionsAndOtherRoutines) {
    Ref<Worker> worker = object->AddComponent<Worker>();
    worker->SetEnabled(false);
    int value = 0;
    RoutineHandle walk = worker->StartRoutine(worker->Until(&value));
    worker->StartRoutine(worker->After(walk));
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "");
    value = 3;
    FrameLoop::Step(0.1f);
    // The waiting routine goes on in the very frame in which the other ends.
    EXPECT_EQ(Taken(), "three after");
}

TEST_F(RoutineTest, EndsWithItsHostAndWithItsObject) {
    Ref<Worker> worker = object->AddComponent<Worker>();
    worker->SetEnabled(false);
    Ref<GameObject> other = GameObject::Create("other");
    Ref<Worker> owner = other->AddComponent<Worker>();
    owner->SetEnabled(false);

    worker->StartRoutine(worker->Walk("a", 9));
    // Switching the host's object off ends "a" for good: switching it on again brings no "a2".
    object->SetActive(false);
    object->SetActive(true);
    worker->StartRoutine(owner->Walk("b", 9));  // hosted elsewhere: only its object's end stops it
    other->SetActive(false);
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "a1 b1 b2");
    other->Destroy();
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "");

    RoutineHandle last = worker->StartRoutine(worker->EndSelf());
    EXPECT_FALSE(last.IsRunning());
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "still here");

    Ref<GameObject> place = GameObject::Create("place");
    // A plain reference, because a Ref reads as empty once its component is destroyed.
    Worker& gone = *place->AddComponent<Worker>();
    Ref<Worker> living = place->AddComponent<Worker>();
    living->SetEnabled(false);
    gone.Destroy();
    // The first step still runs inside the call, but no frame continues it.
    gone.StartRoutine(living->Walk("c", 9));
    FrameLoop::Step(0.1f);
    EXPECT_EQ(Taken(), "c1") << "a host that is gone carries nothing on";
}

}  // namespace
