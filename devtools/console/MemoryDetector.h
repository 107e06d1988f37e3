#pragma once

#include "base/Ref.h"
#include "base/Vectors.h"

// Shows on the on-screen console how much memory this process has taken. Nothing makes one by itself: a
// developer who looks for a leak does.
class MemoryDetector : public Referable {
public:
    void Init();
    // One line below the other, in the developer windows' font size.
    void ResetGUISize();

private:
    void OnGUI();

    Rect firstLine;
};
