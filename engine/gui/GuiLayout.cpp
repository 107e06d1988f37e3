/*
 * Places widgets in one pass with the counts that the same group had in the pass before. Open
 * gives each group of a window the next number and looks up the old counts under it; Next uses
 * these while it gathers new ones, and Close stores them. Groups must close in reverse order, as
 * the innermost is the last in the list. When the content changes, places follow the old counts
 * for one pass.
 */
#include "engine/gui/GuiLayout.h"

#include <algorithm>

void GuiLayout::Begin(int windowId, const Rect& area) {
    auto window =
        std::find_if(windows.begin(), windows.end(), [=](const Window& w) { return w.id == windowId; });
    if (window == windows.end()) window = windows.insert(windows.end(), {windowId, {}});
    // An index, because windows may grow and move its elements.
    current.emplace_back(size_t(window - windows.begin()), 0);
    Open(false, area);
}

void GuiLayout::End() {
    Close();
    current.pop_back();
}

void GuiLayout::Open(bool isRow, const Rect& area) {
    auto& [window, next] = current.back();
    std::vector<Count>& known = windows[window].groups;
    // A group not seen before starts with the default of one widget, so the first one in a new row
    // gets the full width.
    if (next == known.size()) known.emplace_back();
    Group group{isRow, area};
    group.before = known[next];
    group.now = {0, 0, 0};
    group.number = next++;
    groups.push_back(group);
}

GuiLayout::Group GuiLayout::Close() {
    const Group group = groups.back();
    groups.pop_back();
    Count& count = windows[current.back().first].groups[group.number];
    count = group.now;
    // GetNextWidth divides by this, so an empty group also counts as one.
    count.widgets = std::max(1, count.widgets);
    return group;
}

float GuiLayout::GetNextWidth() const {
    const Group& group = groups.back();
    if (!group.isRow) return group.area.width;
    const float count = float(group.before.widgets);
    // Three widgets in a row of 300 have two gaps of 6, so each gets (300 - 12) / 3 = 96.
    return (group.area.width - spacing * (count - 1)) / count;
}

Rect GuiLayout::Next(float height, bool fillsHeight) {
    Group& group = groups.back();
    const float width = GetNextWidth();
    const Count& before = group.before;
    ++group.now.widgets;
    if (group.isRow) {
        if (fillsHeight) height = std::max(height, group.area.height);
        const Rect place{group.area.x + group.used, group.area.y, width, height};
        group.used += width + spacing;
        group.height = std::max(group.height, height);
        group.now.filling += fillsHeight;
        return place;
    }
    if (fillsHeight) {
        const float gaps = spacing * float(before.widgets - 1);
        const float rest = group.area.height - before.fixedHeight - gaps;
        // In a column of 400 with four widgets, two of them filling and the others 100 high
        // together, the gaps take 18 and the filling ones get 282 / 2 = 141. The wished height is
        // the least.
        height = std::max(height, rest / float(std::max(1, before.filling)));
        ++group.now.filling;
    } else {
        group.now.fixedHeight += height;
    }
    const Rect place{group.area.x, group.area.y + group.used, width, height};
    group.used += height + spacing;
    return place;
}

// The outer group does not move on yet, since the height is unknown until EndGroup calls Next.
void GuiLayout::BeginGroup(bool isRow) {
    const Group& outer = groups.back();
    const float width = GetNextWidth();
    Rect area{outer.area.x, outer.area.y + outer.used, width, outer.area.height - outer.used};
    if (outer.isRow) area = {outer.area.x + outer.used, outer.area.y, width, outer.area.height};
    Open(isRow, area);
}

void GuiLayout::EndGroup() {
    const Group inner = Close();
    // The last widget of a column left a gap behind it, which is taken off; an empty column gives
    // 0 instead of -6.
    const float height = inner.isRow ? inner.height : std::max(0.0f, inner.used - spacing);
    Next(height, false);
}

Rect GuiLayout::BeginScroll(float barSize) {
    const Rect place = Next(barSize * 4, true);
    // Inside, the widgets count from the view's own corner.
    Open(false, {0, 0, place.width - barSize - spacing, 0});
    return place;
}

// No Next here: BeginScroll has already taken the view's place in the outer group.
void GuiLayout::EndScroll() {
    Close();
}
