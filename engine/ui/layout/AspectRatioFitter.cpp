#include "engine/ui/layout/AspectRatioFitter.h"

#include "engine/ui/layout/Layout.h"

void AspectRatioFitter::SetAspectMode(AspectMode mode) {
    aspectMode = mode;
    LayoutChanged();
}
void AspectRatioFitter::SetAspectRatio(float ratio) {
    aspectRatio = ratio;
    LayoutChanged();
}

void AspectRatioFitter::Fit(int axis) {
    if (aspectRatio <= 0) return;
    RectTransform& rect = *GetGameObject()->GetRect();
    if (aspectMode == AspectMode::HeightControlsWidth && axis == 0)
        rect.SetSize(0, rect.GetHeight() * aspectRatio);
    if (aspectMode == AspectMode::WidthControlsHeight && axis == 1)
        rect.SetSize(1, rect.GetWidth() / aspectRatio);
}

// By the parent's size, which stands only on the way down.
void AspectRatioFitter::Arrange(int axis) {
    RectTransform& rect = *GetGameObject()->GetRect();
    RectTransform* parent = rect.GetParentRect();
    bool fits = aspectMode == AspectMode::FitInParent;
    if (axis == 0 || aspectRatio <= 0 || !parent || (!fits && aspectMode != AspectMode::EnvelopeParent))
        return;
    Vector2 room = parent->GetSize();
    bool takesFullWidth = (room.x / aspectRatio <= room.y) == fits;
    rect.SetAnchors({0, 0}, {1, 1});
    rect.SetAnchoredPosition({0, 0});
    rect.SetSize(takesFullWidth ? Vector2(room.x, room.x / aspectRatio)
                                : Vector2(room.y * aspectRatio, room.y));
}
