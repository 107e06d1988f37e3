#pragma once

#include "engine/assets/Sprite.h"
#include "engine/render/Renderer.h"

// A flat or bent sheet with the picture of its material ("_MainTex"): the parts of a 3D card, the page of a
// book. The material's numbers "_Angle" (0 to 180) and "_WarpPos" (0 to 0.7) turn the sheet about its left
// edge and curl it.
class MeshRenderer : public Renderer {
public:
    Vector2 GetSize() const { return size; }
    void SetSize(Vector2 newSize);
    // A book's page lies in the x-z plane, bends by its material and is hidden by what lies before it.
    void SetBent(bool isBent);
    // A sprite of its own, when no material gives the picture.
    void SetSprite(const Ptr<Sprite>& newSprite);

private:
    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (), (), (size, pivot, sprite, bent))

    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    bool HasChanged(const Camera& camera) override;
    void BuildSheet(std::vector<Vertex>& corners, const TextureArea& area, const Look& look);
    Texture* GetDrawnTexture() override;
    bool NeedsDepthTest() const override { return bent; }

    Vector2 size{1, 1};
    Vector2 pivot{0.5f, 0.5f};
    Ptr<Sprite> sprite;
    bool bent = false;
    float depthInBook = 0;
};
