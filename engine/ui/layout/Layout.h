#pragma once

#include <vector>

#include "base/Delegate.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutSource.h"

// Runs layout groups and size fitters. Whoever changes something they look at reports it here; in the layout
// step of the frame those above it run, and no others.
class Layout {
public:
    // The size, text, sprite or layout element of the object changed.
    static void Changed(const GameObject& object);

    // The layout step. Afterwards every size and place stands, for drawing and for the next frame's updates.
    static void Run();
    // Now, in this call, for the groups and fitters on the rectangle, those it takes part in, and whatever
    // else waits.
    static void RebuildNow(GameObject& object);

    // Called at the end of each layout step.
    static Delegate<void()> OnSettled;

    // What the components of an object answer together; values without an opinion are 0.
    static LayoutSize GetSize(const GameObject& object, int axis);

private:
    static void Rebuild(RectTransform& top);
    static void Measure(RectTransform& rect, int axis);
    static void Arrange(RectTransform& rect, int axis);
    static std::vector<Ref<RectTransform>> waiting;
};
