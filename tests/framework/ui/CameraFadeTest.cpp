/*
 * Fades the screen and shakes cameras, then reads back the cover's alpha, the camera's view matrix
 * and the order of the callbacks. Note hands out callbacks that add a name to one shared list, so
 * a step out of turn shows there. A frame lasts a quarter of a second.
 */
#include "framework/ui/camera/CameraFade.h"

#include "framework/ui/camera/CameraShaker.h"
#include "framework/ui/camera/CameraShakerManager.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;

class CameraFadeTest : public UIFixture {
protected:
    CallBack<> Note(const char* name) {
        return [this, name] { steps.push_back(name); };
    }
    static float GetAlpha() { return CameraFade::GetInstance().GetAlpha(); }
    std::vector<std::string> steps;
};

TEST_F(CameraFadeTest, CoversAndUncoversInRealTime) {
    GameTime::SetTimeScale(0);
    CameraFade::FadeInToOut(0.5f, 0.25f, 0.5f, Note("in"), Note("out"));
    Frames(1);
    EXPECT_EQ(GetAlpha(), 0.5f);
    Frames(2);
    EXPECT_THAT(steps, ElementsAre("in"));
    EXPECT_EQ(GetAlpha(), 1);
    Frames(4);
    EXPECT_THAT(steps, ElementsAre("in", "out"));
    EXPECT_EQ(GetAlpha(), 0);
    // The cover is gone and both callbacks have run, yet the fade still counts as running until
    // the next frame.
    EXPECT_TRUE(CameraFade::IsFading());
    Frames(1);
    EXPECT_FALSE(CameraFade::IsFading());
}

TEST_F(CameraFadeTest, ANewFadeEndsTheOldOneAndGoesOnFromThere) {
    CameraFade::FadeInToOut(1, 0, 1, Note("first in"), [&] {
        steps.push_back("first out");
        CameraFade::FadeIn(1, Note("nested"));
    });
    Frames(2);
    // The old fade is brought to its end first, with both callbacks, and the fade that its last
    // one starts is ended too. The cover itself stays at 0.5 and goes on from there, by 0.25 in
    // the next frame.
    CameraFade::FadeInToOut(1, 0, 1, Note("second in"), Note("second out"), 9);
    EXPECT_THAT(steps, ElementsAre("first in", "first out", "nested"));
    EXPECT_EQ(GetAlpha(), 0.5f);
    Frames(1);
    EXPECT_EQ(GetAlpha(), 0.75f);
    Frames(2);
    EXPECT_EQ(steps.back(), "second in");
    CameraFade::FadeOut(0.5f, nullptr, true);
    EXPECT_EQ(GetAlpha(), 1);
}

TEST_F(CameraFadeTest, ShakersAreFoundByTheirTag) {
    const Ref<CameraShaker> shaker = CameraShakerManager::GetCameraShaker("UICamera");
    ASSERT_TRUE(shaker);
    const Ref<Camera> camera = shaker->GetGameObject()->GetComponent<Camera>();
    const Matrix still = camera->GetViewMatrix();
    shaker->ShakeOnce(1, 60, 0.5f, 0.5f, {100, 100, 100});
    Frames(1);
    EXPECT_NE(camera->GetViewMatrix(), still);
    Frames(4);
    EXPECT_FALSE(shaker->IsShaking());
    EXPECT_EQ(camera->GetViewMatrix(), still);
    EXPECT_FALSE(CameraShakerManager::GetCameraShaker("NoCamera"));
    EXPECT_THAT(errors, ElementsAre("未找到GetCameraShake tag：NoCamera"));
    CameraShakerManager::RemoveCameraShaker("UICamera");
    EXPECT_FALSE(CameraShakerManager::GetCameraShaker("UICamera")) << "although its shaker lives";
}

TEST_F(CameraFadeTest, ACameraThatFollowsAnotherInTheSameFrameKeepsTheTag) {
    const auto make = [] {
        const Ref<GameObject> object = GameObject::Create("Camera");
        // Set inactive first so that the tag is in place when the shaker becomes active.
        object->SetActive(false);
        object->AddComponent<CameraShaker>()->tag = "CardCamera";
        object->SetActive(true);
        return object;
    };
    // The end of the old camera must not take away the entry that the new one makes under the same
    // tag.
    make()->Destroy();
    const Ref<GameObject> next = make();
    Frames(1);
    const Ref<CameraShaker> found = CameraShakerManager::GetCameraShaker("CardCamera");
    ASSERT_TRUE(found);
    EXPECT_EQ(found->GetGameObject(), next.Get());
}
