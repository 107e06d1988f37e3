#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/GameObject.h"

enum class SoundType { Sound, Music };
BOOST_DESCRIBE_ENUM(SoundType, Sound, Music)

using AudioCallBack = CallBack<SoundType>;

// An older and simpler way to play sounds: one piece of music, and effects on idle sources. New code uses
// AudioPlayManager.
class AudioManager : public Component {
public:
    static Ref<AudioManager> GetInstance();
    static void Init();

    // 0 to 1. Music and effects also follow the global one.
    static float GetGlobalVolume() { return s_globalVolume; }
    static void SetGlobalVolume(float volume);
    static float GetMusicVolume() { return s_musicVolume; }
    static void SetMusicVolume(float volume);
    static float GetSoundVolume() { return s_soundVolume; }
    static void SetSoundVolume(float volume);

    inline static AudioCallBack s_OnMusicComplete;
    inline static AudioCallBack s_OnMusicVolumeChange;
    inline static AudioCallBack s_OnSoundVolumeChange;

    static void PlayMusic2D(const std::string& musicName, bool isLoop);
    static void StopMusic2D();
    static void PlaySound2D(const std::string& soundName) { PlaySound2D(soundName, 1, false); }
    static void PlaySound2D(const std::string& soundName, float pitch, bool isLoop);
    static void PlaySound2D(const std::string& soundName, float delay);
    // Prepares a source of the object; its caller starts it.
    static Ref<AudioSource> PlaySound3D(const std::string& soundName, const Ref<GameObject>& owner);

    static Ptr<AudioClip> GetAudioClip(const std::string& soundName);

private:
    BOOST_DESCRIBE_CLASS(AudioManager, (Component), (), (), ())

    void WhenCreated() override;
    void EachFrame() override;
    static Ref<AudioSource> FindIdle(const Ref<GameObject>& owner, const Ref<AudioSource>& except = nullptr);
    static Routine PlayLater(std::string soundName, float delay);
    static void Tell(const AudioCallBack& callBack, SoundType type);

    inline static Ref<AudioManager> s_instance;
    inline static float s_globalVolume = 1;
    inline static float s_musicVolume = 1;
    inline static float s_soundVolume = 1;

    Ref<AudioSource> music;
    std::vector<Ref<AudioSource>> sounds;  // that have been played and may still be heard
    bool isMusicPlaying = false;
};
