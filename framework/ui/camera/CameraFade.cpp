/*
 * Draws a black cover over the screen and changes its alpha through a queue of timed steps. The
 * static calls build steps from a shared cache and hand them to StartFade, which first finishes
 * whatever was running; EachFrame then works on the front step, and GuiFrame draws the result. A
 * finished step goes back to the cache through Retire, which also runs its callback.
 */
#include "framework/ui/camera/CameraFade.h"

#include <algorithm>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/gui/Gui.h"
#include "engine/scene/GameObject.h"

CameraFade& CameraFade::GetInstance() {
    if (!instance) instance = GameObject::Create("[CameraFade]")->AddComponent<CameraFade>();
    return *instance;
}

void CameraFade::FadeIn(float fadeTime, const CallBack<>& completeCallBack, bool isForceAlpha, float delay) {
    GetInstance().StartFade(
        {GetCameraFadeData(CameraFadeType::FadeIn, isForceAlpha, delay, fadeTime, completeCallBack)});
}

void CameraFade::FadeOut(float fadeTime, const CallBack<>& completeCallBack, bool isForceAlpha, float delay) {
    GetInstance().StartFade(
        {GetCameraFadeData(CameraFadeType::FadeOut, isForceAlpha, delay, fadeTime, completeCallBack)});
}

void CameraFade::FadeInToOut(float fadeInTime, float afterInDelayTime, float fadeOutTime,
                             const CallBack<>& afterFadeInCallback, const CallBack<>& afterFadeOutCallback,
                             float delay, bool isForceAlpha) {
    // The wait in full black is the delay of the second step, so it starts only after the first
    // callback has run.
    GetInstance().StartFade(
        {GetCameraFadeData(CameraFadeType::FadeIn, isForceAlpha, delay, fadeInTime, afterFadeInCallback),
         GetCameraFadeData(CameraFadeType::FadeOut, isForceAlpha, afterInDelayTime, fadeOutTime,
                           afterFadeOutCallback)});
}

static void CallGuarded(const CallBack<>& callback) {
    Guard("CameraFade CallBack Exception: ", [&] { callback(); });
}

// Runs the callback of a step that has left the queue. The callback may already reuse the step.
void CameraFade::Retire(const Ptr<CameraFadeData>& step) {
    // The step is free before its callback runs. The callback is moved out first, so a fade
    // started inside it can fill the same step anew.
    cacheData.push_back(step);
    CallGuarded(std::exchange(step->completeCallBack, nullptr));
}

void CameraFade::StartFade(std::deque<Ptr<CameraFadeData>> steps) {
    // What the interrupted fade would have done happens now. Its callbacks may start fades of their own,
    // which this one interrupts in turn.
    const bool wasFading = !currentFadeDatas.empty();
    while (!currentFadeDatas.empty())
        for (const Ptr<CameraFadeData>& step : std::exchange(currentFadeDatas, {}))
            Retire(step);

    // There must be at least one step. The new steps left the cache before this call, so the
    // callbacks above cannot be handed the same ones.
    CameraFadeData& first = *steps.front();
    // A forced fade starts from its own beginning, open for FadeIn and black for FadeOut.
    // Otherwise it goes on from the present cover, and without a wait if it interrupts another.
    if (first.isForceAlpha)
        alpha = first.fadeType == CameraFadeType::FadeOut ? 1.f : 0.f;
    else if (wasFading)
        first.delay = 0;
    // Starts as far along as the cover already is: at alpha 0.5 a fade of 2 seconds starts at 1,
    // and has 1 second left in either direction.
    first.tempFadeCaculateTime = first.fadeTime * alpha;
    currentFadeDatas = std::move(steps);
    isFading = true;
}

void CameraFade::EachFrame() {
    if (currentFadeDatas.empty()) {
        // Cleared one frame after the last step, so IsFading still holds during that step's
        // callbacks.
        isFading = false;
        return;
    }
    CameraFadeData& step = *currentFadeDatas.front();
    const float passed = GameTime::GetUnscaledDeltaTime();
    if (step.delay > 0) {
        step.delay -= passed;
    } else if (step.fadeType == CameraFadeType::FadeIn) {
        // Tested before the division below, so a fadeTime of 0 ends here and never divides by
        // zero.
        if (step.tempFadeCaculateTime >= step.fadeTime) return CompleteStep(1);
        step.tempFadeCaculateTime += passed;
        alpha = step.tempFadeCaculateTime / step.fadeTime;
    } else {
        if (step.tempFadeCaculateTime <= 0) return CompleteStep(0);
        step.tempFadeCaculateTime -= passed;
        alpha = step.tempFadeCaculateTime / step.fadeTime;
    }
}

void CameraFade::CompleteStep(float endAlpha) {
    alpha = endAlpha;
    const Ptr<CameraFadeData> step = currentFadeDatas.front();
    // Taken off the queue before the callbacks, so that a fade started there does not retire this
    // step a second time.
    currentFadeDatas.pop_front();
    Retire(step);
    CallGuarded(FadeCompleteCallBack);
}

void CameraFade::GuiFrame() {
    if (alpha <= 0) return;
    // The last frame can overshoot: 2.01 of 2 seconds gives 1.005, hence the cap.
    Gui::DrawTexture({0, 0, Gui::GetWidth(), Gui::GetHeight()}, Texture::GetWhite(),
                     {0, 0, 0, std::min(alpha, 1.f)});
}

Ptr<CameraFade::CameraFadeData> CameraFade::GetCameraFadeData(CameraFadeType type, bool isForceAlpha,
                                                              float delay, float fadeTime,
                                                              const CallBack<>& completeCallBack) {
    if (cacheData.empty()) cacheData.push_back(MakePtr<CameraFadeData>());
    const Ptr<CameraFadeData> step = cacheData.front();
    cacheData.pop_front();
    // This sets the progress to the full time, which suits a FadeOut that follows a FadeIn.
    // StartFade sets it anew for the first step.
    step->SetCameraFadeData(type, isForceAlpha, delay, fadeTime, completeCallBack);
    return step;
}
