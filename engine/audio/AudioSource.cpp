/*
 * Runs a clip on its own clock and lets a voice from the mixer follow. EachFrame counts down the
 * delay, moves the time on by the unscaled step times the pitch, and decides when the clip wraps
 * or ends. An empty voice ignores what it is told, so this state runs on without a device.
 */
#include "engine/audio/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "engine/scene/GameObject.h"

void AudioSource::WhenEnabled() {
    if (playOnEnable) Play();
}

void AudioSource::WhenDisabled() {
    Stop();
}

void AudioSource::SetClip(const Ptr<AudioClip>& newClip) {
    if (newClip == clip) return;
    Stop();
    clip = newClip;
}

void AudioSource::SetLoop(bool isLooped) {
    loop = isLooped;
    voice.Set(GetSettings());
}

void AudioSource::SetVolume(float newVolume) {
    volume = newVolume;
    voice.Set(GetSettings());
}

void AudioSource::SetPitch(float newPitch) {
    pitch = newPitch;
    voice.Set(GetSettings());
}

void AudioSource::SetTime(float seconds) {
    time = clip ? std::clamp(seconds, 0.0f, clip->GetLength()) : 0;
    voice.Seek(float(time));
}

void AudioSource::Play(float newDelay) {
    if (!clip || !IsActiveAndEnabled()) return;
    voice.Stop();
    isPlaying = true;
    delay = newDelay;
    if (delay <= 0) StartVoice();
}

void AudioSource::StartVoice() {
    voice = AudioMixer::Start(clip, GetSettings(), float(time));
}

void AudioSource::Pause() {
    // The source goes back to the mixer, but time stays, so Play can take a new voice from there.
    voice.Stop();
    isPlaying = false;
}

void AudioSource::Stop() {
    Pause();
    time = 0;
}

void AudioSource::EachFrame() {
    if (!isPlaying) return;
    double step = GameTime::GetUnscaledDeltaTime();
    if (delay > 0) {
        delay -= step;
        if (delay > 0) return;
        // With 0.01 s of delay left and a step of 0.016 s, the clip gets the remaining 0.006 s.
        step = -delay;
        StartVoice();
    }
    time += step * pitch;
    if (spatialBlend > 0) voice.Set(GetSettings());
    double length = clip->GetLength();
    if (time < length) return;
    if (loop && length > 0) {
        // Keeps the overshoot: at a length of 2 s, 2.5 becomes 0.5. The voice loops by itself.
        time = std::fmod(time, length);
        return;
    }
    voice.Release();  // the sound card may be a moment behind
    isPlaying = false;
    time = 0;
}

void AudioSource::WhenPaused(bool isPaused) {
    if (isPlaying) voice.Pause(isPaused);
}

VoiceSettings AudioSource::GetSettings() const {
    return {volume, pitch, loop, spatialBlend, GetGameObject()->GetPosition()};
}

void AudioSource::PlayOneShot(const Ptr<AudioClip>& other, float volumeScale) {
    VoiceSettings settings = GetSettings();
    settings.volume *= volumeScale;
    settings.isLooped = false;
    // Without Release the temporary voice would stop the sound as it is destroyed.
    AudioMixer::Start(other, settings).Release();
}

void AudioSource::PlayAtPoint(const Ptr<AudioClip>& other, const Vector3& position, float volume) {
    AudioMixer::Start(other, {volume, 1, false, 1, position}).Release();
}
