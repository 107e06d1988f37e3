#pragma once

#include "framework/core/KestroBehaviourExtend.h"

// Calls the hooks of all KestroBehaviourExtend components, sorted by their level. Nothing in the game calls
// it.
class KestroBehaviourManager {
public:
    static void Init();
    static void Add(KestroBehaviourExtend* ex);
    static void Remove(KestroBehaviourExtend* ex);
    static int Compare(const KestroBehaviourExtend& m1, const KestroBehaviourExtend& m2);

    static void OnUpdate();
    static void OnFixedUpdate();
    static void OnLateUpdate();
    static void OnGUIUpdate();
};
