/*
 * Checks how a rectangle's size and place follow from its anchors, pivot, size delta and anchored
 * position. The tests set some of these numbers and read the result in the same call, without a
 * frame in between, since changes must reach the rectangle and those below it at once. Others go
 * the opposite way: they set a local or world position, or change the parent, and look at which
 * numbers are recalculated and which stay.
 */
#include "tests/engine/ui/UiFixture.h"

using RectTransformTest = UiFixture;

// Every rectangle stands in a parent of 400 x 200 whose pivot is its lower left corner.
TEST_F(RectTransformTest, FollowsItsAnchorsAtOnce) {
    struct Case {
        const char* name;
        Vector2 anchorMin, anchorMax, pivot, sizeDelta, anchored;
        Vector2 size, local;
    };
    // The size is the anchors' span times the parent's size plus the size delta, and the anchored
    // position counts from the point of that span which the pivot picks. The inset gives 400 - 40
    // = 360 and stands at 400 * .5 = 200. Half the width gives 200 - 560 = -360: a negative size
    // is kept and not cut off at zero.
    const Case cases[] = {
        {"centre", {.5f, .5f}, {.5f, .5f}, {.5f, .5f}, {100, 50}, {10, 20}, {100, 50}, {210, 120}},
        {"upper right corner", {1, 1}, {1, 1}, {1, 1}, {100, 50}, {-10, -10}, {100, 50}, {390, 190}},
        {"stretched with an inset", {0, 0}, {1, 1}, {.5f, .5f}, {-40, -20}, {0, 0}, {360, 180}, {200, 100}},
        {"stretched, pivot at the left", {0, 0}, {1, 1}, {0, .5f}, {0, 0}, {0, 0}, {400, 200}, {0, 100}},
        {"a bar along the top", {0, 1}, {1, 1}, {.5f, 1}, {0, 30}, {0, 0}, {400, 30}, {200, 200}},
        {"half the width", {0, 0}, {.5f, 0}, {0, 0}, {-560, 10}, {0, 0}, {-360, 10}, {0, 0}},
    };
    RectTransform& parent = Add("Parent", screen, {400, 200});
    parent.SetPivot({0, 0});
    for (const Case& c : cases) {
        RectTransform& rect = Add(c.name, &parent);
        rect.SetAnchors(c.anchorMin, c.anchorMax);
        rect.SetPivot(c.pivot);
        rect.SetSizeDelta(c.sizeDelta);
        rect.SetAnchoredPosition(c.anchored);
        EXPECT_EQ(rect.GetSize(), c.size) << c.name;
        EXPECT_EQ(LocalOf(rect), c.local) << c.name;
    }
}

TEST_F(RectTransformTest, LocalAndAnchoredPositionAreTwoWaysToSayOnePlace) {
    RectTransform& rect = Add("Corner", screen);
    rect.SetAnchors({0, 0}, {0, 0});
    EXPECT_EQ(LocalOf(rect), Vector2(-960, -540));

    rect.GetGameObject()->SetLocalPosition({0, 0, 7});
    EXPECT_EQ(rect.GetAnchoredPosition3D(), Vector3(960, 540, 7));
    rect.SetAnchoredPosition3D({0.1f, 0.2f, -3});
    // The comparison is exact. Adding -960 to 0.1 and taking it off again would lose digits in a
    // float, so the number set must be given back as it was.
    EXPECT_EQ(rect.GetAnchoredPosition3D(), Vector3(0.1f, 0.2f, -3)) << "without a rounding error";

    rect.GetGameObject()->SetPosition({5, 5, 0});
    EXPECT_EQ(rect.GetAnchoredPosition(), Vector2(965, 545));
}

TEST_F(RectTransformTest, OffsetsMoveOneCornerOnly) {
    RectTransform& rect = Add("Box", screen, {100, 100});
    // With a pivot off the centre, moving one corner changes both size and position, and a mistake
    // in either would shift the other corner.
    rect.SetPivot({0.25f, 0.75f});
    rect.SetOffsetMin({-10, -20});
    rect.SetOffsetMax({30, 40});
    EXPECT_EQ(rect.GetOffsetMin(), Vector2(-10, -20));
    EXPECT_EQ(rect.GetOffsetMax(), Vector2(30, 40));
    EXPECT_EQ(rect.GetSize(), Vector2(40, 60));
}

