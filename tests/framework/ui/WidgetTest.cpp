/*
 * Drives single widgets as a player or a screen would, and compares what they show or report: a
 * list that reuses its rows, sticks, a book, typed, aligned and vertical texts, and labels that
 * follow language, filter and style. Widgets are added below one root of 400 by 300, and most
 * positions expected here follow from that size. Much of their work happens in frames, so tests
 * call Frames between an action and its check. Each frame lasts 0.25 seconds, which makes times
 * countable in frames.
 */
#include "engine/assets/Font.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/ui/controls/InputField.h"
#include "framework/ui/book/TGUIDrag.h"
#include "framework/ui/sticks/TGUIJoyStick.h"
#include "framework/ui/sticks/TGUIJoyStickBase.h"
#include "framework/ui/sticks/TGUIJoyStick_BgMove.h"
#include "framework/ui/text/LanguageComponent.h"
#include "framework/ui/text/LanguageFontComponent.h"
#include "framework/ui/text/MaskWord.h"
#include "framework/ui/text/TextPro.h"
#include "framework/ui/text/TextVirtical.h"
#include "framework/ui/text/TypewriteEffect.h"
#include "framework/ui/text/UITextStyleManager.h"
#include "framework/ui/widgets/ReusingScrollRect.h"
#include "framework/util/json/JsonUtils.h"
#include "tests/framework/ui/UIFixture.h"

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Shared by all rows, as the list makes them itself and a test has no hand in it. It is cleared at
// the end of the list's SetUp.
static std::vector<std::string> s_rowSteps;

class RecycledRow : public ReusingScrollItemBase {
public:
    void OnShow() override { s_rowSteps.push_back("show"); }
    // The index is still the old one at this point, which tells which row gave its object up.
    void OnHide() override { s_rowSteps.push_back("hide " + std::to_string(m_index)); }
    void SetContent(int index, const Data& data) override {
        s_rowSteps.push_back(std::to_string(index) + "=" + data.at("name").ToText());
    }
};
BOOST_DESCRIBE_STRUCT(RecycledRow, (ReusingScrollItemBase), ())

class OtherRow : public RecycledRow {};
BOOST_DESCRIBE_STRUCT(OtherRow, (RecycledRow), ())

class WidgetTest : public UIFixture {
protected:
    void SetUp() override {
        UIFixture::SetUp();
        Screen::Open("test", 960, 540);
        // The root hangs below the Normal layer, so the widgets stand inside the real interface
        // with its cameras.
        root = GameObject::Create("Root", UIManager::GetUIManagerGo()->FindBelow("Normal"));
        RectTransform::Of(*root).SetSize({400, 300});
    }
    template <class T>
    Ref<T> Add(const std::string& name, Vector2 size = {400, 300}) {
        const Ref<GameObject> part = AddPart(name, root);
        part->GetRect()->SetSize(size);
        return part->AddComponent<T>();
    }
    Ref<GameObject> root;
};

class RecyclingListTest : public WidgetTest {
protected:
    void SetUp() override {
        WidgetTest::SetUp();
        // Rows are 50 high in a list of 300, so six fit exactly. The tests below count on these
        // numbers.
        const auto build = [](const Ref<GameObject>& row) { row->GetRect()->SetSizeDelta({100, 50}); };
        AddTemplate<RecycledRow>(1, build);
        AddTemplate<OtherRow>(1, build);
        list = Add<ReusingScrollRect>("List");
        list->SetContent(AddPart("Content", list->GetGameObject())->GetComponent<RectTransform>());
        list->SetHorizontal(false);
        list->Init("Test", 0);
        list->SetItem("RecycledRow");
        s_rowSteps.clear();
    }
    void TearDown() override {
        // The list goes first, while its objects and the pool still exist. The base cleans up
        // both.
        list->Dispose();
        WidgetTest::TearDown();
    }
    static std::vector<ReusingScrollRect::RowData> Rows(int count) {
        std::vector<ReusingScrollRect::RowData> rows;
        for (int i = 0; i < count; i++)
            rows.push_back({{"name", "r" + std::to_string(i)}});
        return rows;
    }
    Ref<ReusingScrollRect> list;
};

