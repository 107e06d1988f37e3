#pragma once

#include "engine/assets/Asset.h"
#include "engine/render/Texture.h"

// A picture as the game shows it: a part of a texture, with the point it turns about and the edges that keep
// their size when a UI image stretches it.
class Sprite : public Asset {
public:
    Ptr<Texture> texture;
    Rect rect;                   // in pixels of the texture, from its lower left corner
    Vector2 pivot{0.5f, 0.5f};   // 0 to 1, from the lower left corner
    Vector4 border{0, 0, 0, 0};  // left, bottom, right, top, in pixels
    float pixelsPerUnit = 108;   // a sprite drawn at the size of the design shows its pixels one to one

    // From a whole texture.
    static Ptr<Sprite> Create(const Ptr<Texture>& texture, Vector2 pivot = {0.5f, 0.5f});

    bool HasBorder() const { return border != Vector4(0, 0, 0, 0); }
    size_t GetMemorySize() const override { return sizeof(*this); }

private:
    BOOST_DESCRIBE_CLASS(Sprite, (Asset), (texture, rect, pivot, border, pixelsPerUnit), (), ())
};
