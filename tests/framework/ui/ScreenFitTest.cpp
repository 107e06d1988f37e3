/*
 * Lays out parts and cameras on a screen of 960 by 540 and checks that they fit it, then shakes
 * objects and checks where they come to rest.
 */
#include "framework/ui/camera/ScreenFit.h"

#include "engine/render/Screen.h"
#include "framework/ui/camera/CameraShoke.h"
#include "framework/ui/camera/CameraTool.h"
#include "framework/util/time/Timer.h"
#include "tests/framework/ui/UIFixture.h"

class ScreenFitTest : public UIFixture {
protected:
    void SetUp() override {
        Screen::Open("test", 960, 540);
        UIFixture::SetUp();
    }
};

TEST_F(ScreenFitTest, FollowsTheScreen) {
    const Ref<GameObject> parent = AddPart("Parent", nullptr);
    const Ref<GameObject> part = AddPart("Part", parent);
    part->GetRect()->Stretch();
    // The area leaves 40 free on the left and 1920 - 40 - 1840 = 40 on the right, hence the
    // offsets 40 and -40 below.
    FringeFade::safeArea = Rect{40, 0, 1840, 1080};
    part->AddComponent<FringeFade>();
    // The parent is turned by 50 below, yet the part must keep its 30 in the world.
    part->AddComponent<AnchorRotation>()->worldEugle = {0, 0, 30};
    parent->SetEulerAngles({0, 0, 50});
    const Ref<GameObject> scene = GameObject::Create("Scene");
    scene->AddComponent<SceneFit>();
    const Ref<Camera> camera = scene->AddComponent<Camera>();
    scene->AddComponent<MainCameraFit>();
    Frames(1);
    FringeFade::safeArea.reset();
    EXPECT_EQ(part->GetRect()->GetOffsetMin(), Vector2(40, 0));
    EXPECT_EQ(part->GetRect()->GetOffsetMax(), Vector2(-40, 0));
    EXPECT_NEAR(part->GetEulerAngles().z, 30, 0.01);
    EXPECT_EQ(scene->GetLocalScale(), Vector3(1));
    EXPECT_NEAR(camera->GetOrthographicSize(), 5, 0.01);
}

TEST_F(ScreenFitTest, ShakenObjectsComeBackToTheirPlace) {
    const Ref<GameObject> object = GameObject::Create("Shaken");
    // The shake runs on Timer, which is updated here by hand after each frame.
    const auto frame = [] {
        Frames(1);
        Timer::Update();
    };
    object->SetPosition({3, 4, 5});
    CameraTool::shake(object, 0.2f, 0.5f);
    frame();
    EXPECT_NE(object->GetPosition(), Vector3(3, 4, 5));
    // It starts while the object is out of place, so the place to return to must be the one from
    // before the first shake, not the present one.
    CameraTool::shake(object, 0.2f, 0.5f);  // the first one ends
    for (int i = 0; i < 30; i++)
        frame();
    EXPECT_EQ(object->GetPosition(), Vector3(3, 4, 5));

    const Ref<CameraShoke> shoke = object->AddComponent<CameraShoke>();
    shoke->Init(object);
    shoke->Shoke(0.5f, 1, 1, {9, 0, 0}, {1, 0, 0});
    shoke->UpdateShoke();
    EXPECT_NE(object->GetLocalPosition().x, 0);
    for (int i = 0; i < 3; i++) {
        frame();
        shoke->UpdateShoke();
    }
    EXPECT_EQ(object->GetLocalPosition(), Vector3(0));
}
