/*
 * Puts colliders and interface areas before the cameras of InputFixture and compares the names hit
 * at a point, the front one first. The order comes from camera depth, then from canvas sorting or
 * the place in the tree for the interface, and from distance for bodies. The tests change one
 * property at a time and ask again, mostly without a frame between, so hits must follow the
 * present state of the scene.
 */
#include "engine/ui/graphics/Mask.h"
#include "engine/ui/graphics/RectMask.h"
#include "tests/engine/input/InputFixture.h"

class HitTestTest : public InputFixture {
protected:
    // Place and size are in units of the world, unlike the areas of the interface.
    static Ref<GameObject> AddBody(const std::string& name, int layer, Vector3 place,
                                   Vector3 size = {1, 1, 1}) {
        Ref<GameObject> object = GameObject::Create(name);
        object->SetLayer(layer);
        object->SetPosition(place);
        object->AddComponent<Collider>()->SetSize(size);
        return object;
    }
};

TEST_F(HitTestTest, GoesThroughAllCamerasFromTheTop) {
    AddBody("Monster", RenderLayer::Default, {0, 0, 0});
    AddBody("Card", RenderLayer::Card, {0, 0, 39}, {3.3f, 4.8f, 1});
    AddArea("Window", interface);
    AddArea("Dialog", top);
    EXPECT_EQ(HitsAt(0, 0), "Dialog Card Window Monster");
    EXPECT_EQ(HitsAt(49, -49), "Dialog Card Window Monster") << "a unit of the world is 108 of the UI";
    // The window reaches 50 from the middle and the monster half a unit, which is 54, so 53 lies
    // between the two edges.
    EXPECT_EQ(HitsAt(53, 53), "Card Monster");
    EXPECT_EQ(HitsAt(300, 0), "");
}

TEST_F(HitTestTest, FollowsTheDrawingLayersNotTheTree) {
    RectTransform& low = AddArea("Low", interface);
    AddArea("High", interface);
    // Of two siblings, the one added later lies on top.
    EXPECT_EQ(HitsAt(0, 0), "High Low");

    Ref<Canvas> raised = low.GetGameObject()->AddComponent<Canvas>();
    EXPECT_EQ(HitsAt(0, 0), "High") << "a layer without a receiver takes no pointer";
    Ref<PointerReceiver> receiver = low.GetGameObject()->AddComponent<PointerReceiver>();
    EXPECT_EQ(HitsAt(0, 0), "High Low") << "and takes part in the order around it";
    raised->SetOverrideSorting(true);
    // Low was under High by its place in the tree; its own order now lifts it above.
    raised->SetSortingOrder(1);
    EXPECT_EQ(HitsAt(0, 0), "Low High");
    AddArea("Cover", interface).GetGameObject()->AddComponent<PointerReceiver>();
    Ref<GameObject> cover = interface->GetGameObject()->FindChild("Cover");
    Ref<Canvas> covering = cover->AddComponent<Canvas>();
    covering->SetOverrideSorting(true);
    // The sorting layer is compared before the order: Cover sets no order and still lies above Low
    // with its 1.
    covering->SetSortingLayerName("Guide");
    EXPECT_EQ(HitsAt(0, 0), "Cover Low High");
    cover->Destroy();

    // The canvas remains without a working receiver, so Low drops out again.
    receiver->SetEnabled(false);
    EXPECT_EQ(HitsAt(0, 0), "High");
    // Without its own canvas, Low belongs to the interface's canvas again and is served by that
    // receiver, although its own is still switched off.
    raised->Destroy();
    EXPECT_EQ(HitsAt(0, 0), "High Low");
}

