#pragma once

#include <array>
#include <vector>

#include "base/Error.h"
#include "engine/scene/Component.h"

enum class FrameHook { Fixed, Each, Late, Gui, Count };

// Which components want which frame hook. Every component that begins to run is put into all lists once;
// the hooks that its class does not have drop it there for good, so they cost nothing afterwards.
class Hooks {
public:
    static void Add(Component* component);
    static void RunStarts();
    static void Run(FrameHook hook);
    static bool IsEmpty(FrameHook hook);
    // To every component that was created, in order of the tree.
    static void TellPaused(bool isPaused);
    static void TellFocused(bool hasFocus);
    static void TellQuit();
    // Called before the memory of destroyed components goes.
    static void ForgetDestroyed();
    // Logs the error that is being handled, with the name of the hook and where it happened.
    static void LogError(const Component& component, const char* hook);

private:
    struct List {
        std::vector<Component*> members;  // in order of creation
        std::vector<Component*> added;    // join at the next run
    };
    static void Enlist(Component* component);
    static void Merge(List& list);
    static void Call(Component& component, FrameHook hook);

    static std::array<List, int(FrameHook::Count)> lists;
    static std::vector<Component*> toStart;
};

// Runs one hook of a component; an error ends that call only.
template <class F>
void CallHook(const Component& component, const char* name, F&& hook) {
    try {
        hook();
    } catch (...) {
        Hooks::LogError(component, name);
    }
}
