/*
 * Makes a sprite that covers a whole texture and takes its name; the texture must not be null.
 */
#include "engine/assets/Sprite.h"

Ptr<Sprite> Sprite::Create(const Ptr<Texture>& texture, Vector2 pivot) {
    Ptr<Sprite> sprite = MakePtr<Sprite>();
    sprite->SetName(texture->GetName());
    sprite->texture = texture;
    sprite->rect = {0, 0, float(texture->GetWidth()), float(texture->GetHeight())};
    sprite->pivot = pivot;
    return sprite;
}
