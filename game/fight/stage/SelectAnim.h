#pragma once

#include <vector>

#include "engine/scene/GameObject.h"

// Animates the four arrows around the player's target, which are its object's children: they slide in when
// the marker is shown, then sway.
class SelectAnim : public Component {
public:
    static constexpr Vector3 movePos1{0.05f, 0.05f, 0};
    static constexpr Vector3 movePos2{0.05f, -0.05f, 0};
    static constexpr float c_startAnimMoveSize = 5;

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Sway();

    std::vector<Ref<GameObject>> arrows;
    std::vector<Vector3> statPos;  // where they rest
};
BOOST_DESCRIBE_STRUCT(SelectAnim, (Component), ())
