#pragma once

#include "engine/scene/Component.h"

// The base of layout groups and size fitters: components that set the size or place of their own rectangle or
// of those directly below. The layout step asks them once for the widths and then once for the heights.
class LayoutController : public Component {
protected:
    LayoutController() = default;
    // To call from setters: the layout has to run again.
    void LayoutChanged();

private:
    BOOST_DESCRIBE_CLASS(LayoutController, (Component), (), (), ())
    friend class Layout;

    // From below upwards: work out how large the children want to be.
    virtual void Measure(int /*axis*/) {}
    // Right after it: set the own size.
    virtual void Fit(int /*axis*/) {}
    // From above downwards: the own size stands, place the children in it.
    virtual void Arrange(int /*axis*/) {}

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenChildrenChanged() override;
};
