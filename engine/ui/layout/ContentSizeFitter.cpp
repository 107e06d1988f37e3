#include "engine/ui/layout/ContentSizeFitter.h"

#include "engine/ui/layout/Layout.h"

void ContentSizeFitter::SetHorizontalFit(FitMode mode) {
    horizontalFit = mode;
    LayoutChanged();
}
void ContentSizeFitter::SetVerticalFit(FitMode mode) {
    verticalFit = mode;
    LayoutChanged();
}

void ContentSizeFitter::Fit(int axis) {
    FitMode mode = axis == 0 ? horizontalFit : verticalFit;
    if (mode == FitMode::Unconstrained) return;
    LayoutSize size = Layout::GetSize(*GetGameObject(), axis);
    GetGameObject()->GetRect()->SetSize(axis, mode == FitMode::MinSize ? size.min : size.preferred);
}