TEST_F(HitTestTest, FindsOnlyWhatIsShown) {
    RectTransform& view = AddArea("View", interface, {100, 100});
    // Entry reaches 150 to each side and its parent 50, so 120 meets just the part that sticks
    // out. With a mask on the parent, that part has to go.
    RectTransform& entry = AddArea("Entry", &view, {300, 20});
    EXPECT_EQ(HitsAt(120, 0), "Entry");
    Ref<RectMask> clip = view.GetGameObject()->AddComponent<RectMask>();
    EXPECT_EQ(HitsAt(120, 0), "");
    EXPECT_EQ(HitsAt(20, 0), "Entry View");
    clip->Destroy();
    view.GetGameObject()->AddComponent<Mask>();
    EXPECT_EQ(HitsAt(120, 0), "");

    entry.GetGameObject()->SetLocalScale({-1, 1, 1});
    EXPECT_EQ(HitsAt(20, 0), "Entry View") << "mirrored";
    // A scale of zero can't be inverted to bring the point into the rectangle, so such an area has
    // to count as missed.
    entry.GetGameObject()->SetLocalScale({0, 0, 0});
    EXPECT_EQ(HitsAt(0, 0), "View") << "shrunk to nothing";
    entry.GetGameObject()->SetLocalScale({1, 1, 1});
    entry.GetGameObject()->GetComponent<Graphic>()->SetRaycastTarget(false);
    EXPECT_EQ(HitsAt(0, 0), "View");

    view.GetGameObject()->AddComponent<RectMask>();
    EXPECT_EQ(HitsAt(0, 0), "View");
    // Destroys the rectangle and not the object, whose masks are asked once more after a frame.
    view.Destroy();
    Frame();
    EXPECT_EQ(HitsAt(0, 0), "") << "a mask may lose its rectangle";
}

// Cards stand in a fan, tilted and overlapping; the nearest one is on top.
TEST_F(HitTestTest, MeetsTiltedCardsByTheirDistance) {
    // Half a width is 1.65, so Left spans -2.65 to 0.65 and Right -0.65 to 2.65; both cover the
    // middle. The smaller z is nearer to the camera.
    Ref<GameObject> left = AddBody("Left", RenderLayer::Card, {-1, 0, 39}, {3.3f, 4.8f, 1});
    Ref<GameObject> right = AddBody("Right", RenderLayer::Card, {1, 0, 38}, {3.3f, 4.8f, 1});
    left->AddComponent<SortGroup>();
    right->AddComponent<SortGroup>();
    EXPECT_EQ(HitsAt(0, 0), "Right Left");
    left->SetPosition({-1, 0, 32});
    EXPECT_EQ(HitsAt(0, 0), "Left Right");

    right->Destroy();
    // 0.6 lies just inside Left's edge at 0.65. WorldToScreenPoint already gives a point of the
    // screen, so FindHits is called without the shift that HitsAt adds.
    Vector2 edge(left->GetComponent<Collider>() ? cards->WorldToScreenPoint({0.6f, 0, 32}) : Vector3());
    EXPECT_EQ(PointerInput::FindHits(edge).size(), 1u);
    // Turned by 60 degrees, the half width of 1.65 covers about 0.83, and half a unit of depth
    // adds 0.43 at most. The edge moves to about 0.26, short of 0.6.
    left->SetLocalEulerAngles({0, 60, 0});
    EXPECT_EQ(PointerInput::FindHits(edge).size(), 0u) << "turned away";
    EXPECT_EQ(HitsAt(-100, 0), "Left");
}

TEST_F(HitTestTest, CollidersHaveShapes) {
    struct Case {
        ColliderShape shape;
        float x;
        bool isHit;
    };
    Ref<Collider> body =
        AddBody("Body", RenderLayer::Default, {0, 0, 3}, {2, 2, 2})->GetComponent<Collider>();
    // With a size of 2 and this offset, the body spans 0 to 2 in x.
    body->SetOffset({1, 0, 0});
    for (const Case& c :
         {Case{ColliderShape::Quad, 1.9f, true}, Case{ColliderShape::Quad, -0.1f, false},
          Case{ColliderShape::Box, 1.9f, true}, Case{ColliderShape::Box, 2.1f, false},
          Case{ColliderShape::Sphere, 1.6f, true}, Case{ColliderShape::Sphere, 1.8f, false}}) {
        body->SetShape(c.shape);
        // Asked 0.7 above the centre, where the sphere of radius 1 is narrower: the root of 1 -
        // 0.49 is 0.71, so it ends at 1.71, between 1.6 and 1.8. Quad and box keep their full
        // width there.
        EXPECT_EQ(HitsAt(c.x * 108, 0.7f * 108) == "Body", c.isHit) << int(c.shape) << " " << c.x;
    }
    body->SetEnabled(false);
    EXPECT_EQ(HitsAt(108, 0), "");
}
