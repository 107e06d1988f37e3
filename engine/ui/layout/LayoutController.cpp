/*
 * Keeps the layout informed: switching a controller on or off counts it in or out on its
 * rectangle, and like any change of children it asks for a new layout.
 */
#include "engine/ui/layout/LayoutController.h"

#include "engine/ui/layout/Layout.h"

void LayoutController::LayoutChanged() {
    if (IsActiveAndEnabled()) Layout::Changed(*GetGameObject());
}

void LayoutController::WhenEnabled() {
    RectTransform::Of(*GetGameObject()).CountLayout(+1);
    Layout::Changed(*GetGameObject());
}

void LayoutController::WhenDisabled() {
    // Takes back the +1 of WhenEnabled, so the two have to stay paired.
    if (RectTransform* rect = GetGameObject()->GetRect()) rect->CountLayout(-1);
    Layout::Changed(*GetGameObject());
}

void LayoutController::WhenChildrenChanged() {
    LayoutChanged();
}
