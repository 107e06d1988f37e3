#pragma once

#include "engine/assets/Sprite.h"
#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/layout/LayoutSource.h"

enum class ImageType { Simple, Sliced, Filled };
enum class FillMethod { Horizontal, Vertical, Radial };
BOOST_DESCRIBE_ENUM(ImageType, Simple, Sliced, Filled)
BOOST_DESCRIBE_ENUM(FillMethod, Horizontal, Vertical, Radial)

// A sprite in a UI rectangle: stretched, or with edges that keep their size, or filled to a part. Without a
// sprite it is a plain area of its colour.
class Image : public Graphic, public ILayoutSource {
public:
    const Ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(const Ptr<Sprite>& newSprite);
    // Shown in place of the sprite until it is null again.
    const Ptr<Sprite>& GetOverrideSprite() const { return overrideSprite; }
    void SetOverrideSprite(const Ptr<Sprite>& newSprite);

    ImageType GetType() const { return type; }
    void SetType(ImageType newType);
    FillMethod GetFillMethod() const { return fillMethod; }
    void SetFillMethod(FillMethod method);
    // From 0 to 1, from the left, the bottom, or the top clockwise; the other way round when reversed.
    float GetFillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    bool GetFillReversed() const { return fillReversed; }
    void SetFillReversed(bool isReversed);
    // Keeps the sprite's proportions inside the rectangle.
    bool GetPreserveAspect() const { return preserveAspect; }
    void SetPreserveAspect(bool keeps);

    // Gives the rectangle the size of the sprite.
    void SetNativeSize();
    LayoutSize GetLayoutSize(int axis) override;

protected:
    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    Texture* GetDrawnTexture() override;

private:
    BOOST_DESCRIBE_CLASS(Image, (Graphic), (), (),
                         (sprite, type, fillMethod, fillAmount, fillReversed, preserveAspect))

    const Ptr<Sprite>& GetShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

    Ptr<Sprite> sprite;
    Ptr<Sprite> overrideSprite;
    ImageType type = ImageType::Simple;
    FillMethod fillMethod = FillMethod::Horizontal;
    float fillAmount = 1;
    bool fillReversed = false;
    bool preserveAspect = false;
};
