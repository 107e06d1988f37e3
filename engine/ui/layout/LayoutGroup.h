#pragma once

#include <array>
#include <vector>

#include "engine/render/text/TextSettings.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutController.h"
#include "engine/ui/layout/LayoutSource.h"

// The space that a layout group keeps free along its edges.
struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    bool operator==(const Padding&) const = default;
};
BOOST_DESCRIBE_STRUCT(Padding, (), (left, right, top, bottom))

// The base of components that place the active rectangles directly below them, in sibling order. They take
// over the anchors of these rectangles.
class LayoutGroup : public LayoutController, public ILayoutSource {
public:
    const Padding& GetPadding() const { return padding; }
    void SetPadding(const Padding& newPadding) { Set(padding, newPadding); }
    // Where the children stand when there is room left.
    TextAnchor GetChildAlignment() const { return childAlignment; }
    void SetChildAlignment(TextAnchor alignment) { Set(childAlignment, alignment); }

    LayoutSize GetLayoutSize(int axis) override { return wanted[size_t(axis)]; }

protected:
    LayoutGroup() = default;
    template <class T>
    void Set(T& field, const T& value) {
        if (field == value) return;
        field = value;
        LayoutChanged();
    }

    // Refreshed for the widths, and still right for the heights.
    const std::vector<RectTransform*>& GetItems() const { return items; }
    void CollectItems();

    float GetPaddingOf(int axis) const;
    float GetPaddingBefore(int axis) const { return axis == 0 ? padding.left : padding.top; }
    // 0 is left or top, 1 is right or bottom.
    float GetAlignmentOf(int axis) const;
    // Where contents of that length begin, counted from the left or top edge.
    float GetStart(int axis, float length) const;
    void SetWanted(int axis, const LayoutSize& size) { wanted[size_t(axis)] = size; }
    // The position counts from the left or top edge to the near edge of the item.
    static void PlaceItem(RectTransform& item, int axis, float position);
    static void PlaceItem(RectTransform& item, int axis, float position, float length);

private:
    BOOST_DESCRIBE_CLASS(LayoutGroup, (LayoutController), (), (), (padding, childAlignment))

    Padding padding;
    TextAnchor childAlignment = TextAnchor::UpperLeft;

    std::vector<RectTransform*> items;
    std::array<LayoutSize, 2> wanted;
};