TEST_F(RectTransformTest, ResizingReachesEverythingBelowInTheSameCall) {
    RectTransform& window = Add("Window", screen);
    window.Stretch();
    RectTransform& panel = Add("Panel", &window);
    panel.Stretch(10);
    RectTransform& corner = Add("Corner", &panel);
    corner.SetAnchors({1, 1}, {1, 1});
    // The panel is 1900 x 1060 around its centre, so its upper right corner is at half of that.
    EXPECT_EQ(LocalOf(corner), Vector2(950, 530));

    screen->SetSizeDelta({1000, 1000});
    EXPECT_EQ(panel.GetSize(), Vector2(980, 980));
    EXPECT_EQ(LocalOf(corner), Vector2(490, 490));
    panel.SetPivot({0, 0});
    // A new pivot keeps the numbers and not the place: the panel's lower left corner moves to that
    // of the window, -500. Its right edge is then at -500 + 980 = 480, and the corner box reaches
    // 50 further left.
    EXPECT_EQ(corner.GetWorldCorners()[0], Vector3(430, 430, 0)) << "panel from -500 to 480";
}

TEST_F(RectTransformTest, ANewParentKeepsThePlaceInTheWorldOrTheNumbers) {
    RectTransform& left = Add("Left", screen, {400, 400});
    left.SetAnchoredPosition({-500, 0});
    RectTransform& rect = Add("Moved", screen);
    rect.SetAnchors({0, 0}, {0, 0});
    rect.SetAnchoredPosition({30, 40});

    rect.GetGameObject()->SetParent(left.GetGameObject());
    EXPECT_EQ(rect.GetGameObject()->GetPosition(), Vector3(-930, -500, 0));
    // The world position stays. The lower left corner of Left is at (-700, -200), and -930 + 700 =
    // -230.
    EXPECT_EQ(rect.GetAnchoredPosition(), Vector2(-230, -300));

    rect.GetGameObject()->SetParent(screen->GetGameObject(), false);
    EXPECT_EQ(rect.GetAnchoredPosition(), Vector2(-230, -300));
    // With false the numbers stay and the place changes: -960 - 230 = -1190.
    EXPECT_EQ(LocalOf(rect), Vector2(-1190, -840));
}

TEST_F(RectTransformTest, AnObjectOfTheWorldGetsARectangleWhereItStands) {
    Ref<GameObject> monster = GameObject::Create("Monster", screen->GetGameObject());
    monster->SetLocalPosition({120, 30, 4});
    RectTransform& sign = RectTransform::Of(*GameObject::Create("Sign", monster));
    sign.SetAnchors({1, 1}, {1, 1});
    // Its parent has no rectangle yet, so all anchors fall on one point.
    EXPECT_EQ(LocalOf(sign), Vector2(0, 0));
    RectTransform& rect = RectTransform::Of(*monster);
    EXPECT_EQ(monster->GetLocalPosition(), Vector3(120, 30, 4));
    EXPECT_EQ(LocalOf(sign), Vector2(50, 50)) << "its corner, where there was only a point";
    rect.SetAnchors({1, 0}, {1, 0});
    // The anchored position of (120, 30) now counts from the lower right corner of the screen,
    // (960, -540).
    EXPECT_EQ(monster->GetLocalPosition(), Vector3(1080, -510, 4));
}

TEST_F(RectTransformTest, ACopyStandsWhereItsModelStands) {
    RectTransform& window = Add("Window", screen);
    window.Stretch(100);
    RectTransform& button = Add("Button", &window);
    button.SetAnchors({1, 0}, {1, 0});
    button.GetGameObject()->SetLocalPosition({17, 18, 19});

    Ref<GameObject> copy = window.GetGameObject()->Clone(screen->GetGameObject());
    // 100 is taken off at every side: 1920 - 200 and 1080 - 200.
    EXPECT_EQ(copy->GetRect()->GetSize(), Vector2(1720, 880));
    EXPECT_EQ(copy->GetChild(0)->GetLocalPosition(), Vector3(17, 18, 19));
}
