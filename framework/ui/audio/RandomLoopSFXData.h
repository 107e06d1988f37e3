#pragma once

#include "framework/ui/audio/AudioGroupData.h"

// A noise that is heard now and then.
class RandomLoopSFXData {
public:
    explicit RandomLoopSFXData(const SFXRandomLoopData& data);

    // Once a frame. The effect that is due; null when none is.
    const SFXPlayData* Excute();
    bool IsRunFinished() const;
    void RandomTime();

    float currentTime = 0;  // until the next one
    int runTime = 0;
    SFXRandomLoopData configData;
};
