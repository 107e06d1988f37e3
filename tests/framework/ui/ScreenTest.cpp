/*
 * Opens a screen, puts windows on it, and checks what is seen and what takes a tap at the same
 * point. The window template offers a plate that can be tapped and a picture that can show a
 * model. Points are given in a design of 1920 by 1080, while the screen has half that size.
 */
#include "engine/render/CameraPass.h"
#include "engine/render/Screen.h"

#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;

static std::vector<std::string> s_taps;

class TapWindow : public UIWindowBase {
public:
    void OnOpen() override { AddOnClickListener("Plate", {this, &TapWindow::OnTap}); }
    void OnTap(const Ptr<InputUIOnClickEvent>& e) { s_taps.push_back(e->m_name); }
};
BOOST_DESCRIBE_STRUCT(TapWindow, (UIWindowBase), ())

class ScreenTest : public UIFixture {
protected:
    void SetUp() override {
        Screen::Open("test", 960, 540);
        CameraPass::Install();
        UIFixture::SetUp();
        AddTemplate<TapWindow>(2, [](const Ref<GameObject>& window) {
            const Ref<GameObject> plate = AddPart("Plate", window);
            plate->AddComponent<Image>();
            plate->AddComponent<Button>();
            plate->GetRect()->SetAnchoredPosition({300, 200});
            const Ref<GameObject> picture = AddPart("Picture", window);
            picture->AddComponent<RawImage>();
            picture->GetRect()->SetAnchoredPosition({-300, 0});
            picture->GetRect()->SetSizeDelta({600, 600});
        });
    }
    static void Tap(Vector2 point) {
        PointerInput::Tap(point);
        Frames(1);
    }
    // The colour that is seen at a point of the design.
    static Color Look(Vector2 point) {
        Color color;
        // The picture is handed over during the frame stepped below, so the colour is set only by
        // then and the step must come before the return.
        Screen::Capture([&](const Bitmap& picture) {
            // Half the design size, with y turned round because rows count from the top: (1260,
            // 740) is read at (630, 170).
            const uint8_t* pixel = picture.At(int(point.x / 2), int((1080 - point.y) / 2));
            color = {pixel[0] / 255.f, pixel[1] / 255.f, pixel[2] / 255.f, 1};
        });
        FrameLoop::Step(0.25f);
        return color;
    }
};

TEST_F(ScreenTest, TheWindowOnTopIsSeenAndTakesTheTap) {
    const Vector2 point{960 + 300, 540 + 200};
    const Ref<UIWindowBase> lower = UIManager::OpenUIWindow("TapWindow");
    const Ref<UIWindowBase> upper = UIManager::OpenUIWindow("TapWindow");
    // Both get the same type, so that the window opened later is the one on top.
    lower->m_UIType = upper->m_UIType = UIType::Normal;
    UIManager::ResetUICamera(lower);
    UIManager::ResetUICamera(upper);
    lower->SetImageColor("Plate", {1, 0, 0, 1});
    upper->SetImageColor("Plate", {0, 0, 1, 1});
    EXPECT_EQ(Look(point), (Color{0, 0, 1, 1}));
    Tap(point);
    Tap({960, 540});  // beside it

    // The other camera draws above everything of this one.
    UIManager::ChangeUICamera(lower, "TopCamera");
    EXPECT_EQ(Look(point), (Color{1, 0, 0, 1}));
    Tap(point);
    UIManager::SetEventSystemEnable(false);
    Tap(point);
    UIManager::SetEventSystemEnable(true);
    // The tap beside the plate and the one with the event system off have left no entry.
    EXPECT_THAT(s_taps, ElementsAre("TapWindow@1", "TapWindow@0"));

    const Vector3 world = upper->GetGameObject("Plate")->GetPosition();
    EXPECT_EQ(UIBase::WorldPosToUIPos(world), Vector3(300, 200, 0));
}

TEST_F(ScreenTest, ModelsAreSeenInsideWindows) {
    const Ref<UIWindowBase> window = UIManager::OpenUIWindow("TapWindow");
    const auto first = window->SetRawImageByModelShowCamera("Picture", "LookStage", {.orthographicSize = 5});
    const auto second = window->CreateModelShow("LookStage");
    // The second stage stands 20 above the first and moves down into its place when that one is
    // removed.
    EXPECT_EQ(second->top->GetPosition(), Vector3(5000, 5020, 5000));
    EXPECT_NE(Look({960 - 300, 540}), (Color{0, 0, 0, 1}));
    window->RemoveModelShowCamera(first);
    EXPECT_FALSE(first->model);
    EXPECT_EQ(second->top->GetPosition(), Vector3(5000, 5000, 5000));
    UIManager::DestroyUI(window);
    // Destroying the window must also remove the model that it still holds.
    EXPECT_TRUE(UIModelShowTool::GetModelShowList().empty());
}
