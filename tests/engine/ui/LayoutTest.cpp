/*
 * Checks how layout components size and place rectangles. Each test builds a small tree below the
 * fixture's screen, attaches groups, fitters or elements, and lets FrameLoop::Step run the layout
 * before it compares sizes and, through EdgesOf, distances from the parent's upper left corner. A
 * changed child reaches its list with the next step and not at once, so a test has to step, or
 * call Layout::RebuildNow for one object, before it measures again.
 */
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "tests/engine/ui/UiFixture.h"

class LayoutTest : public UiFixture {
protected:
    // Where its left and upper edges are, counted from those of its parent.
    static Vector2 EdgesOf(const RectTransform& rect) {
        // Rects count from their own pivot and the local position runs from pivot to pivot, so
        // both pivots have to be taken out. y points upwards, hence the subtraction from
        // parent.Top(): in a parent 100 high with a centred pivot, a child 20 high at local y 40
        // gives 50 - 40 - 10 = 0.
        Rect own = rect.GetRect(), parent = rect.GetParentRect()->GetRect();
        return {LocalOf(rect).x + own.x - parent.x, parent.Top() - LocalOf(rect).y - own.Top()};
    }
};

TEST_F(LayoutTest, ARowPlacesActiveChildrenInOrder) {
    RectTransform& row = Add("Row", screen, {500, 100});
    auto group = row.GetGameObject()->AddComponent<HorizontalLayoutGroup>();
    group->SetSpacing(10);
    group->SetPadding({5, 5, 0, 0});
    RectTransform& a = Add("A", &row, {50, 20});
    RectTransform& b = Add("B", &row, {60, 30});
    RectTransform& c = Add("C", &row, {70, 40});
    // An inactive child takes neither room nor spacing, so C follows A directly at 5 + 50 + 10 =
    // 65.
    b.GetGameObject()->SetActive(false);

    FrameLoop::Step(0.1f, false);
    EXPECT_EQ(EdgesOf(a), Vector2(5, 0));
    EXPECT_EQ(EdgesOf(c), Vector2(65, 0));
    EXPECT_EQ(c.GetSize(), Vector2(70, 40)) << "it keeps its own size";

    // Sibling order decides the order in the row, which is now C, A, B.
    c.GetGameObject()->SetAsFirstSibling();
    b.GetGameObject()->SetActive(true);
    group->SetChildAlignment(TextAnchor::MiddleRight);
    Layout::RebuildNow(*row.GetGameObject());
    // The three widths and two gaps take 70 + 50 + 60 + 20 = 200. The right padding ends the row
    // at 495, so it starts at 295. Each child is centred by its own height, for C (100 - 40) / 2 =
    // 30.
    EXPECT_EQ(EdgesOf(c), Vector2(295, 30));
    EXPECT_EQ(EdgesOf(a), Vector2(375, 40));
    EXPECT_EQ(EdgesOf(b), Vector2(435, 35));
}

TEST_F(LayoutTest, SizesAreSharedOutFromMinimumToPreferredToFlexible) {
    RectTransform& row = Add("Row", screen);
    auto group = row.GetGameObject()->AddComponent<HorizontalLayoutGroup>();
    // Without this the group would leave the children their own widths, as in the test above, and
    // the elements would have no say.
    group->SetChildControlWidth(true);
    RectTransform& a = Add("A", &row);
    RectTransform& b = Add("B", &row);
    auto elementA = a.GetGameObject()->AddComponent<LayoutElement>();
    elementA->SetMinWidth(50);
    elementA->SetPreferredWidth(100);
    auto elementB = b.GetGameObject()->AddComponent<LayoutElement>();
    elementB->SetPreferredWidth(100);
    elementB->SetFlexibleWidth(1);

    struct Case {
        float room, a, b;
    };
    // Room 30 is less than the minimum, so A keeps its 50 and sticks out. Room 125 leaves 75 above
    // the minimum where 150 are wanted, so each gets half of its wish: 50 + 25 and 0 + 50. 200 is
    // just what both prefer. Of 350, the spare 150 goes to B, the one with a flexible width.
    for (const Case& c : {Case{30, 50, 0}, Case{125, 75, 50}, Case{200, 100, 100}, Case{350, 100, 250}}) {
        row.SetSizeDelta({c.room, 100});
        FrameLoop::Step(0.1f, false);
        EXPECT_FLOAT_EQ(a.GetWidth(), c.a) << c.room;
        EXPECT_FLOAT_EQ(b.GetWidth(), c.b) << c.room;
    }
}

