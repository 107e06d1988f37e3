#include "framework/core/KestroBehaviourRuntime.h"

#include "framework/util/GameTime.h"

void KestroBehaviourRuntime::EachFrame() {
    OnUpdate();
    OnUpdateExpend(GameTime::GetDeltaTime());
}