TEST_F(RecyclingListTest, HasObjectsOnlyForRowsInView) {
    list->SetData(Rows(100));
    // The seventh row only touches the lower edge.
    EXPECT_THAT(std::exchange(s_rowSteps, {}),
                ElementsAre("0=r0", "1=r1", "2=r2", "3=r3", "4=r4", "5=r5", "6=r6"));
    const Ref<ReusingScrollItemBase> first = list->GetItem(0);
    // Row 0 reaches from 0 to 50 and is out of view at 51. The view now ends at 351, so row 7,
    // which starts at 350, comes in and takes over the object of row 0.
    list->SetPos({0, 51, 0});
    EXPECT_THAT(std::exchange(s_rowSteps, {}), ElementsAre("hide 0", "show", "7=r7"));
    EXPECT_EQ(list->GetItem(7), first);
    EXPECT_FALSE(list->GetItem(0));
    // Far away every row is another one, in the same objects.
    list->SetPos({0, 2000, 0});
    // At 2000 the view starts with row 40, since 40 times 50 is 2000.
    EXPECT_TRUE(list->GetItem(40));
    EXPECT_FALSE(list->GetItem(7));

    // A shorter list on top of a longer one.
    list->SetPos({0, 0, 0});
    s_rowSteps.clear();
    // Six of the seven rows in view lose their data and must give their objects back, while row 0
    // is filled anew.
    list->SetData(Rows(1));
    EXPECT_EQ(s_rowSteps.back(), "0=r0");
    EXPECT_FALSE(list->GetItem(1));
    list->SetItem("OtherRow");
    // The new template is used from the next frame on, with the data that was set before.
    Frames(1);
    EXPECT_EQ(list->GetItem(0)->GetClassName(), "OtherRow") << "an object of the old template";
    list->SetData({});
    EXPECT_FALSE(list->GetItem(0));
    EXPECT_EQ(list->GetContent()->GetHeight(), 0);
}

