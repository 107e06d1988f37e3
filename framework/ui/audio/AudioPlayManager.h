#pragma once

#include <memory>
#include <string>

#include "framework/ui/audio/Audio2DPlayer.h"
#include "framework/ui/audio/Audio3DPlayer.h"

// All music and all sound effects of the game, by the names of their clips. Music plays on channels: another
// piece on a channel fades the old one out and itself in; the same piece plays on. Screens leave the choice
// of music to AudioGroupSystem. A name that doesn't exist is logged and plays nothing.
//
//     AudioPlayManager::PlaySFX2D("SFX_UI_Click");
class AudioPlayManager : public Component {
public:
    static void Init();

    // --- Volumes, 0 to 1. What one hears is the total one times that of the kind.
    static float GetTotleVolume() { return totleVolume; }
    static void SetTotleVolume(float volume);
    static float GetMusicVolume() { return musicVolume; }
    static void SetMusicVolume(float volume);
    static float GetSFXVolume() { return sfxVolume; }
    static void SetSFXVolume(float volume);
    // Gives the players what the volumes amount to.
    static void SetMusicVolume();
    static void SetSFXVolume();
    // For the next start too.
    static void SaveVolume();

    // --- Told at the end of a sound, with its clip, channel and flag; PreStop a second before that.
    inline static CallBack<const std::string&, int, const std::string&> OnMusicStopCallBack;
    inline static CallBack<const std::string&, int, const std::string&> OnMusicPreStopCallBack;
    inline static CallBack<const std::string&, const std::string&> OnSFXStopCallBack;

    // --- The same everywhere
    static Ptr<AudioAsset> PlayMusic2D(const std::string& name, int channel, float volumeScale = 1,
                                       bool isLoop = true, float fadeTime = 0.5f, float delay = 0,
                                       const std::string& flag = "");
    static void PauseMusic2D(int channel, bool isPause, float fadeTime = 0.5f);
    static void PauseMusicAll2D(bool isPause, float fadeTime = 0.5f);
    static void StopMusic2D(int channel, float fadeTime = 0.5f);
    static void StopMusicAll2D();
    static void PlaySFX2D(const std::string& name, float volumeScale = 1, float delay = 0, float pitch = 1,
                          const std::string& flag = "");
    static void PauseSFXAll2D(bool isPause);

    // --- From an object or a place in the scene
    static Ptr<AudioAsset> PlayMusic3D(const Ref<GameObject>& owner, const std::string& audioName,
                                       int channel = 0, float volumeScale = 1, bool isLoop = true,
                                       float fadeTime = 0.5f, float delay = 0, const std::string& flag = "");
    static void PauseMusic3D(const Ref<GameObject>& owner, int channel, bool isPause, float fadeTime = 0.5f);
    static void PauseMusicAll3D(bool isPause, float fadeTime = 0.5f);
    static void StopMusic3D(const Ref<GameObject>& owner, int channel, float fadeTime = 0.5f);
    static void StopMusicOneAll3D(const Ref<GameObject>& owner);
    static void StopMusicAll3D();
    static void ReleaseMusic3D(const Ref<GameObject>& owner);
    static void ReleaseMusicAll3D();
    static void PlaySFX3D(const Ref<GameObject>& owner, const std::string& name, float delay = 0,
                          float volumeScale = 1);
    static void PlaySFX3D(const Vector3& position, const std::string& name, float delay = 0,
                          float volumeScale = 1);
    static void PauseSFXAll3D(bool isPause);
    static void ReleaseSFX3D(const Ref<GameObject>& owner);
    static void ReleaseSFXAll3D();

private:
    BOOST_DESCRIBE_CLASS(AudioPlayManager, (Component), (), (), ())

    void EachFrame() override;
    static Audio2DPlayer& Get2D();
    static Audio3DPlayer& Get3D();

    inline static std::unique_ptr<Audio2DPlayer> a2DPlayer;
    inline static std::unique_ptr<Audio3DPlayer> a3DPlayer;
    inline static float totleVolume = 1;
    inline static float musicVolume = 1;
    inline static float sfxVolume = 1;
};