TEST_F(LayoutTest, ListsGrowAroundGroupsInsideThem) {
    RectTransform& list = Add("List", screen, {300, 0});
    list.GetGameObject()->AddComponent<VerticalLayoutGroup>();
    list.GetGameObject()->AddComponent<ContentSizeFitter>()->SetVerticalFit(FitMode::PreferredSize);
    // Entry is a child of one group and a group itself, so its height has to be settled before the
    // list can add up its own.
    RectTransform& entry = Add("Entry", &list, {300, 0});
    entry.GetGameObject()->AddComponent<VerticalLayoutGroup>()->SetPadding({0, 0, 10, 10});
    entry.GetGameObject()->AddComponent<ContentSizeFitter>()->SetVerticalFit(FitMode::PreferredSize);
    RectTransform& text = Add("Text", &entry, {300, 50});
    RectTransform& next = Add("Next", &list, {300, 40});

    FrameLoop::Step(0.1f, false);
    // The entry is 50 + 10 + 10 = 70 high, and Next below it adds 40.
    EXPECT_EQ(list.GetHeight(), 110);
    EXPECT_EQ(EdgesOf(next).y, 70);

    text.SetSizeDelta({300, 90});
    EXPECT_EQ(list.GetHeight(), 110) << "until the layout step";
    FrameLoop::Step(0.1f, false);
    EXPECT_EQ(list.GetHeight(), 150);
    EXPECT_EQ(EdgesOf(next).y, 110);
}

TEST_F(LayoutTest, AFitterCanBeSwitchedOffAndOn) {
    RectTransform& strip = Add("Strip", screen, {10, 100});
    strip.GetGameObject()->AddComponent<HorizontalLayoutGroup>();
    auto fitter = strip.GetGameObject()->AddComponent<ContentSizeFitter>();
    fitter->SetHorizontalFit(FitMode::PreferredSize);
    // The fitter is switched off before the first step, so the strip keeps its width of 10
    // although the piece needs 800.
    fitter->SetEnabled(false);
    Add("Piece", &strip, {800, 100});
    FrameLoop::Step(0.1f, false);
    EXPECT_EQ(strip.GetWidth(), 10);
    // Nothing but the switch changes here, so switching on has to ask for a new layout by itself.
    fitter->SetEnabled(true);
    FrameLoop::Step(0.1f, false);
    EXPECT_EQ(strip.GetWidth(), 800);
}

TEST_F(LayoutTest, AGridBreaksWhereTheWidthEnds) {
    RectTransform& grid = Add("Grid", screen, {340, 0});
    auto group = grid.GetGameObject()->AddComponent<GridLayoutGroup>();
    group->SetSpacing({20, 10});
    grid.GetGameObject()->AddComponent<ContentSizeFitter>()->SetVerticalFit(FitMode::PreferredSize);
    std::vector<RectTransform*> cells;
    // The cells' own size of 1 x 1 is there to be overruled by the cell size of the group.
    for (int i = 0; i < 7; ++i)
        cells.push_back(&Add("Cell", &grid, {1, 1}));

    FrameLoop::Step(0.1f, false);
    // Three cells of 100 and two gaps of 20 fill the 340 exactly, which still counts as fitting.
    // The fourth cell starts the next row at 100 + 10, and seven cells make three rows: 3 * 100 +
    // 2 * 10 = 320.
    EXPECT_EQ(EdgesOf(*cells[2]), Vector2(240, 0));
    EXPECT_EQ(EdgesOf(*cells[3]), Vector2(0, 110));
    EXPECT_EQ(grid.GetHeight(), 320);

    group->SetCellSize({150, 100});
    Layout::RebuildNow(*grid.GetGameObject());
    // Three cells of 150 would need 490, so two stay in a row and the third cell breaks. Four rows
    // are 4 * 100 + 3 * 10 = 430 high.
    EXPECT_EQ(EdgesOf(*cells[2]), Vector2(0, 110));
    EXPECT_EQ(cells[6]->GetSize(), Vector2(150, 100));
    EXPECT_EQ(grid.GetHeight(), 430);
}

