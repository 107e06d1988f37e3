/*
 * Counts down a random delay, then hands out one random effect and draws the next delay.
 */
#include "framework/ui/audio/RandomLoopSFXData.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/util/random/EffectRandom.h"

RandomLoopSFXData::RandomLoopSFXData(const SFXRandomLoopData& data) : configData(data) {
    RandomTime();
}

void RandomLoopSFXData::RandomTime() {
    currentTime = EffectRandom::Range(configData.delayRange.x, configData.delayRange.y);
}

bool RandomLoopSFXData::IsRunFinished() const {
    return configData.loopTimes != -1 && runTime >= configData.loopTimes;
}

// The call that brings currentTime down to 0 still returns null; the effect comes with the next
// one. An empty list counts a run too.
const SFXPlayData* RandomLoopSFXData::Excute() {
    if (currentTime > 0) {
        currentTime -= GameTime::GetDeltaTime();
        return nullptr;
    }
    ++runTime;
    Logger::Log("runTime:" + std::to_string(runTime));
    RandomTime();
    int count = int(configData.SFXDatas.size());
    if (count == 0) return nullptr;
    return &configData.SFXDatas[size_t(EffectRandom::Range(0, count))];
}
