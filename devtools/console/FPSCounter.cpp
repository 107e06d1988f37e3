/*
 * Counts updates over unscaled time, so slow motion doesn't change the figure, and shows the last
 * result until the next is ready. In release mode nothing is hooked up.
 */
#include "devtools/console/FPSCounter.h"

#include "base/GameTime.h"
#include "base/Value.h"
#include "devtools/replay/DevelopReplayManager.h"
#include "engine/gui/Gui.h"
#include "framework/util/ApplicationCallbacks.h"

constexpr float calcRate = 0.5f;  // seconds a measurement

void FPSCounter::Init() {
    if (ApplicationCallbacks::GetAppMode() == AppMode::Release) return;
    ApplicationCallbacks::s_OnApplicationUpdate += {this, &FPSCounter::Update};
    DevelopReplayManager::s_ProfileGUICallBack += {this, &FPSCounter::Draw};
}

void FPSCounter::Update() {
    ++frameCount;
    rateDuration += GameTime::GetUnscaledDeltaTime();
    if (rateDuration <= calcRate) return;
    // Divided by the time really passed: 16 frames of 0.032 s take 0.512 s and give 31.
    fps = int(float(frameCount) / rateDuration);
    frameCount = 0;
    rateDuration = 0;
}

void FPSCounter::Draw() {
    Gui::Box(Concat("FPS：", fps), 20);
}
