/*
 * Turns a sprite's rectangle into fractions of its texture's area: in a texture 200 wide, x = 50
 * and width = 100 become 0.25 and 0.5.
 */
#include "engine/render/SpriteArea.h"

TextureArea AreaOf(const Sprite& sprite) {
    Texture& texture = *sprite.texture;
    const TextureArea& whole = texture.GetArea();
    const float width = float(texture.GetWidth()), height = float(texture.GetHeight());
    if (sprite.rect.width == width && sprite.rect.height == height) return whole;
    return whole.Part({sprite.rect.x / width, sprite.rect.y / height, sprite.rect.width / width,
                       sprite.rect.height / height});
}
