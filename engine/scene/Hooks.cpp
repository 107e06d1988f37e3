/*
 * Calls the frame hooks of components and the single ones for start, pause, focus and quit. A
 * component enters through Add: one that has not started waits in toStart until RunStarts calls
 * WhenStarted, and Enlist then puts it into the list of each frame hook it isn't known to lack.
 * Run merges the newcomers into its list, calls the hook and drops whoever stopped running or
 * turned out to lack it. The lists hold plain pointers, so ForgetDestroyed has to run before
 * components are deleted.
 */
#include "engine/scene/Hooks.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/scene/Scene.h"

std::array<Hooks::List, int(FrameHook::Count)> Hooks::lists;
std::vector<Component*> Hooks::toStart;

namespace {

// Indexed by FrameHook in Call, so the order must be that of the enum.
const char* const c_hookNames[] = {"FixedFrame", "EachFrame", "LateFrame", "GuiFrame"};

// Fixed gives 1, Each 2, Late 4 and Gui 8; a uint8_t has room for eight hooks.
uint8_t BitOf(FrameHook hook) {
    return uint8_t(1 << int(hook));
}

template <class F>
void ForAllComponents(F&& tell) {
    // Collected before the first call, since a hook may change the tree; a component whose Ref has
    // become empty meanwhile is passed over.
    std::vector<Ref<Component>> all;
    for (GameObject* root : Scene::GetRoots())
        for (Ref<Component>& component : root->GetComponentsBelow<Component>(true))
            all.push_back(component);
    for (const Ref<Component>& component : all)
        if (component) tell(*component);
}

bool IsOlder(const Component* a, const Component* b) {
    return a->GetCreationNumber() < b->GetCreationNumber();
}

}  // namespace

// Reaching this base version shows that the class has no hook of its own. The bit makes Run drop
// the component after this call and Enlist pass over it later. An override that calls the base
// version would be dropped just the same.
void Component::FixedFrame() {
    missingHooks |= BitOf(FrameHook::Fixed);
}
void Component::EachFrame() {
    missingHooks |= BitOf(FrameHook::Each);
}
void Component::LateFrame() {
    missingHooks |= BitOf(FrameHook::Late);
}
void Component::GuiFrame() {
    missingHooks |= BitOf(FrameHook::Gui);
}

void Hooks::Add(Component* component) {
    if (component->isStarted) {
        Enlist(component);
    } else if (!component->awaitsStart) {
        component->awaitsStart = true;
        toStart.push_back(component);
    }
}

void Hooks::RunStarts() {
    // Starts may create components that start in the same pass.
    for (size_t i = 0; i < toStart.size(); ++i) {
        Component* component = toStart[i];
        component->awaitsStart = false;
        if (!component->isRunning) continue;  // waits for its next enabling
        // Set before the hook, so that an Add from within WhenStarted enlists the component
        // instead of queueing a second start.
        component->isStarted = true;
        CallHook(*component, "WhenStarted", [&] { component->WhenStarted(); });
        if (component->isRunning) Enlist(component);
    }
    toStart.clear();
}

void Hooks::Enlist(Component* component) {
    for (int i = 0; i < int(FrameHook::Count); ++i) {
        uint8_t bit = BitOf(static_cast<FrameHook>(i));
        // Already listed or known to be missing: without this test, switching a component off and
        // on between two runs would list it twice.
        if ((component->listedHooks | component->missingHooks) & bit) continue;
        component->listedHooks |= bit;
        lists[size_t(i)].added.push_back(component);
    }
}

void Hooks::Merge(List& list) {
    if (list.added.empty()) return;
    std::sort(list.added.begin(), list.added.end(), IsOlder);
    auto middle = ptrdiff_t(list.members.size());
    list.members.insert(list.members.end(), list.added.begin(), list.added.end());
    // Both halves are sorted by now, so one merge restores the order: members 2, 5, 9 with added
    // 7, 3 become 2, 3, 5, 7, 9.
    std::inplace_merge(list.members.begin(), list.members.begin() + middle, list.members.end(), IsOlder);
    list.added.clear();
}

void Hooks::Run(FrameHook hook) {
    List& list = lists[size_t(hook)];
    Merge(list);
    uint8_t bit = BitOf(hook);
    // Members that stay move down over those that go. If the second of four drops out, the third
    // and fourth move to places 1 and 2 and kept ends at 3.
    size_t kept = 0;
    for (size_t i = 0; i < list.members.size(); ++i) {
        Component* component = list.members[i];
        if (component->isRunning) Call(*component, hook);
        // Asked again after the call, which may have switched the component off or set its missing
        // bit. Clearing the listed bit lets a later Enlist take it back.
        if (component->isRunning && !(component->missingHooks & bit))
            list.members[kept++] = component;
        else
            component->listedHooks &= uint8_t(~bit);
    }
    list.members.resize(kept);
}

void Hooks::Call(Component& component, FrameHook hook) {
    CallHook(component, c_hookNames[int(hook)], [&] {
        switch (hook) {
            case FrameHook::Fixed:
                component.FixedFrame();
                break;
            case FrameHook::Each:
                component.EachFrame();
                break;
            case FrameHook::Late:
                component.LateFrame();
                break;
            case FrameHook::Gui:
                component.GuiFrame();
                break;
            case FrameHook::Count:
                break;
        }
    });
}

bool Hooks::IsEmpty(FrameHook hook) {
    const List& list = lists[size_t(hook)];
    return list.members.empty() && list.added.empty();
}

void Hooks::TellPaused(bool isPaused) {
    ForAllComponents([=](Component& component) {
        if (component.isCreated) CallHook(component, "WhenPaused", [&] { component.WhenPaused(isPaused); });
    });
}

void Hooks::TellFocused(bool hasFocus) {
    ForAllComponents([=](Component& component) {
        if (component.isCreated) CallHook(component, "WhenFocused", [&] { component.WhenFocused(hasFocus); });
    });
}

void Hooks::TellQuit() {
    ForAllComponents([](Component& component) {
        if (component.isCreated) CallHook(component, "WhenQuit", [&] { component.WhenQuit(); });
    });
}

void Hooks::ForgetDestroyed() {
    auto isDestroyed = [](const Component* component) { return component->isDestroyed; };
    for (List& list : lists) {
        std::erase_if(list.members, isDestroyed);
        std::erase_if(list.added, isDestroyed);
    }
    std::erase_if(toStart, isDestroyed);
}

void Hooks::LogError(const Component& component, const char* hook) {
    std::string text = CurrentErrorText();
    Logger::Exception(component.GetClassName() + " " + hook + " (" + component.GetGameObject()->GetName() +
                      "): " + text);
}
