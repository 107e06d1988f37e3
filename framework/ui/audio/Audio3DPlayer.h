#pragma once

#include <map>

#include "framework/ui/audio/AudioPlayerBase.h"

// The same for sounds that come from an object in the scene. What belongs to an object ends with it.
class Audio3DPlayer : public AudioPlayerBase {
public:
    using AudioPlayerBase::AudioPlayerBase;

    void SetMusicVolume(float volume) override;
    void SetSFXVolume(float volume) override;

    Ptr<AudioAsset> PlayMusic(const Ref<GameObject>& owner, const std::string& audioName, int channel,
                              bool isLoop, float volumeScale, float delay, float fadeTime,
                              const std::string& flag);
    void PauseMusic(const Ref<GameObject>& owner, int channel, bool isPause, float fadeTime);
    void PauseMusicAll(bool isPause, float fadeTime);
    void StopMusic(const Ref<GameObject>& owner, int channel, float fadeTime);
    void StopMusicOneAll(const Ref<GameObject>& owner);
    void StopMusicAll();
    void ReleaseMusic(const Ref<GameObject>& owner);
    void ReleaseMusicAll();

    void PlaySFX(const Ref<GameObject>& owner, const std::string& name, float volumeScale, float delay);
    void PlaySFX(const Vector3& position, const std::string& name, float volumeScale, float delay);
    void PauseSFXAll(bool isPause);
    void ReleaseSFX(const Ref<GameObject>& owner);
    void ReleaseSFXAll();

    void ClearMoreAudioAsset(const Ref<GameObject>& owner);
    // Once a frame.
    void ClearDestroyObjectData();

private:
    // What one object plays. Objects are told apart by their numbers, which are never used again.
    struct OwnerMusic {
        Ref<GameObject> owner;
        std::map<int, Ptr<AudioAsset>> channels;
    };
    struct OwnerSFX {
        Ref<GameObject> owner;
        std::vector<Ptr<AudioAsset>> sounds;
    };

    Ptr<AudioAsset> GetEmptyAudioAssetFromSFXList(const Ref<GameObject>& owner);
    Ptr<AudioAsset> FindMusic(const Ref<GameObject>& owner, int channel) const;
    static void DestroySource(AudioAsset& au);

    bool TakeOutIfEnded(int id, const Ptr<AudioAsset>& au);

    // A stop callback may release its owner's entry, so what runs one walks a copy.
    std::map<int, OwnerMusic> bgMusicDic;
    std::map<int, OwnerSFX> sfxDic;
};
