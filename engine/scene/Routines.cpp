/*
 * Runs coroutines in steps over several frames. Start wraps a Routine in a RoutineRun and resumes
 * it at once; the run's stack holds the routines nested in one another. Each co_await passes
 * through await_transform to a Wait, which either records what to wait for or pushes a nested
 * routine. RunDue and RunEndOfFrame later resume the runs that are due. An error passes from a
 * finished routine to the one around it, and from the outermost to Guard.
 */
#include "engine/scene/Routines.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/scene/GameObject.h"

std::vector<std::shared_ptr<RoutineRun>> Routines::runs;

namespace {

// Sums of frame times miss a round number of seconds by a hair.
constexpr double c_timeTolerance = 1e-6;

bool isEndOfFrame = false;

}  // namespace

RoutineWait WaitFrame() {
    return {};
}
RoutineWait WaitEndOfFrame() {
    return {RoutineWait::Kind::EndOfFrame, 0, nullptr};
}
RoutineWait WaitSeconds(float seconds) {
    return {RoutineWait::Kind::Time, seconds, nullptr};
}
RoutineWait WaitUnscaledSeconds(float seconds) {
    return {RoutineWait::Kind::UnscaledTime, seconds, nullptr};
}
RoutineWait WaitUntil(std::function<bool()> condition) {
    return {RoutineWait::Kind::Condition, 0, std::move(condition)};
}

bool RoutineHandle::IsRunning() const {
    return run && !run->HasEnded();
}

void RoutineHandle::Stop() {
    if (run) run->Stop();
}

