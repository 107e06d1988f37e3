/*
 * Sends presses, moves and releases to areas that write down each event they hear, then compares
 * the whole sequence as one string. This fixes the order of events as well as who gets them: which
 * object keeps a press, when a drag takes it over and when a release counts as a click. Other
 * tests count button clicks and drags, or ask PointerInput and Keyboard for their state after a
 * frame. The notes are shared by the listening objects, and reading them empties them, so each
 * check covers the time since the last one.
 */
#include "engine/input/EventTrigger.h"
#include "engine/ui/controls/Button.h"
#include "tests/engine/input/InputFixture.h"

namespace {

// Writes down what it hears, by the first letter of its object.
template <class... Handlers>
class Listener : public Component, public Handlers... {
public:
    void Note(const char* what) {
        notes += (notes.empty() ? "" : " ") + GetGameObject()->GetName() + "." + what;
    }
    // Returns the notes and clears them in one step.
    static std::string Taken() { return std::exchange(notes, ""); }
    // Static per list of handlers, so the objects of one listener class write into one string and
    // their order among each other is kept.
    static inline std::string notes;
};

class Pressed : public Listener<IPointerDownHandler, IPointerUpHandler, IPointerClickHandler,
                                IPointerEnterHandler, IPointerExitHandler> {
public:
    void OnPointerDown(const PointerEventData&) override { Note("down"); }
    void OnPointerUp(const PointerEventData&) override { Note("up"); }
    void OnPointerClick(const PointerEventData&) override { Note("click"); }
    void OnPointerEnter(const PointerEventData& data) override {
        Note("enter");
        // Hands the running press over to this object from within its own enter event.
        if (takesPress) PointerInput::TakePress(data, *GetGameObject());
    }
    void OnPointerExit(const PointerEventData&) override { Note("exit"); }
    bool takesPress = false;
};

class Dragged : public Component, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
public:
    void OnBeginDrag(const PointerEventData&) override { ++begun; }
    // Adds up the deltas, so way is the path covered since the drag began.
    void OnDrag(const PointerEventData& data) override { way += data.delta; }
    void OnEndDrag(const PointerEventData&) override { ++ended; }
    int begun = 0, ended = 0;
    Vector2 way{0, 0};
};

}  // namespace

class PointerInputTest : public InputFixture {
protected:
    // The notes outlive a test, so leftovers are thrown away first.
    PointerInputTest() { Pressed::Taken(); }
    // Areas are 100 wide: A at 0 ends at 50 and B at 200 begins at 150, with a gap between them.
    Ref<Pressed> Add(const std::string& name, float x) {
        return AddArea(name, interface, {100, 100}, {x, 0}).GetGameObject()->AddComponent<Pressed>();
    }
};

TEST_F(PointerInputTest, APressCapturesItsRelease) {
    Add("A", 0);
    Add("B", 200);
    MoveTo(0, 0);
    EXPECT_EQ(Pressed::Taken(), "") << "a finger does not hover";
    Press(0, 0);
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down");
    Release();
    EXPECT_EQ(Pressed::Taken(), "A.up A.click A.exit");

    // Enter and exit follow the pointer over B and out into the open, but the up goes to A, which
    // was pressed. It is no click, as the pointer has left A.
    Press(0, 0);
    MoveTo(200, 0);
    MoveTo(400, 0);
    Release();
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down A.exit B.enter B.exit A.up");
}

TEST_F(PointerInputTest, WhatThePointerEntersMayTakeThePress) {
    // Names the areas by place: 0 is A, 100 is B, 200 is C. They adjoin, so each move goes
    // straight into the next one.
    for (float x : {0.0f, 100.0f, 200.0f})
        Add(std::string(1, char('A' + int(x) / 100)), x)->takesPress = true;
    Press(0, 0);
    MoveTo(100, 0);
    MoveTo(200, 0);
    MoveTo(200, 300);
    Release();
    // The press passes from A to B to C without an up for those who lose it. C holds it last and
    // gets the up, even though the pointer is outside by then.
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down A.exit B.enter B.exit C.enter C.exit C.up");
}

