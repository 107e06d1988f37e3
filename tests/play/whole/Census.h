#pragma once

#include <map>
#include <string>
#include <vector>

// How much the client holds just now. Taken in the main menu after each run, it shows what grows.
struct Census {
    int objects = 0;      // in the scene
    int keptObjects = 0;  // those of them that wait in pools and closed windows
    int handlers = 0;     // of global events, the frame, status changes and language changes
    int listeners = 0;    // of buttons and other input; closed windows keep some
    int timers = 0;
    int tweens = 0;
    int residentMegabytes = 0;
    std::map<std::string, int> objectsByKind;  // by window, pooled template or root

    static Census Take();
    std::string ToText() const;

    // Tells a leak from a pool that fills: a pool reaches a new high now and then, a leak in most runs.
    // Returns the counts, of objects by kind and the others, that did so after the given number of runs.
    static std::vector<std::string> FindLeaks(const std::vector<Census>& censuses, size_t firstRuns);
};
