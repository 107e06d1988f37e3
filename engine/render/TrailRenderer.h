#pragma once

#include "engine/assets/Sprite.h"
#include "engine/render/Renderer.h"

// The band that a moving object leaves behind for a while, turned towards the camera.
class TrailRenderer : public Renderer {
public:
    void Clear() { trail.clear(); }

private:
    BOOST_DESCRIBE_CLASS(TrailRenderer, (Renderer), (), (),
                         (time, leastDistance, startWidth, endWidth, startColor, endColor, sprite))

    struct Step {
        Vector3 position;
        float age;
    };

    void WhenEnabled() override { Clear(); }
    void LateFrame() override;
    // It always faces the camera, so it is made anew for each picture.
    bool HasChanged(const Camera&) override { return true; }
    bool IsBuiltInWorld() const override { return true; }
    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    Texture* GetDrawnTexture() override;

    float time = 0.5f;
    float leastDistance = 0.05f;
    // The start is the oldest end.
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Color startColor;
    Color endColor;
    Ptr<Sprite> sprite;
    std::vector<Step> trail;
};
