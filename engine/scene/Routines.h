#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Component.h"

// One started routine with those it is inside of: the innermost runs, the others wait for its end.
class RoutineRun {
public:
    RoutineRun(Component* host, Routine routine);
    ~RoutineRun();

    // Runs the innermost routine to its next wait, and those around it as it ends.
    void Resume();
    // Ends now, or at the next wait when it is running.
    void Stop();
    bool HasEnded() const { return stack.empty(); }
    bool IsHostedBy(const Component* component) const { return host == component->GetLife(); }

    // Called by the promise when a routine waits.
    void Wait(RoutineWait newWait);
    void Wait(Routine nested);
    void Wait(std::shared_ptr<RoutineRun> other);

private:
    friend class Routines;
    void Push(Routine routine);
    void EndInnermost();
    bool DropOwnerless();
    bool IsDue(bool atEndOfFrame) const;

    std::shared_ptr<Referable::Life> host;
    std::vector<Routine> stack;
    RoutineWait wait;
    std::shared_ptr<RoutineRun> waitsFor;
    double waitEnd = 0;
    int64_t waitFrame = 0;
    bool isExecuting = false;
    bool isStopped = false;
};

// All routines that are on their way.
class Routines {
public:
    static RoutineHandle Start(Component* host, Routine routine);
    static void StopHostedBy(Component* host);
    // The two places in a frame where routines go on.
    static void RunDue();
    static void RunEndOfFrame();

private:
    static void Run(bool atEndOfFrame);
    static std::vector<std::shared_ptr<RoutineRun>> runs;
};
