#pragma once

#include "engine/ui/layout/LayoutController.h"

enum class FitMode { Unconstrained, MinSize, PreferredSize };
BOOST_DESCRIBE_ENUM(FitMode, Unconstrained, MinSize, PreferredSize)

// Makes its rectangle as large as the text, sprite or layout group on the same object wants to be.
class ContentSizeFitter : public LayoutController {
public:
    FitMode GetHorizontalFit() const { return horizontalFit; }
    void SetHorizontalFit(FitMode mode);
    FitMode GetVerticalFit() const { return verticalFit; }
    void SetVerticalFit(FitMode mode);

private:
    BOOST_DESCRIBE_CLASS(ContentSizeFitter, (LayoutController), (), (), (horizontalFit, verticalFit))

    void Fit(int axis) override;

    FitMode horizontalFit = FitMode::Unconstrained;
    FitMode verticalFit = FitMode::Unconstrained;
};