TEST_F(PointerInputTest, ADragThatAnotherTakesIsNoClick) {
    // Entry has no drag handler, so the drag of a press on it goes to the list around it.
    RectTransform& list = AddArea("List", interface, {400, 400});
    Ref<Dragged> dragged = list.GetGameObject()->AddComponent<Dragged>();
    AddArea("Entry", &list).GetGameObject()->AddComponent<Pressed>();
    Press(0, 0);
    MoveTo(5, 0);
    EXPECT_EQ(dragged->begun, 0) << "a finger is never quite still";
    // Far enough for a drag: Entry gets its up at once, before the finger is lifted, and there
    // will be no click.
    MoveTo(30, 0);
    EXPECT_EQ(Pressed::Taken(), "Entry.enter Entry.down Entry.up");
    MoveTo(10, 20);
    Release();
    EXPECT_EQ(Pressed::Taken(), "Entry.exit");
    EXPECT_EQ(dragged->begun, 1);
    EXPECT_EQ(dragged->ended, 1);
    // The five units before the start are left out: from (5, 0) by way of (30, 0) to (10, 20)
    // makes 25 - 20 across and 20 up.
    EXPECT_EQ(dragged->way, Vector2(5, 20)) << "since the drag began";

    Tap(0, 0);
    EXPECT_EQ(Pressed::Taken(), "Entry.enter Entry.down Entry.up Entry.click Entry.exit");
}

TEST_F(PointerInputTest, SwitchedOffHandlersLetTheEventThrough) {
    RectTransform& panel = AddArea("Panel", interface, {400, 400});
    int panelClicks = 0, buttonClicks = 0;
    panel.GetGameObject()->AddComponent<Button>()->onClick += [&] { ++panelClicks; };
    Ref<Button> button = AddArea("Button", &panel).GetGameObject()->AddComponent<Button>();
    button->onClick += [&] { ++buttonClicks; };
    Tap(0, 0);
    EXPECT_EQ(buttonClicks, 1);
    // The button can't be used but still catches the tap, so neither counter moves. Once the
    // component is switched off, the tap reaches the panel behind it.
    button->SetInteractable(false);
    Tap(0, 0);
    EXPECT_EQ(buttonClicks + panelClicks, 1) << "one that can't be used still catches it";
    button->SetEnabled(false);
    Tap(0, 0);
    EXPECT_EQ(panelClicks, 1);
}

TEST_F(PointerInputTest, AnObjectMayGoWhileItIsPressed) {
    Ref<Pressed> listener = Add("A", 0);
    Press(0, 0);
    // The move and the release that follow have no object to go to, and nothing more may be noted.
    listener->GetGameObject()->Destroy();
    MoveTo(40, 0);
    Release();
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down");

    Ref<Button> button = AddArea("B", interface).GetGameObject()->AddComponent<Button>();
    // The object goes away in the middle of its own click, while the event is still being handed
    // out.
    button->onClick += [&] { button->GetGameObject()->Destroy(); };
    Tap(0, 0);
    EXPECT_FALSE(button);
    EXPECT_TRUE(errorTexts.empty());
}

TEST_F(PointerInputTest, APressThatWasNeverReleasedEndsWithTheNext) {
    Add("A", 0);
    Ref<Dragged> dragged =
        AddArea("B", interface, {100, 100}, {200, 0}).GetGameObject()->AddComponent<Dragged>();
    Press(0, 0);
    // The new press first ends the old one, with up and exit but without a click.
    Press(200, 0);
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down A.up A.exit");
    MoveTo(250, 0);
    // Ends the running drag before the next press begins, so begun and ended stay in pairs; the
    // move below starts the second drag.
    Press(200, 0);
    EXPECT_EQ(dragged->ended, 1);
    MoveTo(250, 0);
    EXPECT_EQ(dragged->begun, 2);
}

TEST_F(PointerInputTest, TheGlobalSwitchReleasesWithoutAClick) {
    Add("A", 0);
    Press(0, 0);
    // The pressed object hears its up and exit at once, without waiting for a frame. The release
    // that comes later finds nothing left to end.
    PointerInput::SetEnabled(false);
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down A.up A.exit");
    Release();
    Tap(0, 0);
    EXPECT_EQ(Pressed::Taken(), "");
    PointerInput::SetEnabled(true);
    Tap(0, 0);
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down A.up A.click A.exit");
}

