#pragma once

#include <string>

#include "base/Vectors.h"
#include "engine/scene/Component.h"

// A pulsing frame around the highlighted object that is its parent. It takes its size on the next frame, when
// the parent's layout has settled.
class FollowTextureRunKestro : public Component {
public:
    // The margin is added to the parent's size.
    void Init(const std::string& sprite, Vector2 offset, Vector2 margin, const Vector3& angles);
    void Clear();

private:
    void EachFrame() override;

    std::string texName;
    Vector2 pos{0, 0};
    Vector2 size{0, 0};
    Vector3 rot{0, 0, 0};
    bool runOnce = false;
};
BOOST_DESCRIBE_STRUCT(FollowTextureRunKestro, (Component), ())
