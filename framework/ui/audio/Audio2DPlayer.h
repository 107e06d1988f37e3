#pragma once

#include <map>

#include "framework/ui/audio/AudioPlayerBase.h"

// Music on numbered channels, one piece a channel, and sound effects, as many at once as are played. They
// sound the same wherever one is.
class Audio2DPlayer : public AudioPlayerBase {
public:
    using AudioPlayerBase::AudioPlayerBase;

    void SetMusicVolume(float volume) override;
    void SetSFXVolume(float volume) override;

    Ptr<AudioAsset> PlayMusic(int channel, const std::string& audioName, bool isLoop, float volumeScale,
                              float delay, float fadeTime, const std::string& flag);
    void PauseMusic(int channel, bool isPause, float fadeTime);
    void PauseMusicAll(bool isPause, float fadeTime);
    void StopMusic(int channel, float fadeTime);
    void StopMusicAll();

    void PlaySFX(const std::string& name, float volumeScale, float delay, float pitch,
                 const std::string& flag);
    void PauseSFXAll(bool isPause);

    // Once a frame: takes back the effects that have ended.
    void ClearMoreAudioAsset();

private:
    Ptr<AudioAsset> GetEmptyAudioAssetFromSFXList();

    std::map<int, Ptr<AudioAsset>> bgMusicDic;
    std::vector<Ptr<AudioAsset>> sfxList;
    std::vector<Ptr<AudioAsset>> clearList;
};
