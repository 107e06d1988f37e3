/*
 * Lays out children in a row or column. Measure combines their sizes into the group's own wish,
 * adding along the main axis and taking the largest across it; Arrange later divides the size that
 * the group really got. Both ask GetItemSize, so they judge an item by the same rules.
 */
#include "engine/ui/layout/LinearLayoutGroup.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"

LayoutSize LinearLayoutGroup::GetItemSize(const RectTransform& item, int axis) const {
    LayoutSize size;
    if (Controls(axis))
        size = Layout::GetSize(*item.GetGameObject(), axis);
    else
        size = {item.GetSize()[axis], item.GetSize()[axis], 0};
    // A forced child gets a share of at least 1, and keeps a larger one of its own.
    if (axis == 0 ? childForceExpandWidth : childForceExpandHeight)
        size.flexible = std::max(size.flexible, 1.0f);
    return size;
}

void LinearLayoutGroup::Measure(int axis) {
    if (axis == 0) CollectItems();
    LayoutSize total{0, 0, 0};
    for (RectTransform* item : GetItems()) {
        LayoutSize size = GetItemSize(*item, axis);
        if (axis == mainAxis) {
            total.min += size.min;
            total.preferred += size.preferred;
            total.flexible += size.flexible;
        } else {
            total.min = std::max(total.min, size.min);
            total.preferred = std::max(total.preferred, size.preferred);
            total.flexible = std::max(total.flexible, size.flexible);
        }
    }
    float around = GetPaddingOf(axis);
    // Gaps lie between items, so three items with spacing 5 add 10. The check for empty matters
    // because size() - 1 is unsigned and would wrap around.
    if (axis == mainAxis && !GetItems().empty()) around += spacing * float(GetItems().size() - 1);
    total.min += around;
    total.preferred += around;
    SetWanted(axis, total);
}

void LinearLayoutGroup::Arrange(int axis) {
    if (axis == mainAxis)
        ArrangeAlong(axis);
    else
        ArrangeAcross(axis);
}

// Everybody gets at least the smallest size, up to the preferred one as far as the room goes, and what is
// then left by shares.
void LinearLayoutGroup::ArrangeAlong(int axis) {
    LayoutSize total = GetLayoutSize(axis);
    float room = GetGameObject()->GetRect()->GetSize()[axis];
    float spare = room - total.preferred;
    float share = spare > 0 && total.flexible > 0 ? spare / total.flexible : 0;
    // How far items grow from smallest to preferred size. With min 100, preferred 200 and room 150
    // it is 0.5, so an item of 40 to 80 gets 60. It stays 1 when both totals are equal, which also
    // avoids dividing by zero.
    float comfort = 1;
    if (total.preferred > total.min)
        comfort = std::clamp((room - total.min) / (total.preferred - total.min), 0.0f, 1.0f);

    // Shares use up the spare room, so there is nothing to align. Otherwise the block is aligned;
    // its padding comes off first because GetStart takes the padding into account itself.
    float position =
        share > 0 ? GetPaddingBefore(axis) : GetStart(axis, total.preferred - GetPaddingOf(axis));
    // When room is short, start at the near edge whatever the alignment.
    if (spare < 0) position = GetPaddingBefore(axis);
    for (RectTransform* item : GetItems()) {
        LayoutSize size = GetItemSize(*item, axis);
        float length = size.min + (size.preferred - size.min) * comfort + size.flexible * share;
        if (Controls(axis))
            PlaceItem(*item, axis, position, length);
        else
            PlaceItem(*item, axis, position + (length - item->GetSize()[axis]) * GetAlignmentOf(axis));
        position += length + spacing;
    }
}

void LinearLayoutGroup::ArrangeAcross(int axis) {
    float room = GetGameObject()->GetRect()->GetSize()[axis] - GetPaddingOf(axis);
    for (RectTransform* item : GetItems()) {
        LayoutSize size = GetItemSize(*item, axis);
        if (Controls(axis)) {
            // With room 100, min 20 and preferred 60 an item gets 60, or 100 if it is flexible.
            // With room 10 it still gets its 20.
            float largest = size.flexible > 0 ? std::max(room, size.min) : size.preferred;
            float length = std::max(std::min(room, largest), size.min);
            PlaceItem(*item, axis, GetStart(axis, length), length);
        } else {
            PlaceItem(*item, axis, GetStart(axis, item->GetSize()[axis]));
        }
    }
}
