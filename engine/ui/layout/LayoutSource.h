#pragma once

// What a UI element would like its width or height to be. Below 0 means that it has no opinion.
struct LayoutSize {
    float min = -1;
    float preferred = -1;
    float flexible = -1;  // its share of the space that is left over
};

// Implemented by components that know their own size: texts, images, layout groups. Whenever the answer may
// have changed, the component calls Layout::Changed(*GetGameObject()).
class ILayoutSource {
public:
    virtual ~ILayoutSource() = default;
    // The axis is 0 for the width and 1 for the height. Heights are asked for after the widths were set, so a
    // text may answer by its present width.
    virtual LayoutSize GetLayoutSize(int axis) = 0;
    // Of several on one object the highest answers; among equal ones the largest value counts.
    virtual int GetLayoutPriority() const { return 0; }
};
