#pragma once

#include <cstdint>
#include <string>

// The system's memory figures, in bytes.
struct MemoryFigures {
    int64_t memtotal = 0;
    int64_t memfree = 0;
    int64_t memused = 0;
    int64_t memavailable = 0;
    int64_t active = 0;
    int64_t inactive = 0;
    int64_t cached = 0;
    int64_t swapcached = 0;
    int64_t swaptotal = 0;
    int64_t swapfree = 0;
};

// Reads the system's memory figures and knows how much of it the game may use.
class MemoryInfo {
public:
    static MemoryFigures minf;

    // False, and nothing changes, when the system has no such figures.
    static bool GetMemoryInfo() { return getMemInfo(); }
    static bool getMemInfo();
    // The same from the text that the system gives.
    static void ReadFigures(const std::string& text);
    // The first run of digits, taken as kB.
    static int64_t mVal(const std::string& s);

    // MB, or -1 when there is none.
    static float GetMemoryLimit();
    // Hands what was freed back to the system.
    static void gc_Collect();
};
