#pragma once

#include <string>

// How much the client holds just now. Taken in the main menu after each run, it shows what grows.
struct Census {
    int objects = 0;   // in the scene, the pools included
    int handlers = 0;  // of global events, the frame, status changes and language changes
    int timers = 0;
    int tweens = 0;
    int residentMegabytes = 0;

    static Census Take();
    std::string ToText() const;
};
