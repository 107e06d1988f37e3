/*
 * Gives layout groups their shared geometry: which children take part, where contents of a given
 * length begin, and how an item is put there. Subclasses work in distances from the left or top
 * edge, and PlaceItem turns these into anchored positions.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/LayoutElement.h"

void LayoutGroup::CollectItems() {
    items.clear();
    for (GameObject* child : GetGameObject()->GetChildren()) {
        if (!child->IsActive() || !child->GetRect()) continue;
        Ref<LayoutElement> element = child->GetComponent<LayoutElement>();
        if (element && element->IsActiveAndEnabled() && element->GetIgnoreLayout()) continue;
        items.push_back(child->GetRect());
    }
}

float LayoutGroup::GetPaddingOf(int axis) const {
    return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;
}

float LayoutGroup::GetAlignmentOf(int axis) const {
    // Anchors count row by row, three to a row: number 5 gives 5 % 3 = 2, so 1.0 across, and 5 / 3
    // = 1, so 0.5 down.
    int number = int(childAlignment);
    return 0.5f * float(axis == 0 ? number % 3 : number / 3);
}

float LayoutGroup::GetStart(int axis, float length) const {
    // Negative when the contents are too long; centred contents then stick out on both sides.
    float room = GetGameObject()->GetRect()->GetSize()[axis] - GetPaddingOf(axis) - length;
    return GetPaddingBefore(axis) + room * GetAlignmentOf(axis);
}

void LayoutGroup::PlaceItem(RectTransform& item, int axis, float position) {
    PlaceItem(item, axis, position, item.GetSize()[axis]);
}

void LayoutGroup::PlaceItem(RectTransform& item, int axis, float position, float length) {
    const Vector2 corner(0, 1);
    Vector2 size = item.GetSize();
    size[axis] = length;
    // With both anchors in one point, the size delta is the size itself.
    item.SetAnchors(corner, corner);
    item.SetSizeDelta(size);
    Vector2 place = item.GetAnchoredPosition();
    Vector2 pivot = item.GetPivot();
    // Heights count upwards from the top edge, hence the minus: position 10, length 20 and pivot.y
    // 0.5 give -10 - 10 = -20.
    place[axis] = axis == 0 ? position + length * pivot.x : -position - length * (1 - pivot.y);
    item.SetAnchoredPosition(place);
}
