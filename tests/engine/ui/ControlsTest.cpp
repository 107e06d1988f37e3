/*
 * Builds controls in code, works them with simulated taps, drags, wheel turns and keys, and checks
 * their values and what they report. Add puts a control under the interface, SetField fills the
 * fields that a template would fill, and callbacks collect the reports in "told" or a similar
 * list. Pointer positions count from the middle of the interface, where new controls lie. Typed
 * text and struck keys take effect with the next frame.
 */
#include "base/Utf8.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/TemplateMethods.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "tests/engine/input/InputFixture.h"

// Fields of a control are set as a template sets them.
template <class T>
void SetField(Component& control, const std::string& name, const T& value) {
    // The class is looked up by the object itself, so the fields of a derived control are found
    // through the Component reference.
    const ClassInfo& info = *Types::OfObject(control);
    // Fields are counted from the start of the whole object, which the cast to void* gives. The
    // value is copied without a check of its type, so T must be exactly the field's type.
    for (const FieldInfo& field : info.GetFields())
        if (field.name == name) return field.type->Copy(field.In(dynamic_cast<void*>(&control)), &value);
    throw Error("no field " + name);
}

namespace {

// Stands for a screen whose methods are called by name; "heard" keeps the calls in order.
class Owner : public Component {
public:
    void OnButton_Choose() { heard += "choose "; }
    void VolumeChange(float value) { heard += std::to_string(int(value * 100)); }
    std::string heard;

private:
    BOOST_DESCRIBE_CLASS(Owner, (Component), (), (), ())
};

}  // namespace

class ControlsTest : public InputFixture {
protected:
    // Controls are added at the same place, so a second one lies over the first unless it is
    // moved.
    template <class T>
    Ref<T> Add(Vector2 size = {200, 40}) {
        return AddArea("Control", interface, size).GetGameObject()->template AddComponent<T>();
    }
    static Ref<Text> AddText(const Ref<Component>& control) {
        RectTransform& rect = AddArea("Label", control->GetGameObject()->GetRect());
        rect.Stretch();
        Ref<Text> text = rect.GetGameObject()->AddComponent<Text>();
        // Otherwise the label would lie over the control and take its taps.
        text->SetRaycastTarget(false);
        text->SetAlignment(TextAnchor::MiddleLeft);
        return text;
    }
};

TEST_F(ControlsTest, TemplatesNameTheMethodsThatControlsCall) {
    Types::Register<Owner>();
    TemplateMethods::Register("OnButton_Choose", &Owner::OnButton_Choose);
    TemplateMethods::Register("VolumeChange", &Owner::VolumeChange);
    // The owner sits on the object above the controls, which know only the name of its method.
    Ref<Owner> owner = interface->GetGameObject()->AddComponent<Owner>();

    Ref<Button> button = Add<Button>();
    SetField(*button, "clickMethod", std::string("OnButton_Choose"));
    button->Click();
    Ref<Slider> slider = Add<Slider>();
    SetField(*slider, "valueMethod", std::string("VolumeChange"));
    slider->SetValue(0.5f);
    EXPECT_EQ(owner->heard, "choose 50");
    SetField(*button, "clickMethod", std::string("Misspelt"));
    // A wrong name shows when the control is used, not when the field is set.
    EXPECT_THROW(button->Click(), Error);
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAndTellsChangesOnly) {
    Ref<Slider> slider = Add<Slider>();
    RectTransform& fill = AddArea("Fill", slider->GetGameObject()->GetRect());
    fill.Stretch();
    SetField(*slider, "fill", Ref<RectTransform>(&fill));
    std::vector<float> told;
    slider->onValueChanged += [&](float value) { told.push_back(value); };

    slider->SetValue(0.25f);
    // The same value again must not be reported.
    slider->SetValue(0.25f);
    // A quarter of the slider's 200.
    EXPECT_EQ(fill.GetWidth(), 50);
    // The slider reaches from -100 to 100, so 0 is 0.5 and 50 is 0.75. The finger at 500 is far
    // outside and gives the end value 1; its height does not matter.
    Press(0, 0);
    MoveTo(50, 0);
    MoveTo(500, 100);
    Release();
    EXPECT_EQ(told, (std::vector<float>{0.25f, 0.5f, 0.75f, 1}));
    slider->SetRange(0, 10);
    slider->SetWholeNumbers(true);
    slider->SetValue(6.6f);
    EXPECT_EQ(slider->GetValue(), 7);
}

