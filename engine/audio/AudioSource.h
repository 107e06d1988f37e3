#pragma once

#include "engine/assets/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/scene/Component.h"

// Plays one clip at a time on its object; several sources may sit on one object. Where a clip stands follows
// the game's unscaled clock and not the sound card, so a client without one, or a test, runs the same. A
// source that waits for its delay counts as playing.
class AudioSource : public Component {
public:
    const Ptr<AudioClip>& GetClip() const { return clip; }
    // A new clip stops what plays.
    void SetClip(const Ptr<AudioClip>& newClip);
    bool GetLoop() const { return loop; }
    void SetLoop(bool isLooped);
    // 1 is as recorded; above it is louder.
    float GetVolume() const { return volume; }
    void SetVolume(float newVolume);
    float GetPitch() const { return pitch; }
    void SetPitch(float newPitch);
    // 0 sounds the same everywhere, 1 comes from where the object is.
    float GetSpatialBlend() const { return spatialBlend; }
    void SetSpatialBlend(float blend) { spatialBlend = blend; }
    // Seconds from the start of the clip.
    float GetTime() const { return float(time); }
    void SetTime(float seconds);

    // From the present position; from the start when it had ended or was stopped.
    void Play(float delay = 0);
    void Pause();
    void Stop();
    bool IsPlaying() const { return isPlaying; }

    // Plays a clip once beside its own, as loud as this source times the scale.
    void PlayOneShot(const Ptr<AudioClip>& other, float volumeScale = 1);
    // Plays a clip once at a place in the world.
    static void PlayAtPoint(const Ptr<AudioClip>& other, const Vector3& position, float volume = 1);

private:
    BOOST_DESCRIBE_CLASS(AudioSource, (Component), (), (),
                         (clip, playOnEnable, loop, volume, pitch, spatialBlend))

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;
    void WhenPaused(bool isPaused) override;

    void StartVoice();
    VoiceSettings GetSettings() const;

    Ptr<AudioClip> clip;
    bool playOnEnable = false;
    bool loop = false;
    float volume = 1;
    float pitch = 1;
    float spatialBlend = 0;

    Voice voice;
    double time = 0;
    double delay = 0;
    bool isPlaying = false;
};
