/*
 * Checks that masks cut what lies below them in the hierarchy and nothing else, both by the shape
 * of a picture and by a rectangle. Each test draws a coloured child larger than its mask and reads
 * points inside and outside, then switches the mask off, lifts the child out or empties the
 * rectangle to see the effect change.
 */
#include "engine/ui/graphics/Mask.h"

#include "engine/ui/graphics/RectMask.h"
#include "tests/engine/render/DrawFixture.h"

namespace {

// Is drawn where the mask above it is not, the reverse of a plain image.
class Hole : public Image {
    BOOST_DESCRIBE_CLASS(Hole, (Image), (), (), ())
    bool IsDrawnOutsideMask() const override { return true; }
};

}  // namespace

using MaskTest = DrawFixture;

TEST_F(MaskTest, ShapeOfThePictureCutsWhatIsBelow) {
    Bitmap left(8, 8);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 4; ++x)
            for (int i = 0; i < 4; ++i)
                left.At(x, y)[i] = 255;
    // The colour's alpha of 0.1 must not weaken the mask: the picture's own alpha decides, and its
    // left half is opaque.
    const Ref<Image> shape = AddImage(root, {-100, -100, 200, 200}, {1, 1, 1, 0.1f});
    shape->SetSprite(Sprite::Create(Texture::Create(left)));
    const Ref<Mask> mask = shape->GetGameObject()->AddComponent<Mask>();
    mask->SetShowMaskGraphic(false);
    const Ref<Image> inner = AddImage(shape->GetGameObject(), {-100, -100, 200, 200}, red);
    // A sibling of the mask, not a child, so it shows at 30, in the half that is cut away.
    const Ref<Image> after = AddImage(root, {20, -100, 20, 200}, blue);
    Bitmap picture = Draw();
    EXPECT_EQ(At(picture, -50, 0), 'r');
    EXPECT_EQ(At(picture, 60, 0), '.');
    EXPECT_EQ(At(picture, 30, 0), 'b');

    // A mask inside a mask shows where both do.
    const Ref<Image> second = AddImage(shape->GetGameObject(), {-100, 0, 200, 100}, green);
    second->GetGameObject()->AddComponent<Mask>();
    AddImage(second->GetGameObject(), {-100, -100, 200, 200}, blue);
    picture = Draw();
    EXPECT_EQ(At(picture, -50, 50), 'b');
    EXPECT_EQ(At(picture, -50, -50), 'r');
    EXPECT_EQ(At(picture, 60, 50), '.');

    mask->SetEnabled(false);
    EXPECT_EQ(At(Draw(), 60, -50), 'r');
}

TEST_F(MaskTest, InverseShowsAround) {
    const Ref<Image> shape = AddImage(root, {-50, -50, 100, 100}, {1, 1, 1, 1});
    const Ref<Mask> mask = shape->GetGameObject()->AddComponent<Mask>();
    mask->SetShowMaskGraphic(false);
    const Ref<GameObject> cover =
        AddImage(shape->GetGameObject(), {-200, -200, 400, 400}, red)->GetGameObject();
    // Done before the Hole is added, which is an Image too, so that the lookup can only find the
    // plain one.
    cover->GetComponent<Image>()->SetEnabled(false);
    cover->AddComponent<Hole>()->SetColor(blue);
    Bitmap picture = Draw();
    EXPECT_EQ(At(picture, 0, 0), '.');
    EXPECT_EQ(At(picture, 100, 0), 'b');
    mask->SetEnabled(false);
    EXPECT_EQ(At(Draw(), 100, 0), 'b');
}

TEST_F(MaskTest, RectangleCutsAtAnyAngleWithoutADrawCall) {
    const Ref<Image> frame = AddImage(root, {-50, -50, 100, 100}, {0, 0, 0, 0});
    frame->GetGameObject()->SetLocalEulerAngles({0, 0, 45});
    frame->GetGameObject()->AddComponent<RectMask>();
    const Ref<Image> wide = AddImage(frame->GetGameObject(), {-200, -200, 400, 400}, red);
    AddImage(root, {300, 0, 10, 10}, green);
    Bitmap picture = Draw();
    // Turned by 45 degrees the square reaches 70.7 along the axes, so (60, 0) is inside and (45,
    // 45) outside. Without the turn it would be the other way round.
    EXPECT_EQ(At(picture, 60, 0), 'r');
    EXPECT_EQ(At(picture, 45, 45), '.');
    EXPECT_EQ(CameraPass::GetDrawCallCount(), 1);

    // What is lifted above its surroundings is not cut off by them.
    wide->GetGameObject()->AddComponent<Canvas>()->SetOverrideSorting(true);
    EXPECT_EQ(At(Draw(), 45, 45), 'r');

    wide->GetGameObject()->GetComponent<Canvas>()->Destroy();
    // A rectangle without width shows nothing, rather than counting as no limit.
    frame->GetRectTransform()->SetSizeDelta({0, 100});
    EXPECT_EQ(At(Draw(), 0, 0), '.');
}