TEST_F(ControlsTest, TogglesOfOneGroupAreAChoice) {
    Ref<Toggle> a = Add<Toggle>(), b = Add<Toggle>();
    // The group is just an object that both toggles name.
    for (const Ref<Toggle>& toggle : {a, b})
        SetField(*toggle, "group", Ref<GameObject>(interface->GetGameObject()));
    a->SetIsOn(true);
    b->OnPointerClick({});
    EXPECT_FALSE(a->GetIsOn());
    b->OnPointerClick({});
    EXPECT_TRUE(b->GetIsOn()) << "a choice keeps its answer";
}

class ScrollTest : public ControlsTest {
protected:
    // 1000 high in a view of 300.
    ScrollTest() {
        scroll = Add<ScrollRect>({200, 300});
        RectTransform& view = *scroll->GetGameObject()->GetRect();
        content = &AddArea("Content", &view, {200, 1000});
        // Anchor and pivot are at the upper edge, so position 0 shows the beginning of the list
        // and 1000 - 300 = 700 its end.
        content->SetAnchors({0.5f, 1}, {0.5f, 1});
        content->SetPivot({0.5f, 1});
        scroll->SetContent(content);
        scroll->SetHorizontal(false);
    }
    void Wait(int frames) {
        for (int i = 0; i < frames; ++i)
            Frame();
    }
    float Place() const { return content->GetAnchoredPosition().y; }

    Ref<ScrollRect> scroll;
    RectTransform* content;
};

TEST_F(ScrollTest, NormalizedPositionsRunFromBottomToTop) {
    EXPECT_FLOAT_EQ(scroll->GetVerticalNormalizedPosition(), 1);
    scroll->SetVerticalNormalizedPosition(0);
    EXPECT_FLOAT_EQ(Place(), 700);
    // The setter allows places beyond the end, here 0.3 * 700 = 210 too far; the frames after it
    // pull the list back.
    scroll->SetVerticalNormalizedPosition(1.3f);
    EXPECT_FLOAT_EQ(scroll->GetVerticalNormalizedPosition(), 1.3f) << "beyond the end";
    Wait(50);
    EXPECT_FLOAT_EQ(scroll->GetVerticalNormalizedPosition(), 1) << "and pulled back";
    // The content is now shorter than the view, which leaves no way to divide by.
    content->SetSizeDelta({200, 100});
    EXPECT_FLOAT_EQ(scroll->GetVerticalNormalizedPosition(), 1) << "a short list is at its beginning";
}

TEST_F(ScrollTest, FollowsTheFingerAndGoesOnByItself) {
    std::vector<float> told;
    scroll->onValueChanged += [&](Vector2 position) { told.push_back(position.y); };
    Press(0, -100);
    // Ten moves of 20 up make 200. The 30 to the side must do nothing, since horizontal scrolling
    // is off.
    for (int i = 1; i <= 10; ++i)
        MoveTo(30, -100 + 20.0f * float(i));
    EXPECT_NEAR(Place(), 200, 0.01f);
    EXPECT_EQ(content->GetAnchoredPosition().x, 0);
    Release();
    Frame();
    // The list keeps moving after the finger has left it.
    EXPECT_GT(Place(), 205);
    Wait(300);
    float rest = Place();
    Frame();
    // The movement has to end completely, not just become small.
    EXPECT_EQ(Place(), rest);
    EXPECT_GT(told.size(), 10u);

    scroll->SetVerticalNormalizedPosition(1);
    Press(0, 100);
    // Dragged down by 200 from the beginning, where there is nothing more to show.
    MoveTo(0, -100);
    EXPECT_LT(Place(), -20);
    EXPECT_GT(Place(), -150) << "beyond the end it follows less";
    Release();
    Wait(50);
    EXPECT_NEAR(Place(), 0, 0.01f);
    PointerInput::Scroll({0, -2});
    Frame();
    // Two steps of the wheel move the list by 60 each.
    EXPECT_NEAR(Place(), 120, 0.01f);
}

