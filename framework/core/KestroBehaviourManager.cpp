/*
 * Calls the frame hooks of all registered behaviours in order of callLevel. A behaviour adds
 * itself when enabled and removes itself when destroyed; the first of these calls connects the
 * manager to KestroBehaviourRuntime, whose four events then run through CallAll.
 */
#include "framework/core/KestroBehaviourManager.h"

#include <algorithm>
#include <vector>

#include "framework/core/KestroBehaviourRuntime.h"

namespace {

// Plain pointers that keep nothing alive, so a behaviour must be removed before its memory goes.
std::vector<KestroBehaviourExtend*> mlist;
bool isInit = false;

void CallAll(void (KestroBehaviourExtend::*hook)()) {
    auto snapshot = mlist;  // a hook may add and remove behaviours
    // The live list is checked before each call, since an earlier hook may have destroyed this
    // behaviour. One added during the pass waits for the next.
    for (KestroBehaviourExtend* behaviour : snapshot)
        if (std::find(mlist.begin(), mlist.end(), behaviour) != mlist.end()) (behaviour->*hook)();
}

}  // namespace

void KestroBehaviourManager::Init() {
    if (isInit) return;
    isInit = true;
    auto& runtime = KestroBehaviourRuntime::GetInstance();
    runtime.OnUpdate += &KestroBehaviourManager::OnUpdate;
    runtime.OnFixedUpdate += &KestroBehaviourManager::OnFixedUpdate;
    runtime.OnLateUpdate += &KestroBehaviourManager::OnLateUpdate;
    runtime.OnGUIUpdate += &KestroBehaviourManager::OnGUIUpdate;
}

void KestroBehaviourManager::Add(KestroBehaviourExtend* ex) {
    Init();
    // Enabling can happen repeatedly, and a second entry would run the hooks twice per frame.
    if (std::find(mlist.begin(), mlist.end(), ex) != mlist.end()) return;
    mlist.push_back(ex);
    // Stable, so equal levels keep their order of adding: levels 1, 0, 1 become 0, then both 1s as
    // they came. A callLevel changed later takes effect only at the next sort.
    std::stable_sort(mlist.begin(), mlist.end(),
                     [](const auto* a, const auto* b) { return Compare(*a, *b) < 0; });
}

void KestroBehaviourManager::Remove(KestroBehaviourExtend* ex) {
    Init();
    std::erase(mlist, ex);
}

int KestroBehaviourManager::Compare(const KestroBehaviourExtend& m1, const KestroBehaviourExtend& m2) {
    // Gives -1, 0 or 1: levels 2 and 5 give 0 - 1 = -1. Unlike a subtraction of the levels, it
    // can't overflow.
    return (m1.callLevel > m2.callLevel) - (m1.callLevel < m2.callLevel);
}

void KestroBehaviourManager::OnUpdate() {
    CallAll(&KestroBehaviourExtend::UpdateEx);
}
void KestroBehaviourManager::OnFixedUpdate() {
    CallAll(&KestroBehaviourExtend::FixedUpdateEx);
}
void KestroBehaviourManager::OnLateUpdate() {
    CallAll(&KestroBehaviourExtend::LateUpdateEx);
}
void KestroBehaviourManager::OnGUIUpdate() {
    CallAll(&KestroBehaviourExtend::OnGUIEx);
}

void KestroBehaviourExtend::WhenEnabled() {
    KestroBehaviourManager::Add(this);
}
void KestroBehaviourExtend::WhenDestroyed() {
    KestroBehaviourManager::Remove(this);
}