TEST_F(PointerInputTest, TellsWhichFingersAreDown) {
    Add("A", 0);
    Add("B", 200);
    // Two fingers with their own numbers go down in one frame, and each keeps its own press,
    // release and click.
    PointerInput::Press(At(0, 0), 0);
    PointerInput::Press(At(200, 0), 1);
    Frame();
    ASSERT_EQ(PointerInput::GetTouches().size(), 2u);
    EXPECT_EQ(PointerInput::GetTouches()[1].position, At(200, 0));
    PointerInput::Release(0);
    Frame();
    // With the first finger gone, the position is that of the one still down.
    EXPECT_EQ(PointerInput::GetPosition(), At(200, 0));
    PointerInput::Release(1);
    Frame();
    EXPECT_TRUE(PointerInput::GetTouches().empty());
    EXPECT_EQ(Pressed::Taken(), "A.enter A.down B.enter B.down A.up A.click A.exit B.up B.click B.exit");

    Tap(0, 0);
    // The third tap in a row after the finger's first press and the tap above. Two units aside
    // still count as the same place.
    Press(2, 0);
    EXPECT_EQ(PointerInput::GetTouches()[0].tapCount, 3) << "the first finger's own press counts, too";
}

TEST_F(PointerInputTest, KeysHoldForFramesAndTellTheirEdges) {
    // A key takes effect with the next frame, so that all code of one frame sees the same state.
    Keyboard::Press(Key::Escape);
    EXPECT_FALSE(Keyboard::IsHeld(Key::Escape));
    Frame();
    EXPECT_TRUE(Keyboard::WentDown(Key::Escape));
    // A second press without a release between must not look like a new one: the key stays held
    // and WentDown stays false.
    Keyboard::Press(Key::Escape);  // the key repeats
    Frame();
    EXPECT_TRUE(Keyboard::IsHeld(Key::Escape));
    EXPECT_FALSE(Keyboard::WentDown(Key::Escape));
    Keyboard::Release(Key::Escape);
    Frame();
    EXPECT_TRUE(Keyboard::WentUp(Key::Escape));
    Frame();
    EXPECT_FALSE(Keyboard::WentUp(Key::Escape));
}

TEST_F(PointerInputTest, ATriggerHandsEventsToCallbacks) {
    Ref<EventTrigger> trigger = AddArea("Model", interface).GetGameObject()->AddComponent<EventTrigger>();
    float turned = 0;
    // The callback refers to a local variable, so the trigger must not be used after this test.
    trigger->triggers.push_back(
        {EventTriggerType::Drag, [&](const PointerEventData& data) { turned += data.delta.x; }});
    Press(0, 0);
    MoveTo(20, 0);
    MoveTo(50, 0);
    Release();
    // The first move of 20 is already enough to begin the drag, and its delta counts: 20 + 30.
    EXPECT_EQ(turned, 50);
}

// A figure of the stage and a UI element that stands at its place are the same point of the screen, whatever
// the stage camera sees.
TEST_F(PointerInputTest, TheInterfaceSharesTheFrameOfTheStage) {
    for (float halfHeight : {5.0f, 5.3f}) {
        stage->SetOrthographicSize(halfHeight);
        // Lets the new size of the camera take effect before the sign is placed.
        Frame();
        RectTransform& sign = AddArea("Sign", interface);
        sign.GetGameObject()->SetPosition({-5.7f, -2.5f, 0});
        Vector2 seen(stage->WorldToScreenPoint({-5.7f, -2.5f, 0}));
        // The anchored position counts from the middle and the seen point from the corner, so half
        // the screen is added before they are compared.
        Vector2 place = sign.GetAnchoredPosition() + Vector2(Screen::GetWidth(), Screen::GetHeight()) / 2.0f;
        EXPECT_NEAR(glm::distance(seen, place), 0, 0.01f);
        EXPECT_EQ(PointerInput::FindHits(seen).size(), 1u);
        // Otherwise the second round would find two signs under the point.
        sign.GetGameObject()->Destroy();
    }
}
