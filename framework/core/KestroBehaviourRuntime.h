#pragma once

#include "base/Delegate.h"
#include "framework/core/KestroSingleton.h"

// The host of everybody who is no scene component but needs steps on later frames or frame callbacks. It is
// there for the whole run, whatever the status.
class KestroBehaviourRuntime : public KestroSingleton<KestroBehaviourRuntime> {
public:
    CallBack<> OnUpdate;
    CallBack<float> OnUpdateExpend;  // with the frame's game time
    CallBack<> OnFixedUpdate;
    CallBack<> OnLateUpdate;
    CallBack<> OnGUIUpdate;
    CallBack<> OnDrawGizmosUpdate;
    CallBack<> OnApplicationExit;

private:
    void EachFrame() override;
    void FixedFrame() override { OnFixedUpdate(); }
    void LateFrame() override { OnLateUpdate(); }
    void GuiFrame() override { OnGUIUpdate(); }
    void WhenQuit() override { OnApplicationExit(); }
};
