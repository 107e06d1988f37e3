#pragma once

#include "engine/scene/GameObject.h"

// Makes a part of a skill effect fly from whoever acts to its parent's place: an arrow, a fireball. On
// arrival the head disappears and the trail below it runs out.
class EffectFlight : public Component {
public:
    float time = 0.25f;
    float arc = 0;   // how far the middle of the path lies above the straight line
    float spin = 0;  // degrees a second; with 0 the head points along the path
    Ref<GameObject> head;

    void Launch(const Vector3& worldStart);

private:
    void WhenDisabled() override { isFlying = false; }
    void EachFrame() override;
    void Place();

    Vector3 start{0, 0, 0};
    float elapsed = 0;
    bool isFlying = false;
};
BOOST_DESCRIBE_STRUCT(EffectFlight, (Component), (time, arc, spin, head))