Routine::promise_type::Pause Routine::promise_type::await_transform(RoutineWait wait) {
    run->Wait(std::move(wait));
    return {this};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Routine nested) {
    run->Wait(std::move(nested));
    return {this};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(RoutineHandle other) {
    run->Wait(std::move(other.run));
    return {this};
}

RoutineRun::RoutineRun(Component* host, Routine routine) : host(host->GetLife()) {
    Push(std::move(routine));
}

RoutineRun::~RoutineRun() {
    // Innermost first, as an inner routine may use what the outer one holds; a vector's own
    // destructor promises no such order.
    while (!stack.empty())
        stack.pop_back();
}

void RoutineRun::Push(Routine routine) {
    // Must be set before the first resume, because await_transform reaches the run through this
    // pointer.
    routine.steps.promise().run = this;
    stack.push_back(std::move(routine));
}

void RoutineRun::Resume() {
    isExecuting = true;
    while (true) {
        DropOwnerless();
        if (stack.empty() || isStopped) break;
        Routine::Steps steps = stack.back().steps;
        // The depth tells two kinds of suspension apart. If the outer routine awaits an inner one,
        // the stack grows from 1 to 2 and the loop runs the inner one at once; if it awaits a
        // time, the depth stays 1 and the loop ends.
        size_t depth = stack.size();
        steps.resume();
        if (steps.done())
            EndInnermost();
        else if (stack.size() == depth)
            break;  // it waits; otherwise it began another one, whose first step follows at once
    }
    isExecuting = false;
    // A Stop during the step only set the flag, since a coroutine can't be destroyed while it
    // runs. Now it is suspended and can go.
    if (isStopped) Stop();
}

void RoutineRun::Stop() {
    isStopped = true;
    if (isExecuting) return;
    // Destructors of the routine's locals may ask about this run: it has ended for them.
    std::vector<Routine> ending = std::move(stack);
    stack.clear();
    while (!ending.empty())
        ending.pop_back();
}

void RoutineRun::EndInnermost() {
    // Copied before the pop, which destroys the promise that holds it.
    std::exception_ptr error = stack.back().steps.promise().error;
    stack.pop_back();
    if (!error) return;
    if (!stack.empty()) {
        stack.back().steps.promise().nestedError = error;
        return;
    }
    auto* component = dynamic_cast<Component*>(host->object);
    std::string where = component ? component->GetClassName() : "a destroyed host";
    Guard("Routine of " + where + ": ", [&] { std::rethrow_exception(error); });
}

// A routine whose object is gone ends with everything it waits for. Tells whether one did.
bool RoutineRun::DropOwnerless() {
    for (size_t i = 0; i < stack.size(); ++i) {
        const auto& owner = stack[i].steps.promise().owner;
        if (!owner || owner->object) continue;
        // If the second of three routines has lost its object, it and the third go. The first
        // stays and resumes as if its co_await had finished.
        while (stack.size() > i)
            stack.pop_back();
        return true;
    }
    return false;
}

void RoutineRun::Wait(RoutineWait newWait) {
    wait = std::move(newWait);
    waitsFor = nullptr;
    waitFrame = GameTime::GetFrameCount() + 1;
    // A wait for the end of the frame begun in frame 10 is due in frame 10 if that phase is still
    // to come, and in frame 11 if it is going on already.
    if (wait.kind == RoutineWait::Kind::EndOfFrame && !isEndOfFrame) --waitFrame;
    waitEnd =
        wait.seconds - c_timeTolerance +
        (wait.kind == RoutineWait::Kind::UnscaledTime ? GameTime::GetUnscaledTime() : GameTime::GetTime());
}

void RoutineRun::Wait(Routine nested) {
    Push(std::move(nested));
}

void RoutineRun::Wait(std::shared_ptr<RoutineRun> other) {
    // This call clears waitsFor, so it has to come first. With an empty handle the plain wait for
    // the next frame remains.
    Wait(WaitFrame());
    waitsFor = std::move(other);
}

bool RoutineRun::IsDue(bool atEndOfFrame) const {
    // Comes before the test of the phase, so a run that waits for another may go on in either
    // place of the frame.
    if (waitsFor) return waitsFor->HasEnded();
    if ((wait.kind == RoutineWait::Kind::EndOfFrame) != atEndOfFrame) return false;
    if (GameTime::GetFrameCount() < waitFrame) return false;
    switch (wait.kind) {
        case RoutineWait::Kind::Time:
            return GameTime::GetTime() >= waitEnd;
        case RoutineWait::Kind::UnscaledTime:
            return GameTime::GetUnscaledTime() >= waitEnd;
        case RoutineWait::Kind::Condition:
            try {
                return wait.condition();
            } catch (...) {
                // Counts as due, so that the routine resumes and the error comes out of its own
                // co_await.
                stack.back().steps.promise().nestedError = std::current_exception();
                return true;
            }
        default:
            return true;
    }
}

RoutineHandle Routines::Start(Component* host, Routine routine) {
    auto run = std::make_shared<RoutineRun>(host, std::move(routine));
    host->hasRoutines = true;
    // Listed before its first step, so that a StopHostedBy called within that step finds it.
    runs.push_back(run);
    run->Resume();
    // On a host that is gone or switched off, the first wait is the end.
    if (host->IsDestroyed() || !host->GetGameObject()->IsActive()) run->Stop();
    return RoutineHandle(run);
}

void Routines::StopHostedBy(Component* host) {
    if (!host->hasRoutines) return;
    host->hasRoutines = false;
    for (size_t i = 0; i < runs.size(); ++i)
        if (runs[i]->IsHostedBy(host)) {
            // The copy keeps the run alive while destructors of its locals run, which may start
            // routines and so move the contents of runs.
            std::shared_ptr<RoutineRun> run = runs[i];
            run->Stop();
        }
}

void Routines::RunDue() {
    Run(false);
}

void Routines::RunEndOfFrame() {
    isEndOfFrame = true;
    Run(true);
    isEndOfFrame = false;
}

void Routines::Run(bool atEndOfFrame) {
    // One that ended may let others go on which stand before it.
    for (bool hasEnded = true; hasEnded;) {
        hasEnded = false;
        for (size_t i = 0; i < runs.size(); ++i) {
            if (runs[i]->isExecuting || runs[i]->HasEnded()) continue;
            std::shared_ptr<RoutineRun> run = runs[i];
            // A further pass in the same phase doesn't repeat a step: a new frame, time or
            // condition wait is due in the next frame at the earliest, however short it is.
            if (run->DropOwnerless() || run->IsDue(atEndOfFrame)) run->Resume();
            hasEnded |= run->HasEnded();
        }
    }
    std::erase_if(runs, [](const auto& run) { return run->HasEnded(); });
}
