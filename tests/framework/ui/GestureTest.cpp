/*
 * Feeds pointer events straight into the input components and checks which gestures they report.
 * The tests cover long presses, a scroll view that moves when its event is heard, and a window
 * that takes presses and drags on its own surface.
 */
#include "framework/ui/input/DragUIInput.h"
#include "framework/ui/input/MouseDownUp.h"
#include "framework/ui/input/ScrollRectInput.h"
#include "tests/framework/ui/UIFixture.h"

using testing::ElementsAre;

class GestureTest : public UIFixture {};

TEST_F(GestureTest, LongPressesAreNoClicks) {
    const Ref<GameObject> object = GameObject::Create("Pressed");
    const Ref<LongPressAcceptor> acceptor = object->AddComponent<LongPressAcceptor>();
    std::vector<std::string> heard;
    acceptor->OnLongPress += [&](InputUIEventType type) { heard.push_back(EnumName(type)); };
    const auto press = [&](int frames) {
        heard.clear();
        acceptor->OnPointerDown({});
        Frames(frames);
        acceptor->OnPointerUp({});
        return heard;
    };
    EXPECT_THAT(press(0), ElementsAre("PressDown", "PressUp", "Click"));
    EXPECT_THAT(press(4), ElementsAre("PressDown", "PressUp", "Click"));  // exactly the time is not enough
    // A long press takes the place of the click, while the release is still reported.
    EXPECT_THAT(press(9), ElementsAre("PressDown", "LongPress", "PressUp"));
    // Switching off and on must leave nothing behind from the long press: the next short one is a
    // click again.
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_THAT(press(1), ElementsAre("PressDown", "PressUp", "Click"));
}

TEST_F(GestureTest, ScrollViewsMoveByTheirEventsOnly) {
    // Opens the setter of the base class to the test.
    class Scroll : public ScrollRectInput {
    public:
        using ScrollRectInput::SetContentAnchoredPosition;
    };
    const Ref<Scroll> scroll = AddPart("Scroll", nullptr)->AddComponent<Scroll>();
    const Ref<GameObject> content = AddPart("Content", scroll->GetGameObject());
    scroll->SetContent(content->GetRect());
    const auto moveTo = [&](float x) {
        scroll->SetContentAnchoredPosition({x, 0});
        return content->GetRect()->GetAnchoredPosition().x;
    };
    // Before Init the content stays at 0, since the move travels as an event that is not listened
    // to yet. The same holds after Dispose, which may be called twice.
    EXPECT_EQ(moveTo(5), 0);
    scroll->Init("Window@0", 0);
    EXPECT_EQ(moveTo(5), 5);
    IInputProxyBase::SetIsActive(false);
    EXPECT_EQ(moveTo(9), 5);
    // The switch is static and would otherwise stay off for later tests.
    IInputProxyBase::SetIsActive(true);
    scroll->Dispose();
    scroll->Dispose();
    EXPECT_EQ(moveTo(9), 5);
}

class DragWindow : public DragUIInput {
public:
    std::vector<std::string> heard;
    void OnOpen() override { InitEvent(GetUIEventKey()); }
    void OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>& e) override { heard.push_back(e->EventKey()); }
    void OnDragEvent(const Ptr<InputUIOnDragEvent>& e) override { heard.push_back(Concat(e->m_delta.x)); }
};
BOOST_DESCRIBE_STRUCT(DragWindow, (DragUIInput), ())

TEST_F(GestureTest, WindowsTakeGesturesOnTheirSurface) {
    AddTemplate<DragWindow>(1);
    const Ref<DragWindow> window = UIManager::OpenUIWindow<DragWindow>();
    window->OnPointerDown({});
    window->OnDrag({.delta = {3, 0}});
    EXPECT_THAT(window->heard, ElementsAre("DragWindow.DragWindow..PressDown", "3"));
    UIManager::DestroyUI(window);
    window->OnPointerDown({});
    // The press after DestroyUI adds nothing to the two entries from before.
    EXPECT_EQ(window->heard.size(), 2u);
}
