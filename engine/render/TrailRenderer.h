// The band that a moving object leaves behind for a while.
#pragma once

#include "engine/render/LineRenderer.h"

class TrailRenderer : public LineRenderer {
public:
    void Clear() { trail.clear(); }

private:
    BOOST_DESCRIBE_CLASS(TrailRenderer, (LineRenderer), (), (), (time, leastDistance))

    struct Step {
        Vector3 position;
        float age;
    };

    void WhenEnabled() override { Clear(); }
    void LateFrame() override;
    void Build(std::vector<Vertex>& corners, const Camera& camera) override;

    float time = 0.5f;
    float leastDistance = 0.05f;
    std::vector<Step> trail;
};