TEST_F(LayoutTest, AspectRatiosFollowAnEdgeOrTheParent) {
    struct Case {
        AspectMode mode;
        Vector2 size;
    };
    // The first two start from the 100 x 100 which Add gives and keep one edge. Inside the screen
    // of 1920 x 1080, a ratio of 2 fits with the full width, 1920 / 2 = 960. To cover it, the full
    // height is needed, 1080 * 2 = 2160.
    const Case cases[] = {{AspectMode::WidthControlsHeight, {100, 50}},
                          {AspectMode::HeightControlsWidth, {200, 100}},
                          {AspectMode::FitInParent, {1920, 960}},
                          {AspectMode::EnvelopeParent, {2160, 1080}}};
    for (const Case& c : cases) {
        RectTransform& rect = Add("Picture", screen);
        auto fitter = rect.GetGameObject()->AddComponent<AspectRatioFitter>();
        fitter->SetAspectRatio(2);
        fitter->SetAspectMode(c.mode);
        FrameLoop::Step(0.1f, false);
        EXPECT_EQ(rect.GetSize(), c.size) << int(c.mode);
    }
}

TEST_F(LayoutTest, TextsDecideHowHighTheirRowsAre) {
    RectTransform& list = Add("List", screen, {300, 0});
    auto group = list.GetGameObject()->AddComponent<VerticalLayoutGroup>();
    group->SetChildControlWidth(true);
    group->SetChildControlHeight(true);
    list.GetGameObject()->AddComponent<ContentSizeFitter>()->SetVerticalFit(FitMode::PreferredSize);
    auto text = Add("Text", &list).GetGameObject()->AddComponent<Text>();
    text->SetText("one line");
    FrameLoop::Step(0.1f, false);
    // The height of a line depends on the font, so the later checks are multiples of this one
    // instead of fixed numbers.
    const float line = list.GetHeight();
    EXPECT_GT(line, 20);
    text->SetText("two\nlines");
    FrameLoop::Step(0.1f, false);
    // Half a line of tolerance leaves room for line spacing but still tells two lines from one or
    // three.
    EXPECT_NEAR(list.GetHeight(), 2 * line, line / 2);
    text->SetText(
        "so many words that they can't stand side by side in a list which is as narrow as this one");
    FrameLoop::Step(0.1f, false);
    // More than two and a half lines means that the text was wrapped at the width of the list, as
    // it has no line break of its own.
    EXPECT_GT(list.GetHeight(), 2.5f * line);
}

TEST_F(LayoutTest, PicturesDecideTheSizeOfTheirFrame) {
    auto image = Add("Picture", screen).GetGameObject()->AddComponent<Image>();
    auto fitter = image->GetGameObject()->AddComponent<ContentSizeFitter>();
    fitter->SetHorizontalFit(FitMode::PreferredSize);
    // The setter is passed as a member pointer, so both ways to give a sprite take the same path.
    // Every call makes a new sprite, and the setter alone must cause the new layout.
    const auto widthWith = [&](float pixels, void (Image::*set)(const Ptr<Sprite>&)) {
        auto sprite = MakePtr<Sprite>();
        sprite->rect = {0, 0, pixels, pixels};
        sprite->pixelsPerUnit = 108;
        ((*image).*set)(sprite);
        FrameLoop::Step(0.1f, false);
        return image->GetRectTransform()->GetWidth();
    };
    EXPECT_EQ(widthWith(64, &Image::SetSprite), 64);
    // The override decides the width although the first sprite is still set.
    EXPECT_EQ(widthWith(32, &Image::SetOverrideSprite), 32);
}

// What the step costs must follow what changed, not what is there.
TEST_F(LayoutTest, RunsOnlyWhereSomethingChanged) {
    // Counts how often the layout asks for its size. The answer is always an empty size, so what
    // matters is the asking and not the result.
    struct Counter : LayoutElement {
        int questions = 0;
        LayoutSize GetLayoutSize(int) override {
            ++questions;
            return {};
        }
    };
    std::vector<Ref<Counter>> counters;
    for (int i = 0; i < 2; ++i) {
        RectTransform& row = Add("Row", screen);
        row.GetGameObject()->AddComponent<HorizontalLayoutGroup>()->SetChildControlWidth(true);
        counters.push_back(Add("Item", &row).GetGameObject()->AddComponent<Counter>());
    }
    FrameLoop::Step(0.1f, false);
    // The first step lays out everything that was just built, so counting starts after it.
    counters[0]->questions = counters[1]->questions = 0;
    FrameLoop::Step(0.1f, false);
    EXPECT_EQ(counters[0]->questions, 0);
    counters[0]->SetMinWidth(5);
    FrameLoop::Step(0.1f, false);
    EXPECT_GT(counters[0]->questions, 0);
    // The second row was asked neither in the idle step nor when its neighbour changed.
    EXPECT_EQ(counters[1]->questions, 0);
}
