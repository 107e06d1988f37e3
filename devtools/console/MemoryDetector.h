#pragma once

#include "base/Ref.h"
#include "base/Vectors.h"

// Shows on the on-screen console how much memory this process has taken. Nothing makes one by itself: a
// developer who looks for a leak does.
class MemoryDetector : public Referable {
public:
    static constexpr const char* TotalAllocMemroyFormation = "Alloc Memory : {0}M";
    static constexpr const char* TotalReservedMemoryFormation = "Reserved Memory : {0}M";
    static constexpr const char* TotalUnusedReservedMemoryFormation = "Unused Reserved: {0}M";
    static constexpr const char* KestroHeapFormation = "Kestro Heap : {0}M";
    static constexpr const char* KestroUsedFormation = "Kestro Used : {0}M";

    void Init();
    // One line below the other, in the developer windows' font size.
    void ResetGUISize();

private:
    void OnGUI();

    Rect firstLine;
};
