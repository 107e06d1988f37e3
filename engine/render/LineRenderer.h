// A band of a certain width through a row of points, turned towards the camera.
#pragma once

#include "engine/assets/Sprite.h"
#include "engine/render/Renderer.h"

class LineRenderer : public Renderer {
public:
    const std::vector<Vector3>& GetPoints() const { return points; }
    void SetPoints(std::vector<Vector3> newPoints);
    void SetWidth(float start, float end);
    void SetColors(const Color& start, const Color& end);

protected:
    // The band itself, for subclasses that gather their points in another way.
    void BuildBand(std::vector<Vertex>& corners, const Camera& camera, const std::vector<Vector3>& path);
    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    bool IsBuiltInWorld() const override { return true; }
    bool HasChanged(const Camera& camera) override;
    Texture* GetDrawnTexture() override;

private:
    BOOST_DESCRIBE_CLASS(LineRenderer, (Renderer), (), (),
                         (points, startWidth, endWidth, startColor, endColor, sprite, worldSpace))

    std::vector<Vector3> points;
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    Color startColor;
    Color endColor;
    Ptr<Sprite> sprite;
    bool worldSpace = true;
};