// A list that is recorded moves only when its own setter lets it.
TEST_F(ControlsTest, EveryMoveOfAScrollViewGoesThroughOneSetter) {
    class Recorded : public ScrollRect {
    public:
        std::vector<Vector2> asked;

    private:
        // The position is noted and not passed on, so the content stays where it is unless
        // something moves it past this setter.
        void SetContentAnchoredPosition(Vector2 position) override { asked.push_back(position); }
    };
    Ref<Recorded> scroll = Add<Recorded>({200, 300});
    RectTransform& content = AddArea("Content", scroll->GetGameObject()->GetRect(), {200, 1000});
    scroll->SetContent(&content);
    scroll->SetVerticalNormalizedPosition(1);
    Press(0, 0);
    MoveTo(0, 50);
    Release();
    PointerInput::Scroll({0, -1});
    Frame();
    // At least one request each from the normalized position, the drag and the wheel.
    EXPECT_GE(scroll->asked.size(), 3u);
    EXPECT_EQ(content.GetAnchoredPosition(), Vector2(0, 0));
}

class InputFieldTest : public ControlsTest {
protected:
    InputFieldTest() {
        field = Add<InputField>({300, 50});
        label = AddText(field);
        SetField(*field, "label", label);
        // The bar after each report makes an empty text visible, too.
        field->onValueChanged += [this](const std::string& text) { told += text + "|"; };
    }
    void Type(const std::string& text) {
        Keyboard::Type(text);
        Frame();
    }
    // Press and release come before the same frame, so the field must not depend on seeing the key
    // held.
    void Strike(Key key) {
        Keyboard::Press(key);
        Keyboard::Release(key);
        Frame();
    }

    Ref<InputField> field;
    Ref<Text> label;
    std::string told;
};

TEST_F(InputFieldTest, TakesTypedTextWhileItHasTheKeyboard) {
    Type("lost");
    Tap(0, 0);
    EXPECT_TRUE(field->IsFocused());
    Type("勇者");
    // The line feed is dropped, and the rest arrives as one change.
    Type("a\nb");
    EXPECT_EQ(field->GetText(), "勇者ab");
    EXPECT_EQ(told, "勇者|勇者ab|");
    // The cursor ends up behind the first of "勇者ab". Delete takes the second character, Backspace
    // the first, each as a whole although it has several bytes.
    Strike(Key::Home);
    Strike(Key::Right);
    Strike(Key::Delete);
    Strike(Key::Backspace);
    EXPECT_EQ(field->GetText(), "ab");
    EXPECT_EQ(label->GetText(), "ab");

    // The press alone ends typing, before the finger is lifted.
    Press(0, 300);
    EXPECT_FALSE(field->IsFocused());
    Type("lost");
    EXPECT_EQ(field->GetText(), "ab");
    Release();
    Tap(0, 0);
    Type("new");
    EXPECT_EQ(field->GetText(), "new") << "a first tap selects what is there";
}

TEST_F(InputFieldTest, OnlyOneFieldHasTheKeyboard) {
    Ref<InputField> other = Add<InputField>({300, 50});
    // Moved away, so that each field can be tapped by itself.
    RectTransform::Of(*other->GetGameObject()).SetAnchoredPosition({0, 200});
    Tap(0, 0);
    Tap(0, 200);
    Type("secret");
    EXPECT_EQ(field->GetText(), "");
    EXPECT_EQ(other->GetText(), "secret");
}

TEST_F(InputFieldTest, ATapElsewhereThatIsShorterThanAFrameEndsTyping) {
    Tap(0, 0);
    // A second tap on the field itself must not count as one elsewhere.
    Tap(0, 0);
    EXPECT_TRUE(field->IsFocused());
    Tap(0, 300);
    EXPECT_FALSE(field->IsFocused());
    // The tap outside is over, so the next frame must not use it to take the focus away again.
    field->Focus();
    Frame();
    EXPECT_TRUE(field->IsFocused()) << "that tap was before";
}

