#pragma once

#include "engine/ui/layout/LayoutController.h"

enum class AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };
BOOST_DESCRIBE_ENUM(AspectMode, None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent)

// Keeps the width of its rectangle at so many times the height.
class AspectRatioFitter : public LayoutController {
public:
    AspectMode GetAspectMode() const { return aspectMode; }
    void SetAspectMode(AspectMode mode);
    float GetAspectRatio() const { return aspectRatio; }
    void SetAspectRatio(float ratio);

private:
    BOOST_DESCRIBE_CLASS(AspectRatioFitter, (LayoutController), (), (), (aspectMode, aspectRatio))

    void Fit(int axis) override;
    void Arrange(int axis) override;

    AspectMode aspectMode = AspectMode::None;
    float aspectRatio = 1;
};