TEST_F(RecyclingListTest, IsEmptyAfterItsDisposal) {
    list->SetData(Rows(3));
    list->Dispose();
    // Init after Dispose makes the list usable again but brings no rows back. Moving it while it
    // has no data must neither show a row nor log an error.
    list->Init("Test", 0);
    errors.clear();
    list->SetPos({0, 10, 0});
    Frames(1);
    EXPECT_FALSE(list->GetItem(0));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(WidgetTest, SticksReportWhileTheyAreHeld) {
    std::vector<Vector3> reported;
    // Holds a stick for two frames and lets it go for two more, then returns what was reported.
    // The list is emptied on the way, so each stick starts from nothing.
    const auto drag = [&](JoyStickControl& stick, Vector2 way) {
        stick.content = AddPart("Knob", stick.GetGameObject())->GetComponent<RectTransform>();
        stick.onJoyStick = [&](const Vector3& direction) { reported.push_back(direction); };
        Frames(1);
        PointerEventData data;
        data.delta = way;
        data.position = Vector2(960, 540) + way;
        stick.OnBeginDrag(data);
        stick.OnDrag(data);
        Frames(2);
        stick.OnEndDrag(data);
        Frames(2);
        return std::exchange(reported, {});
    };
    const Vector3 right(1, 0, 0), none(0, 0, 0);
    // Both pulls go past the edge of the stick, yet the direction has length 1. One report comes
    // for each of the two frames held. TGUIJoyStick is silent after the release, while
    // TGUIJoyStickBase sends a single zero.
    EXPECT_THAT(drag(*Add<TGUIJoyStick>("A", {300, 300}), {300, 0}), ElementsAre(right, right));
    EXPECT_THAT(drag(*Add<TGUIJoyStickBase>("B", {300, 300}), {300, 0}), ElementsAre(right, right, none));

    const Ref<TGUIJoyStick_BgMove> moving = Add<TGUIJoyStick_BgMove>("C", {300, 300});
    moving->onJoyStick = nullptr;
    EXPECT_THAT(drag(*moving, {-700, 0}), ElementsAre(-right, -right, none));
    // This stick's place changes with the drag, and the release must bring it back to where it
    // began.
    EXPECT_EQ(moving->GetGameObject()->GetLocalPosition(), moving->originalPos);
}

TEST_F(WidgetTest, PagesTurnByDraggingAndOnByThemselves) {
    const Ref<TGUIDrag> drag = Add<TGUIDrag>("Drag", {300, 300});
    drag->content = AddPart("Knob", drag->GetGameObject())->GetComponent<RectTransform>();
    drag->InitBook();
    PointerEventData data;
    data.position = {1500, 500};
    drag->OnPointerDown(data);
    EXPECT_FALSE(drag->GetPage()) << "while the book opens";
    // Nine frames are 2.25 seconds, after which the book is open and pages can be taken.
    Frames(9);

    // Presses at a place across the book and returns the number of the page taken there. It needs
    // an open book, as GetPage gives null before that.
    const auto press = [&](float x) {
        data.position.x = x;
        drag->OnPointerDown(data);
        return drag->GetPage()->index;
    };
    EXPECT_EQ(press(1500), 0);
    // The drag is 250 * 1920 / 500 = 960 to the left, which turns the page to 125 degrees.
    data.delta = {-250 * 1920 / 500.0f, 0};
    drag->OnDrag(data);
    EXPECT_NEAR(drag->GetPage()->GetLastAngel(), 125, 0.01);
    Frames(1);
    drag->OnEndDrag(data);
    // A press while the page still falls takes the same page again, not the next one.
    EXPECT_EQ(press(1500), 0) << "still falling";
    drag->OnEndDrag(data);
    Frames(3);
    EXPECT_TRUE(drag->GetPage()->isAnimEnd);
    EXPECT_EQ(press(1500), 1);
    // Marks page 1 as finished by hand. Otherwise the next press would get it again, as page 0 was
    // above.
    drag->GetPage()->isAnimEnd = true;
    EXPECT_EQ(press(100), 0) << "the last page that was turned";
    drag->Release();
    Frames(1);

    // The same objects again, and blank pages are blank.
    drag->InitBook();
    // A negative index stands for a blank page, which must not keep a picture from the first use.
    // The warp must be back at 0, also on the page that was turned before.
    for (const Ref<PageTurning>& page : drag->GetBook()->GetGameObject()->GetComponentsBelow<PageTurning>()) {
        const Ptr<Material>& material = page->GetGameObject()->GetComponent<MeshRenderer>()->GetMaterial();
        EXPECT_EQ(material->GetTexture() != nullptr, page->index >= 0) << page->index;
        EXPECT_EQ(material->GetFloat("_WarpPos"), 0);
    }
    drag->Release();
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(WidgetTest, TypesATextWithoutMovingIt) {
    const Ref<Text> label = Add<Text>("Label");
    const Ref<TypewriteEffect> writer = label->GetGameObject()->AddComponent<TypewriteEffect>();
    int ends = 0;
    // The value works as seconds per character, whatever its name says: 0.25 gives one character
    // for each frame.
    writer->c_charsPerSecond = 0.25f;
    writer->OnStart("一bc", [&] { ends++; });
    std::vector<std::string> texts;
    for (int i = 0; i < 5; i++) {
        Frames(1);
        // What follows the first angle bracket is markup and not yet typed. When there is none,
        // find gives npos and substr takes the whole text.
        texts.push_back(label->GetText().substr(0, label->GetText().find('<')));
        EXPECT_EQ(ends, i == 4);
    }
    // The first frame shows nothing yet. The Chinese character has three bytes but comes as one
    // step. The end is reported one frame after the last character.
    EXPECT_THAT(texts, ElementsAre("", "一", "一b", "一bc", "一bc"));
    writer->OnStart("abc", [&] { ends++; });
    // Stop shows the whole text at once and reports the end. The second call finds nothing
    // running, so ends goes from 1 to 2 and no further.
    writer->Stop();
    writer->Stop();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(label->GetText(), "abc");
    writer->Clear();
    EXPECT_EQ(label->GetText(), "");

    writer->OnStart("a", [] { throw Error("broken callback"); });
    // The throw comes inside a frame. It must end up in the log and not stop the loop.
    Frames(4);
    EXPECT_THAT(errors, Contains(HasSubstr("broken callback")));
}

TEST_F(WidgetTest, LinesFollowTheirAlignmentTags) {
    const Ref<TextPro> label = Add<TextPro>("Label");
    // Returns the left edge of one character as x and the right edge of another as y. Each
    // character has four corners, the first on the left and the fourth on the right. Tags have no
    // corners and do not count, but a line break does.
    const auto edges = [&](const std::string& text, int from, int to) {
        label->SetText(text);
        const auto& corners = label->GetShape().corners;
        return Vector2(corners[size_t(from) * 4].position.x, corners[size_t(to) * 4 + 3].position.x);
    };
    // The label is 400 wide, so its lines run from -200 to 200. The tag stands in the middle of
    // the line and still moves all of it, as f ends at 200.
    EXPECT_NEAR(edges("abc<align=\"right\">def\nx", 0, 5).y, 200, 0.5);
    EXPECT_NEAR(edges("<align=\"right\">abc\nx", 4, 4).x, -200, 3) << "the other line stays";
    EXPECT_NEAR(edges("abc<align=\"right\"><align=\"left\">def", 0, 5).y, 200, 0.5) << "the first tag counts";
    EXPECT_NEAR(edges("abcdef<align=\"right\">", 0, 5).x, -200, 3) << "behind the last character";
    // Characters 2 and 7 are a and f, as x and the break are 0 and 1. A centred line has edges
    // that add up to 0.
    const Vector2 centred = edges("x\n<b>abc</b><align=\"center\">def", 2, 7);
    EXPECT_NEAR(centred.x + centred.y, 0, 0.5);
}

TEST_F(WidgetTest, WritesFromTopToBottom) {
    const Ref<TextVirtical> label = Add<TextVirtical>("Label");
    label->SetText("一二三\n四五六");
    const auto& corners = label->GetShape().corners;
    // The middle between two opposite corners, rounded so that small differences between glyphs do
    // not matter.
    const auto centre = [&](int character) {
        return glm::round(
            (corners[size_t(character) * 4].position + corners[size_t(character) * 4 + 2].position) / 2.0f);
    };
    // Cells are 24 wide and high, so the first centre lies 12 inside the corner at (200, 150). Two
    // characters further down is 48 less, which gives 90. Character 4 starts the second column, as
    // the break is 3, and columns go to the left: 188 - 24 = 164.
    EXPECT_EQ(centre(0), Vector3(188, 138, 0));
    EXPECT_EQ(centre(2), Vector3(188, 90, 0));
    EXPECT_EQ(centre(4), Vector3(164, 138, 0));
}

// --- Languages

TEST_F(WidgetTest, LabelsFollowTheLanguage) {
    LanguageManager::SetLanguage(AppLanguage::ChineseSimplified);
    const Ref<GameObject> part = AddPart("Label", root);
    // The object is inactive while its components are added, so the label first wakes with the
    // text already in place.
    part->SetActive(false);
    const Ref<Text> text = part->AddComponent<Text>();
    text->SetText("designed");
    const Ref<LanguageComponent> label = part->AddComponent<LanguageComponent>();
    part->SetActive(true);
    EXPECT_EQ(text->GetText(), "designed") << "without a key";
    label->languageKey = "UI/Public/Ok";
    part->SetActive(false);  // also while it is not shown
    LanguageManager::SetLanguage(AppLanguage::English);
    EXPECT_EQ(text->GetText(), "OK");
    // This key would log an error if the label were asked again, so an empty log at the end shows
    // that it no longer listens.
    label->languageKey = "UI/Public/NoSuchKey";
    part->Destroy();
    Frames(1);
    errors.clear();
    LanguageManager::SetLanguage(AppLanguage::ChineseSimplified);
    EXPECT_THAT(errors, IsEmpty()) << "nobody asks for a label that is gone";
}

TEST_F(WidgetTest, AFailedLookUpLeavesALabelAsItIs) {
    const Ref<Text> text = Add<Text>("Label");
    const Ptr<Font> font = ResourceManager::Load<Font>("Font_Main");
    text->SetText("designed");
    text->SetFont(font);

    const Ref<LanguageComponent> label = text->GetGameObject()->AddComponent<LanguageComponent>();
    // The table does not exist. The label keeps its designed text instead of turning empty, and
    // the error names the object.
    label->languageKey = "UI/NoSuchTable/Title";
    label->ResetLanguage();
    EXPECT_EQ(text->GetText(), "designed");
    EXPECT_THAT(errors, Contains(HasSubstr("设置语言出错！m_text：Label")));

    const Ref<LanguageFontComponent> chooser = text->GetGameObject()->AddComponent<LanguageFontComponent>();
    // No text at all, and the name of something that is no font.
    for (const char* key : {"UI/NoSuchTable/Font", "UI/LogoWindow/LogoName"}) {
        // Set again in each round, so the second key is not judged by what the first one left.
        text->SetFont(font);
        chooser->languageFontKey = key;
        chooser->ResetLanguage();
        EXPECT_EQ(text->GetFont(), font) << key;
    }
}

TEST_F(WidgetTest, TakesFilteredWordsOutInChineseOnly) {
    const Ref<GameObject> part = AddPart("Input", root);
    // Kept inactive until textName is set, so the filter wakes with its list of words known.
    part->SetActive(false);
    const Ref<InputField> input = part->AddComponent<InputField>();
    const Ref<MaskWord> filter = part->AddComponent<MaskWord>();
    filter->textName = "MaskWordData";
    part->SetActive(true);
    int taken = 0;
    // Counts 1 for a text taken out and 100 for any other report, so the final 1 means exactly one
    // call, and with true.
    filter->Init([&](bool isTaken) { taken += isTaken ? 1 : 100; });

    LanguageManager::SetLanguage(AppLanguage::English);
    input->SetText("我是客服!");
    EXPECT_EQ(input->GetText(), "我是客服!");
    LanguageManager::SetLanguage(AppLanguage::ChineseSimplified);
    // One more exclamation mark makes it differ from the text already in the field, so it counts
    // as a change. The whole input is emptied, not just the filtered word.
    input->SetText("我是客服!!");
    EXPECT_EQ(input->GetText(), "");
    input->SetText("小猎人");
    EXPECT_EQ(input->GetText(), "小猎人");
    filter->SetEnabled(false);
    // A disabled filter lets the same word through and reports nothing.
    input->SetText("我是客服");
    EXPECT_EQ(input->GetText(), "我是客服");
    EXPECT_EQ(taken, 1);
}

TEST_F(WidgetTest, StylesSetEverythingButAnUnknownFont) {
    const Ref<Text> label = Add<Text>("Label");
    label->SetFont(ResourceManager::Load<Font>("Font_Main"));
    const std::string before = JsonUtils::ToJson(UITextStyleManager::GetTextStyleDataFromText(*label));
    UITextStyleManager::Styles styles;
    // The entry is created by this access. The reference points into styles, so it must not be
    // used after styles is replaced further down; the entry is looked up again there.
    TextStyleData& style = styles["Title"][AppLanguage::English];
    style = UITextStyleManager::GetTextStyleDataFromText(*label);
    // Setting a style just read from the label must change nothing, which is compared as JSON to
    // cover all fields at once.
    UITextStyleManager::SetText(*label, style);
    EXPECT_EQ(JsonUtils::ToJson(UITextStyleManager::GetTextStyleDataFromText(*label)), before);

    style.fontName = "NoSuchFont";
    style.fontSize = 77;
    // Through the text form in which styles are stored.
    styles = *JsonUtils::FromJson<UITextStyleManager::Styles>(JsonUtils::ToJson(styles));
    UITextStyleManager::SetText(*label, styles["Title"][AppLanguage::English]);
    // The unknown font is logged and skipped, while the rest of the style, here the size 77, still
    // applies.
    EXPECT_EQ(label->GetFontSize(), 77);
    EXPECT_EQ(label->GetFont()->GetName(), "Font_Main");
    EXPECT_THAT(errors, ElementsAre("dont find font :NoSuchFont"));
}
