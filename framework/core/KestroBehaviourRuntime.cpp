/*
 * Each frame runs the plain callbacks first, then those that take the frame's game time.
 */
#include "framework/core/KestroBehaviourRuntime.h"

#include "base/GameTime.h"

void KestroBehaviourRuntime::EachFrame() {
    OnUpdate();
    OnUpdateExpend(GameTime::GetDeltaTime());
}
