/*
 * Draws a sprite as one quad placed around its pivot, with the material's texture taking
 * precedence over the sprite's own. Without either texture Build leaves the corners as they are.
 */
#include "engine/render/SpriteRenderer.h"

#include "engine/render/SpriteArea.h"

void SpriteRenderer::SetSprite(const Ptr<Sprite>& newSprite) {
    sprite = newSprite;
    MarkChanged();
}

Vector2 SpriteRenderer::GetSize() const {
    // Zero in both directions means the sprite's natural size: 200 pixels at 100 per unit make 2
    // units.
    if (size != Vector2(0, 0) || !sprite) return size;
    return Vector2(sprite->rect.width, sprite->rect.height) / sprite->pixelsPerUnit;
}

void SpriteRenderer::SetSize(Vector2 newSize) {
    size = newSize;
    MarkChanged();
}

Texture* SpriteRenderer::GetDrawnTexture() {
    if (GetSharedMaterial() && GetSharedMaterial()->GetTexture())
        return GetSharedMaterial()->GetTexture().get();
    return sprite ? sprite->texture.get() : nullptr;
}

void SpriteRenderer::Build(std::vector<Vertex>& corners, const Camera&) {
    Texture* texture = GetDrawnTexture();
    if (!texture) return;
    const bool isOwnPicture = sprite && texture == sprite->texture.get();
    // The sprite's rectangle applies only to its own texture; another one is shown whole, though
    // still with the sprite's pivot.
    const TextureArea area = isOwnPicture ? AreaOf(*sprite) : texture->GetArea();
    const Vector2 whole = GetSize();
    const Vector2 pivot = sprite ? sprite->pivot : Vector2(0.5f, 0.5f);
    corners.resize(4);
    WriteQuad(corners.data(), {-pivot.x * whole.x, -pivot.y * whole.y, whole.x, whole.y}, area, GetLook());
}
