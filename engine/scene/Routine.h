#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "base/Ptr.h"
#include "base/Ref.h"

class RoutineRun;

// A started routine, to ask about, wait for, or stop.
class RoutineHandle {
public:
    RoutineHandle() = default;
    explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : run(std::move(run)) {}
    bool IsRunning() const;
    void Stop();

private:
    friend class Routine;
    std::shared_ptr<RoutineRun> run;
};

// What a routine waits for. Made by the functions below.
struct RoutineWait {
    enum class Kind { Frame, EndOfFrame, Time, UnscaledTime, Condition };
    Kind kind = Kind::Frame;
    double seconds = 0;
    std::function<bool()> condition;
};

RoutineWait WaitFrame();       // until the next frame, after its updates
RoutineWait WaitEndOfFrame();  // until everything of this frame is drawn
RoutineWait WaitSeconds(float seconds);
RoutineWait WaitUnscaledSeconds(float seconds);
RoutineWait WaitUntil(std::function<bool()> condition);  // asked in each frame from the next one on

// Until an operation, such as a web request, answers IsDone() with true.
template <class T>
RoutineWait WaitFor(const Ptr<T>& operation) {
    return WaitUntil([operation] { return operation->IsDone(); });
}

// Steps that resume on later frames, written as one function:
//
//     Routine LogoItem::Show(float seconds) {
//         PlaySound();                    // runs inside the call that starts it
//         co_await WaitSeconds(seconds);
//         co_await FadeOut();             // another routine, to its end; its errors come out here
//     }
//     ...
//     host->StartRoutine(item->Show(2));
//
// It ends early when its host is destroyed or switched off, and when the object whose method it is gets
// destroyed; one that is running ends at its next wait. Parameters are values, never references, and a
// routine is no lambda with captures: both would be gone by the second step. Inside a co_await expression
// build no lambda that captures more than this, no braced value and no ?: (g++ 12 frees them twice); give
// them a name on the line before.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Steps = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : steps(std::exchange(other.steps, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(steps, other.steps);
        return *this;
    }
    ~Routine() {
        if (steps) steps.destroy();
    }

private:
    friend RoutineRun;
    explicit Routine(Steps steps) : steps(steps) {}
    Steps steps;
};

struct Routine::promise_type {
    promise_type() = default;
    // The compiler hands over the object whose method the routine is, or its first parameter. (g++ 12 gets
    // the type of the object wrong here; the call of TakeOwner puts it right.)
    template <class First, class... Rest>
    explicit promise_type(First&& first, Rest&&...) {
        TakeOwner(first);
    }
    template <class T>
    void TakeOwner(const T& first) {
        if constexpr (std::is_base_of_v<Referable, T>) owner = first.GetLife();
        if constexpr (requires { &T::operator(); })
            static_assert(std::is_copy_assignable_v<T>, "a routine can't be a lambda with captures");
    }

    Routine get_return_object() { return Routine(Steps::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    struct Pause {
        promise_type* promise;
        bool await_ready() const { return false; }
        void await_suspend(Steps) const {}
        void await_resume() const {
            if (promise->nestedError) std::rethrow_exception(std::exchange(promise->nestedError, nullptr));
        }
    };
    Pause await_transform(RoutineWait wait);
    Pause await_transform(Routine nested);
    Pause await_transform(RoutineHandle other);

    std::shared_ptr<Referable::Life> owner;  // null for a plain function
    RoutineRun* run = nullptr;
    std::exception_ptr error;
    std::exception_ptr nestedError;
};
