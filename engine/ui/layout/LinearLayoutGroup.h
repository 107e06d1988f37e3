#pragma once

#include "engine/ui/layout/LayoutGroup.h"

// What rows and columns share: the children stand one after the other along the main axis. By default they
// keep their own sizes; the group sets them when it is told to control them.
class LinearLayoutGroup : public LayoutGroup {
public:
    float GetSpacing() const { return spacing; }
    void SetSpacing(float newSpacing) { Set(spacing, newSpacing); }
    bool GetChildControlWidth() const { return childControlWidth; }
    void SetChildControlWidth(bool controls) { Set(childControlWidth, controls); }
    bool GetChildControlHeight() const { return childControlHeight; }
    void SetChildControlHeight(bool controls) { Set(childControlHeight, controls); }
    // Whether the children share out the room that is left.
    bool GetChildForceExpandWidth() const { return childForceExpandWidth; }
    void SetChildForceExpandWidth(bool expands) { Set(childForceExpandWidth, expands); }
    bool GetChildForceExpandHeight() const { return childForceExpandHeight; }
    void SetChildForceExpandHeight(bool expands) { Set(childForceExpandHeight, expands); }

protected:
    explicit LinearLayoutGroup(int mainAxis) : mainAxis(mainAxis) {}

private:
    BOOST_DESCRIBE_CLASS(LinearLayoutGroup, (LayoutGroup), (), (),
                         (spacing, childControlWidth, childControlHeight, childForceExpandWidth,
                          childForceExpandHeight))

    void Measure(int axis) override;
    void Arrange(int axis) override;
    void ArrangeAlong(int axis);
    void ArrangeAcross(int axis);
    bool Controls(int axis) const { return axis == 0 ? childControlWidth : childControlHeight; }
    LayoutSize GetItemSize(const RectTransform& item, int axis) const;

    int mainAxis;
    float spacing = 0;
    bool childControlWidth = false;
    bool childControlHeight = false;
    bool childForceExpandWidth = false;
    bool childForceExpandHeight = false;
};

class HorizontalLayoutGroup : public LinearLayoutGroup {
public:
    HorizontalLayoutGroup() : LinearLayoutGroup(0) {}

private:
    BOOST_DESCRIBE_CLASS(HorizontalLayoutGroup, (LinearLayoutGroup), (), (), ())
};

class VerticalLayoutGroup : public LinearLayoutGroup {
public:
    VerticalLayoutGroup() : LinearLayoutGroup(1) {}

private:
    BOOST_DESCRIBE_CLASS(VerticalLayoutGroup, (LinearLayoutGroup), (), (), ())
};
