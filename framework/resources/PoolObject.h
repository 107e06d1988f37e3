#pragma once

#include "engine/scene/GameObject.h"

// The component on the root of a template that wants to know when the pool makes its object, hands it out,
// parks it, or ends it for good.
class PoolObject : public Component {
public:
    bool SetActive = true;

    virtual void OnCreate() {}         // once, before the first OnFetch
    virtual void OnFetch() {}          // at each hand-out
    virtual void OnRecycle() {}        // when it is parked
    virtual void OnObjectDestroy() {}  // before it ends for good

private:
    BOOST_DESCRIBE_CLASS(PoolObject, (Component), (SetActive), (), ())
};
