#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/GameObject.h"
#include "framework/ui/audio/AudioAsset.h"

enum class VolumeFadeType { FadeIn, FadeOut, FadeOut2In };
enum class VolumeFadeStateType { FadeIn, FadeOut, Delay, Complete };

// One sound whose volume is on its way.
struct VolumeFadeData {
    Ptr<AudioAsset> au;
    float fadeTime = 0;
    float tempVolume = 0;
    float delayTime = 0;
    VolumeFadeType fadeType = VolumeFadeType::FadeIn;
    VolumeFadeStateType fadeState = VolumeFadeStateType::FadeIn;
    CallBack<const Ptr<AudioAsset>&> fadeCompleteCallBack;
    CallBack<const Ptr<AudioAsset>&> fadeOutCompleteCallBack;
    std::string nextAssetName;  // of a change-over: what plays once the old piece has faded out
};

// What both players share: the pool of sounds, loading and giving back clips, changing and stopping music
// with fades. Fades follow the unscaled clock. A new fade on a sound completes the one before it at once.
class AudioPlayerBase {
public:
    using FadeCallBack = CallBack<const Ptr<AudioAsset>&>;

    explicit AudioPlayerBase(const Ref<Component>& host) : kestro(host) {}
    virtual ~AudioPlayerBase() = default;

    virtual void SetMusicVolume(float volume) { musicVolume = volume; }
    virtual void SetSFXVolume(float volume) { sfxVolume = volume; }
    float GetMusicVolume() const { return musicVolume; }
    float GetSFXVolume() const { return sfxVolume; }

    void UpdateFade();

protected:
    // Null, with a logged error, when there is no such clip.
    static Ptr<AudioClip> GetAudioClip(const std::string& name);
    Ptr<AudioAsset> CreateAudioAssetByPool(GameObject* object, bool is3D, AudioSourceType sourceType);
    void DestroyAudioAssetByPool(const Ptr<AudioAsset>& au);
    static void UnloadClip(AudioAsset& au);

    static void PlayClip(const Ptr<AudioAsset>& au, const std::string& audioName, bool isLoop,
                         float volumeScale, float delay, float pitch);
    void PlayMusicControl(const Ptr<AudioAsset>& au, const std::string& audioName, bool isLoop,
                          float volumeScale, float delay, float fadeTime, const std::string& flag);
    void PauseMusicControl(const Ptr<AudioAsset>& au, bool isPause, float fadeTime);
    void StopMusicControl(const Ptr<AudioAsset>& au, float fadeTime);

    // Without a flag the sound keeps the one it has.
    void AddFade(const Ptr<AudioAsset>& au, VolumeFadeType fadeType, float fadeTime, float delay,
                 const std::optional<std::string>& flag, const FadeCallBack& fadeCompleteCallBack,
                 const FadeCallBack& fadeOutCompleteCallBack);
    // Each answers whether it has ended.
    static bool FadeIn(VolumeFadeData& data);
    static bool FadeOut(VolumeFadeData& data);
    static bool FadeOut2In(VolumeFadeData& data);

    Ref<Component> kestro;  // the host; sounds that come from nowhere sit on its object
    float musicVolume = 1;
    float sfxVolume = 1;

private:
    const std::string& GetComingAssetName(const Ptr<AudioAsset>& au) const;
    size_t FindFade(const Ptr<AudioAsset>& au) const;
    void CompleteFade(const Ptr<AudioAsset>& au);

    std::deque<Ptr<AudioAsset>> audioAssetsPool;
    std::vector<Ptr<VolumeFadeData>> fadeData;  // one a sound at the most
    std::vector<Ptr<VolumeFadeData>> deleteAssets;
    std::deque<Ptr<VolumeFadeData>> catcheData;
};
