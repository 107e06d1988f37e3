/*
 * Stores the size wishes of one object and reports to the layout when one of them changes. The
 * setters go through Set, the layout reads the values back through GetLayoutSize, and LayoutGroup
 * asks GetIgnoreLayout while it collects its items. Enabling and disabling report as well, since a
 * disabled element no longer takes its object out of a group.
 */
#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/layout/LayoutSource.h"

// Tells the layout group above how large this object should be, in place of what its text or sprite says, or
// takes the object out of the layout. Values below 0 leave it to the others.
class LayoutElement : public Component, public ILayoutSource {
public:
    bool GetIgnoreLayout() const { return ignoreLayout; }
    void SetIgnoreLayout(bool ignores) { Set(ignoreLayout, ignores); }
    float GetMinWidth() const { return minWidth; }
    void SetMinWidth(float width) { Set(minWidth, width); }
    float GetMinHeight() const { return minHeight; }
    void SetMinHeight(float height) { Set(minHeight, height); }
    float GetPreferredWidth() const { return preferredWidth; }
    void SetPreferredWidth(float width) { Set(preferredWidth, width); }
    float GetPreferredHeight() const { return preferredHeight; }
    void SetPreferredHeight(float height) { Set(preferredHeight, height); }
    float GetFlexibleWidth() const { return flexibleWidth; }
    void SetFlexibleWidth(float share) { Set(flexibleWidth, share); }
    float GetFlexibleHeight() const { return flexibleHeight; }
    void SetFlexibleHeight(float share) { Set(flexibleHeight, share); }

    LayoutSize GetLayoutSize(int axis) override;
    // One above the default of ILayoutSource, so these values go before those of a layout group on
    // the same object.
    int GetLayoutPriority() const override { return 1; }

private:
    BOOST_DESCRIBE_CLASS(LayoutElement, (Component), (), (),
                         (ignoreLayout, minWidth, minHeight, preferredWidth, preferredHeight, flexibleWidth,
                          flexibleHeight))

    void WhenEnabled() override { Report(); }
    void WhenDisabled() override { Report(); }
    void Report();
    template <class T>
    void Set(T& field, T value) {
        // Setting the same value again causes no new layout.
        if (field == value) return;
        field = value;
        Report();
    }

    bool ignoreLayout = false;
    // With -1 everywhere a new element has no opinion on any size.
    float minWidth = -1;
    float minHeight = -1;
    float preferredWidth = -1;
    float preferredHeight = -1;
    float flexibleWidth = -1;
    float flexibleHeight = -1;
};
