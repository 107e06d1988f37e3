#pragma once

#include "engine/scene/Component.h"

// A component whose frame hooks run in the order of its level, lower levels first, instead of the order of
// creation. It takes part from its first enabling until it is destroyed.
class KestroBehaviourExtend : public Component {
public:
    int callLevel = 1;

    void UpdateEx() { OnUpdate(); }
    void FixedUpdateEx() { OnFixedUpdate(); }
    void LateUpdateEx() { OnLateUpdate(); }
    void OnGUIEx() { OnGUIUpdate(); }

protected:
    virtual void OnUpdate() {}
    virtual void OnFixedUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnGUIUpdate() {}

private:
    void WhenEnabled() override;
    void WhenDestroyed() override;
};

BOOST_DESCRIBE_STRUCT(KestroBehaviourExtend, (Component), (callLevel))
