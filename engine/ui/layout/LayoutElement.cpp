/*
 * Answers layout queries from the stored wishes, and reports changes once the element belongs to
 * an object.
 */
#include "engine/ui/layout/LayoutElement.h"

#include "engine/ui/layout/Layout.h"

LayoutSize LayoutElement::GetLayoutSize(int axis) {
    if (axis == 0) return {minWidth, preferredWidth, flexibleWidth};
    return {minHeight, preferredHeight, flexibleHeight};
}

void LayoutElement::Report() {
    if (GetGameObject()) Layout::Changed(*GetGameObject());
}
