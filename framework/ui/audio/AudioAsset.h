#pragma once

#include <string>

#include "base/Types.h"
#include "engine/audio/AudioSource.h"

enum class AudioSourceType { Music, SFX };
BOOST_DESCRIBE_ENUM(AudioSourceType, Music, SFX)

// Stoping is fading out towards Stop.
enum class AudioPlayState { Playing, Pause, Stoping, Stop };
BOOST_DESCRIBE_ENUM(AudioPlayState, Playing, Pause, Stoping, Stop)

// One sound that is playing: a sound source with the name of its clip, what it is played for, and its volume,
// which is the player's volume for its kind times its own scale. Its end is told on AudioPlayManager.
class AudioAsset {
public:
    Ref<AudioSource> audioSource;
    AudioSourceType sourceType = AudioSourceType::Music;
    std::string flag;  // the caller's, handed back at the end
    std::string assetName;
    int musicChannel = 0;
    float totleVolume = 1;
    float volumeScale = 1;
    AudioPlayState playState = AudioPlayState::Stop;
    bool isCallPreStop = false;

    float GetTotleVolume() const { return totleVolume; }
    void SetTotleVolume(float volume);
    float GetVolumeScale() const { return volumeScale; }
    void SetVolumeScale(float scale);
    // What it sounds like now; a fade moves only this.
    float GetVolume() const;
    void SetVolume(float volume);
    void ResetVolume() { SetVolume(GetMaxRealVolume()); }
    float GetMaxRealVolume() const { return totleVolume * volumeScale; }

    bool HasClip() const { return audioSource && audioSource->GetClip(); }
    bool IsPlay() const { return audioSource && audioSource->IsPlaying(); }
    AudioPlayState GetPlayState() const { return playState; }
    void SetPlayState(AudioPlayState state) { playState = state; }
    const std::string& GetAssetName();

    // Always from the start of the clip.
    void Play(float delay = 0);
    void Pause();
    void Stop();
    // Once a frame: notices the end.
    void CheckState();
    void ResetData();

private:
    void TellPreStop();
};