TEST_F(InputFieldTest, WhatIsTypedIsNoCommandToTheGame) {
    // Tells whether a key reached the game. The release must be seen exactly when the press was,
    // even after a repeat, or the game would get half a keystroke.
    const auto hasGone = [](Key key) {
        Keyboard::Press(key);
        Frame();
        const bool wentDown = Keyboard::WentDown(key);
        Keyboard::Press(key);  // it repeats
        Keyboard::Release(key);
        Frame();
        EXPECT_EQ(Keyboard::WentUp(key), wentDown);
        return wentDown;
    };
    Tap(0, 0);
    EXPECT_FALSE(hasGone(Key::E));
    EXPECT_TRUE(hasGone(Key::F12));
    EXPECT_FALSE(hasGone(Key::Escape)) << "it would quit the game";
    EXPECT_FALSE(field->IsFocused());
    // The first Escape only ended the typing; with no field focused the second one gets through.
    EXPECT_TRUE(hasGone(Key::Escape));
}

TEST_F(InputFieldTest, ReportsChangesFromCodeOnce) {
    field->SetText("one");
    field->SetText("one");
    field->SetText("");
    EXPECT_EQ(told, "one||");

    // A filter may empty the field from inside the report.
    field->onValueChanged += [this](const std::string& text) {
        if (text == "bad") field->SetText("");
    };
    // The report empties the field while SetText is still running, and the outer call must not put
    // "bad" back afterwards.
    field->SetText("bad");
    EXPECT_EQ(field->GetText(), "");
}

TEST_F(InputFieldTest, LimitsHidesAndReplaces) {
    field->SetCharacterLimit(4);
    field->SetContentType(InputContent::Password);
    field->Focus();
    Type("秘密word");
    // The limit counts characters and not bytes: two Chinese ones and two letters make four.
    EXPECT_EQ(field->GetText(), "秘密wo");
    // The label shows as many characters as were typed, but not which.
    EXPECT_EQ(CharacterCount(label->GetText()), 4u);
    EXPECT_EQ(label->GetText().find("w"), std::string::npos);

    Keyboard::Press(Key::LeftControl);
    // With Control held this selects everything and types no "a", so the next text replaces the
    // old one.
    Strike(Key::A);
    Keyboard::Release(Key::LeftControl);
    Type("xy");
    EXPECT_EQ(field->GetText(), "xy");
    std::string submitted;
    field->onSubmit += [&](const std::string& text) { submitted = text; };
    Strike(Key::Return);
    EXPECT_EQ(submitted, "xy");
    EXPECT_FALSE(field->IsFocused());
}

TEST_F(ControlsTest, ADropdownOpensAListAboveEverythingAndClosesIt) {
    Ref<Dropdown> dropdown = Add<Dropdown>();
    Ref<Text> caption = AddText(dropdown);
    SetField(*dropdown, "caption", caption);
    RectTransform& list = AddArea("List", dropdown->GetGameObject()->GetRect(), {200, 200}, {0, -120});
    list.GetGameObject()->AddComponent<VerticalLayoutGroup>();
    RectTransform& row = AddArea("Row", &list, {200, 40});
    AddText(row.GetGameObject()->AddComponent<Button>());
    // The row is a pattern for the options and stays hidden itself.
    row.GetGameObject()->SetActive(false);
    list.GetGameObject()->SetActive(false);
    SetField(*dropdown, "list", Ref<GameObject>(list.GetGameObject()));
    SetField(*dropdown, "row", Ref<GameObject>(row.GetGameObject()));
    // It covers the heights from -50 to -350 and so the second row, which can be tapped only if
    // the open list is brought in front of it.
    AddArea("Later", interface, {300, 300}, {0, -200});  // drawn over it

    dropdown->SetOptions({"中文", "English"});
    EXPECT_EQ(caption->GetText(), "中文");
    std::vector<int> told;
    dropdown->onValueChanged += [&](int value) { told.push_back(value); };
    Tap(0, 0);
    ASSERT_TRUE(dropdown->IsOpen());
    // The list begins at -20 and rows are 40 high, so the second one reaches from -60 to -100.
    Tap(0, -80);  // the second row
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(caption->GetText(), "English");
    EXPECT_EQ(told, std::vector<int>{1});

    Tap(0, 0);
    Tap(0, 300);
    EXPECT_FALSE(dropdown->IsOpen()) << "a click beside it";
    // Only the pattern row is left, so closing has removed the rows made for the options.
    EXPECT_EQ(list.GetGameObject()->GetChildCount(), 1);
    EXPECT_EQ(told.size(), 1u);
}
