/*
 * Lays out short strings with known settings and compares the line breaks, colours, positions and
 * font sizes that come out. Most tests change the shared settings, call Build for a fresh shape
 * and flatten it with Lines. Settings stay in force until the end of a test, so later checks build
 * on earlier ones. The last test goes through a real label and reads drawn pixels instead.
 */
#include "engine/render/text/TextLayout.h"

#include "base/Utf8.h"
#include "engine/ui/graphics/Text.h"
#include "tests/engine/render/DrawFixture.h"

namespace {

class Settings : public TextSettings {
    void WhenSettingChanged() override {}
};

// The lines as they are laid out, with "|" between them.
std::string Lines(const TextShape& shape) {
    std::u32string lines;
    for (size_t line = 0; line < shape.lines.size(); ++line) {
        if (line > 0) lines += U'|';
        // A line ends before GetLineEnd. Line feeds have glyphs of their own and are skipped here,
        // while spaces at a line's end stay visible, as in "one two |three".
        for (int i = shape.lines[line].firstCharacter; i < shape.GetLineEnd(int(line)); ++i)
            if (shape.glyphs[size_t(i)].code != U'\n') lines += shape.glyphs[size_t(i)].code;
    }
    return FromCharacters(lines);
}

}  // namespace

class TextLayoutTest : public DrawFixture {
protected:
    TextShape Build(const std::string& text, const Rect& area) {
        TextShape shape;
        TextLayout::Build(text, settings, area, {}, 1, shape);
        return shape;
    }
    Settings settings;
};

// Full-width characters are 20 wide at this size. Four of them fit into 90, yet the fourth moves
// down in the first Chinese case, because the comma after it may not begin a line. A word without
// a place to break is cut between characters, and an unknown tag such as <x> stays as text.
TEST_F(TextLayoutTest, BreaksLines) {
    settings.SetFontSize(20);
    const struct {
        const char* text;
        float width;
        const char* lines;
    } cases[] = {
        {"one two three", 90, "one two |three"},
        {"one\ntwo", 500, "one|two"},
        {"造成伤害，抽牌", 90, "造成伤|害，抽牌"},  // no line begins with a comma
        {"他说（好的）", 65, "他说|（好|的）"},     // nor ends with an opening bracket
        {"施加了12层毒", 100, "施加了|12层毒"},     // a number stays with its unit
        {"abcdefghijklmnop", 60, "abcde|fghijkl|mnop"},
        {"i wwwwwwww", 60, "i |www|www|ww"},
        {"12\u00a0gold", 60, "12\u00a0gol|d"},  // the no-break space holds them together
        {"<b>a</b> <color=red>b<color=#00ff00>c</color></color> <x>", 500, "a bc <x>"},
        {"", 100, ""},
    };
    for (const auto& one : cases)
        EXPECT_EQ(Lines(Build(one.text, {0, 0, one.width, 100})), one.lines) << one.text;
}

// Centered text is balanced instead of filled line by line. Twelve characters of 20 need 240, so
// in a width of 205 filling would give ten and two; expected are seven and five. Each paragraph is
// balanced by itself, and a word without breaks is cut as in BreaksLines.
TEST_F(TextLayoutTest, CenteredLinesAreEven) {
    settings.SetFontSize(20);
    settings.SetAlignment(TextAnchor::MiddleCenter);
    const struct {
        const char* text;
        float width;
        const char* lines;
    } cases[] = {
        {"造成4点伤害，施加4层毒。", 210, "造成4点伤害，|施加4层毒。"},
        {"放下七点诱饵的一个陷阱。", 205, "放下七点诱饵的|一个陷阱。"},
        {"造成五点<color=red>穿刺伤</color>并且减速。", 205, "造成五点穿刺伤|并且减速。"},
        {"对所有敌人造成6点伤害。", 205, "对所有敌人|造成6点伤害。"},
        {"战斗获得的金币增加25%。", 205, "战斗获得的|金币增加25%。"},
        {"获得一件稀有遗物和一张疑虑", 175, "获得一件稀有遗物|和一张疑虑"},
        {"a b c d e f g\n一二三四五", 85, "a b c |d e f g|一二三|四五"},
        {"abcdefghijklmnop", 60, "abcde|fghijkl|mnop"},
    };
    for (const auto& one : cases)
        EXPECT_EQ(Lines(Build(one.text, {0, 0, one.width, 100})), one.lines) << one.text;
}

