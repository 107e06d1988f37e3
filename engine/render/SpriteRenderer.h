#pragma once

#include "engine/assets/Sprite.h"
#include "engine/render/Renderer.h"

// A sprite in the world, around its pivot, as large as its pixels say unless it has a size of its own.
class SpriteRenderer : public Renderer {
public:
    const Ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(const Ptr<Sprite>& newSprite);
    // In world units; (0, 0) takes the sprite's own size.
    Vector2 GetSize() const;
    void SetSize(Vector2 newSize);

private:
    BOOST_DESCRIBE_CLASS(SpriteRenderer, (Renderer), (), (), (sprite, size))

    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    Texture* GetDrawnTexture() override;

    Ptr<Sprite> sprite;
    Vector2 size{0, 0};
};
