#pragma once

#include "engine/scene/GameObject.h"

class SkeletonPlayer;

// Colours the figure that its effect hangs on, for as long as the effect lasts: poison, frost, stone. Of
// several on one figure, one wins.
class EffectTint : public Component {
public:
    Color tint;
    float grey = 0;

private:
    void LateFrame() override;
    void WhenDisabled() override;

    Ref<SkeletonPlayer> figure;
};
BOOST_DESCRIBE_STRUCT(EffectTint, (Component), (tint, grey))