TEST_F(TextLayoutTest, MarkupColoursCharacters) {
    const TextShape shape = Build("a<color=#ff000080>b<color=lime>c</color>d</color>e", {0, 0, 500, 50});
    const ByteColor red{255, 0, 0, 128}, lime{0, 255, 0, 255}, white;
    // Closing a tag returns to the colour around it, so "d" is red again after the lime "c".
    const ByteColor expected[] = {white, red, lime, red, white};
    ASSERT_EQ(shape.GetCharacterCount(), 5);
    // Each glyph has four corners, so its first one is at i * 4.
    for (size_t i = 0; i < 5; ++i)
        EXPECT_EQ(shape.corners[i * 4].tint, expected[i]) << i;
    // The index counts from the raw text: "a" is 1 character and the tag 17, which puts "b" at 18.
    EXPECT_EQ(shape.glyphs[1].source, 18);

    settings.SetRichText(false);
    EXPECT_EQ(Lines(Build("<b>x</b>", {0, 0, 500, 50})), "<b>x</b>");
}

TEST_F(TextLayoutTest, AlignsAndFits) {
    settings.SetFontSize(20);
    const Rect area{-100, -50, 200, 100};
    for (int anchor = 0; anchor < 9; ++anchor) {
        settings.SetAlignment(TextAnchor(anchor));
        const TextLine line = Build("mm", area).lines[0];
        const float freeHeight = area.height - line.height;
        // Anchors count row by row from the upper left, and y grows upwards from -50 to 50. Anchor
        // 5 is row 1, column 2: half of the free height above it, all of the free width to its
        // left.
        EXPECT_NEAR(line.top, 50 - freeHeight * float(anchor / 3) / 2, 0.01f) << anchor;
        const Vertex corner = Build("mm", area).corners[0];
        EXPECT_NEAR(corner.position.x, -100 + (200 - line.width) * float(anchor % 3) / 2, 2) << anchor;
    }
    settings.SetBestFit(true);
    settings.SetMinSize(8);
    settings.SetMaxSize(60);
    EXPECT_EQ(Build("短", area).fontSize, 60);
    const TextShape fitted =
        Build("A long text that has to become smaller until all of it fits into the box", area);
    EXPECT_LT(fitted.fontSize, 30);
    // The height from the top of the first line to the bottom of the last, which may not exceed
    // the area's 100.
    EXPECT_LE(fitted.lines.back().height - fitted.lines.back().top + fitted.lines[0].top, 100.01f);

    settings.SetBestFit(false);
    settings.SetVerticalOverflow(VerticalOverflow::Truncate);
    // Lines are 24 high at size 20: four take 96, a fifth would need 120.
    EXPECT_EQ(Lines(Build("1\n2\n3\n4\n5\n6", area)), "1|2|3|4");
    // The first line stays even where it does not fit.
    EXPECT_EQ(Lines(Build("1\n2", {0, 0, 100, 5})), "1");
}

TEST_F(TextLayoutTest, DamagedFontIsNamedAndAnotherWritesInstead) {
    const auto font = MakePtr<Font>();
    font->SetName("FZ_Title");
    font->SetData(PackedData("no font"));
    settings.SetFont(font);
    // The second build must find a substitute again without reporting the font a second time.
    for (int i = 0; i < 2; ++i)
        EXPECT_EQ(Lines(Build("短", {0, 0, 100, 50})), "短");
    ASSERT_EQ(errorTexts.size(), 1u);
    EXPECT_NE(errorTexts[0].find("FZ_Title"), std::string::npos);
}

TEST_F(TextLayoutTest, LabelMeasuresAndFollowsItsSettings) {
    const Ref<GameObject> object = AddImage(root, {0, 0, 200, 100}, {0, 0, 0, 0})->GetGameObject();
    const Ref<Text> label = object->AddComponent<Text>();
    label->SetFontSize(40);
    label->SetText("████");
    label->SetColor(red);
    EXPECT_EQ(At(Draw(), 30, 75), 'r');
    const float width = label->GetLayoutSize(0).preferred;
    EXPECT_NEAR(width, 160, 1);
    EXPECT_NEAR(label->GetLayoutSize(1).preferred, 48, 0.1f);
    // Eight blocks of 40 need 320 and the label has 200, so they take two lines of 48.
    label->SetText("████████");
    EXPECT_NEAR(label->GetLayoutSize(1).preferred, 96, 0.1f);
    label->SetText("");
    EXPECT_EQ(At(Draw(), 30, 75), '.');
}
