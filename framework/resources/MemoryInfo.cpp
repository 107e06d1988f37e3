/*
 * Parses /proc/meminfo into the shared minf, from which GetMemoryLimit then picks a limit by the
 * device's total memory. Figures whose lines are absent from the text keep their former values.
 */
#include "framework/resources/MemoryInfo.h"

#include <malloc.h>

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>

#include "base/PlainText.h"
#include "framework/util/Platform.h"

MemoryFigures MemoryInfo::minf;

bool MemoryInfo::getMemInfo() {
    std::ifstream file("/proc/meminfo");
    if (!file) return false;
    std::ostringstream text;
    text << file.rdbuf();
    ReadFigures(text.str());
    return true;
}

void MemoryInfo::ReadFigures(const std::string& text) {
    static const std::map<std::string, int64_t MemoryFigures::*> figures = {
        {"memtotal", &MemoryFigures::memtotal},         {"memfree", &MemoryFigures::memfree},
        {"memavailable", &MemoryFigures::memavailable}, {"active", &MemoryFigures::active},
        {"inactive", &MemoryFigures::inactive},         {"cached", &MemoryFigures::cached},
        {"swapcached", &MemoryFigures::swapcached},     {"swaptotal", &MemoryFigures::swaptotal},
        {"swapfree", &MemoryFigures::swapfree},
    };
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        // The whole part before the colon must match, so "Active(anon)" does not overwrite the
        // figure for "Active".
        const auto figure = figures.find(PlainText::ToLower(line.substr(0, line.find(':'))));
        if (figure != figures.end()) minf.*figure->second = mVal(line);
    }
    // Worked out after the loop because it needs two lines; the clamp keeps it from going below
    // zero.
    minf.memused = std::max<int64_t>(minf.memtotal - minf.memavailable, 0);
}

// "MemFree: 2048 kB" gives 2048 * 1024 = 2097152 bytes; a line without digits gives 0.
int64_t MemoryInfo::mVal(const std::string& s) {
    const size_t start = s.find_first_of("0123456789");
    if (start == std::string::npos) return 0;
    return PlainText::ToInteger(s.substr(start, s.find_first_not_of("0123456789", start) - start)) * 1024;
}

float MemoryInfo::GetMemoryLimit() {
    if (Platform::Get() != RuntimePlatform::IPhone) return -1;
    constexpr int64_t gib = int64_t(1) << 30;
    // The bounds are exclusive: exactly 1 GiB falls through to 1295. Before any figures are read,
    // memtotal is 0 and gives 225.
    if (minf.memtotal < gib / 2) return 225;
    if (minf.memtotal < gib) return 545;
    if (minf.memtotal < 2 * gib) return 1295;
    return 1940;
}

void MemoryInfo::gc_Collect() {
    malloc_trim(0);
}
