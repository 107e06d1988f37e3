#pragma once

#include <deque>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "engine/scene/Component.h"

// Covers the whole screen, interface included, with black and uncovers it again: while nothing can be seen,
// the screens change. It follows real time.
class CameraFade : public Component {
public:
    enum class CameraFadeType { FadeIn, FadeOut };  // the cover comes; the cover goes

    // One step of a fade.
    struct CameraFadeData {
        CameraFadeType fadeType = CameraFadeType::FadeIn;
        bool isForceAlpha = false;
        float delay = 0;
        float fadeTime = 0;  // for the whole way
        CallBack<> completeCallBack;
        float tempFadeCaculateTime = 0;  // how far it is; alpha is its share of fadeTime

        void SetCameraFadeData(CameraFadeType type, bool isForced, float wait, float time,
                               const CallBack<>& callBack) {
            *this = {type, isForced, wait, time, callBack, time};
        }
    };
    // Reuses a spent step if there is one.
    static Ptr<CameraFadeData> GetCameraFadeData(CameraFadeType type, bool isForceAlpha, float delay,
                                                 float fadeTime, const CallBack<>& completeCallBack);

    // After every step that came to its end.
    inline static CallBack<> FadeCompleteCallBack;
    static bool IsFading() { return isFading; }
    static CameraFade& GetInstance();
    // Uncovers the screen at once.
    void Init() { alpha = 0; }

    static void FadeIn(float fadeTime, const CallBack<>& completeCallBack = nullptr,
                       bool isForceAlpha = false, float delay = 0);
    static void FadeOut(float fadeTime, const CallBack<>& completeCallBack = nullptr,
                        bool isForceAlpha = false, float delay = 0);
    static void FadeInToOut(float fadeInTime, float afterInDelayTime, float fadeOutTime,
                            const CallBack<>& afterFadeInCallback = nullptr,
                            const CallBack<>& afterFadeOutCallback = nullptr, float delay = 0,
                            bool isForceAlpha = false);

    // How much is covered, 0 to 1.
    float GetAlpha() const { return alpha; }

private:
    void EachFrame() override;
    void GuiFrame() override;

    void StartFade(std::deque<Ptr<CameraFadeData>> steps);
    void CompleteStep(float endAlpha);
    static void Retire(const Ptr<CameraFadeData>& step);

    inline static Ref<CameraFade> instance;
    inline static bool isFading = false;
    inline static std::deque<Ptr<CameraFadeData>> cacheData;
    std::deque<Ptr<CameraFadeData>> currentFadeDatas;
    float alpha = 0;
};
BOOST_DESCRIBE_STRUCT(CameraFade, (Component), ())
