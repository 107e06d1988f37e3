/*
 * Keeps the play state of one sound in step with its source and tells AudioPlayManager when it
 * ends. Play, Pause and Stop set the state, while CheckState compares it with the source and calls
 * Stop itself once the source has run out. Volume changes go through ResetVolume, which puts the
 * source straight at its full level.
 */
#include "framework/ui/audio/AudioAsset.h"

#include <algorithm>

#include "framework/ui/audio/AudioPlayManager.h"

void AudioAsset::SetTotleVolume(float volume) {
    totleVolume = volume;
    ResetVolume();
}

void AudioAsset::SetVolumeScale(float scale) {
    volumeScale = std::clamp(scale, 0.0f, 1.0f);
    ResetVolume();
}

float AudioAsset::GetVolume() const {
    return audioSource ? audioSource->GetVolume() : 0;
}

void AudioAsset::SetVolume(float volume) {
    if (audioSource) audioSource->SetVolume(volume);
}

const std::string& AudioAsset::GetAssetName() {
    if (assetName.empty() && HasClip()) assetName = audioSource->GetClip()->GetName();
    return assetName;
}

void AudioAsset::Play(float delay) {
    if (!HasClip()) return;
    isCallPreStop = false;
    audioSource->SetTime(0);
    audioSource->Play(delay);
    playState = AudioPlayState::Playing;
}

void AudioAsset::Pause() {
    if (!HasClip() || !audioSource->IsPlaying()) return;
    audioSource->Pause();
    playState = AudioPlayState::Pause;
}

void AudioAsset::Stop() {
    if (audioSource) audioSource->Stop();
    playState = AudioPlayState::Stop;
    // Listeners may start the next sound on this very entry.
    std::string name = GetAssetName();
    std::string stoppedFlag = flag;
    if (sourceType == AudioSourceType::SFX) {
        AudioPlayManager::OnSFXStopCallBack(name, stoppedFlag);
        return;
    }
    // The early notice comes before the stop notice even when music is cut short.
    if (!isCallPreStop) TellPreStop();
    AudioPlayManager::OnMusicStopCallBack(name, musicChannel, stoppedFlag);
}

void AudioAsset::TellPreStop() {
    isCallPreStop = true;
    AudioPlayManager::OnMusicPreStopCallBack(GetAssetName(), musicChannel, flag);
}

void AudioAsset::CheckState() {
    // An end that has been told is not told again.
    if (playState == AudioPlayState::Stop) return;
    if (HasClip() && !isCallPreStop) {
        float length = audioSource->GetClip()->GetLength();
        // One second before the end: a 30-second clip gives notice at 29.
        if (length > 1 && audioSource->GetTime() >= length - 1) TellPreStop();
    }
    // A paused source is not playing either, but has not ended.
    if (!audioSource || (!audioSource->IsPlaying() && playState != AudioPlayState::Pause)) Stop();
}

void AudioAsset::ResetData() {
    assetName.clear();
    flag.clear();
    if (audioSource) audioSource->SetPitch(1);
}
