/*
 * Plays music on numbered channels and sound effects in a list, all on one game object. A channel
 * gets its asset at the first PlayMusic and keeps it for later pieces, while every effect takes an
 * asset from the pool. ClearMoreAudioAsset has to be called repeatedly: it updates the states of
 * all assets and gives the stopped effects back.
 */
#include "framework/ui/audio/Audio2DPlayer.h"

#include <algorithm>

void Audio2DPlayer::SetMusicVolume(float volume) {
    AudioPlayerBase::SetMusicVolume(volume);
    for (const auto& [channel, au] : bgMusicDic)
        au->SetTotleVolume(volume);
}

void Audio2DPlayer::SetSFXVolume(float volume) {
    AudioPlayerBase::SetSFXVolume(volume);
    for (const Ptr<AudioAsset>& au : sfxList)
        au->SetTotleVolume(volume);
}

Ptr<AudioAsset> Audio2DPlayer::PlayMusic(int channel, const std::string& audioName, bool isLoop,
                                         float volumeScale, float delay, float fadeTime,
                                         const std::string& flag) {
    // The lookup inserts a null entry for a new channel, and the next line must fill it, since the
    // loops over bgMusicDic use every asset unchecked.
    Ptr<AudioAsset>& entry = bgMusicDic[channel];
    if (!entry) entry = CreateAudioAssetByPool(kestro->GetGameObject(), false, AudioSourceType::Music);
    Ptr<AudioAsset> au = entry;
    au->musicChannel = channel;
    PlayMusicControl(au, audioName, isLoop, volumeScale, delay, fadeTime, flag);
    return au;
}

void Audio2DPlayer::PauseMusic(int channel, bool isPause, float fadeTime) {
    // Searches with find, because indexing would leave a null entry for a channel that never
    // played.
    auto found = bgMusicDic.find(channel);
    if (found != bgMusicDic.end()) PauseMusicControl(found->second, isPause, fadeTime);
}

void Audio2DPlayer::PauseMusicAll(bool isPause, float fadeTime) {
    for (const auto& [channel, au] : bgMusicDic)
        PauseMusicControl(au, isPause, fadeTime);
}

void Audio2DPlayer::StopMusic(int channel, float fadeTime) {
    auto found = bgMusicDic.find(channel);
    if (found != bgMusicDic.end()) StopMusicControl(found->second, fadeTime);
}

void Audio2DPlayer::StopMusicAll() {
    for (const auto& [channel, au] : bgMusicDic)
        StopMusicControl(au, 0.5f);
}

void Audio2DPlayer::PlaySFX(const std::string& name, float volumeScale, float delay, float pitch,
                            const std::string& flag) {
    Ptr<AudioAsset> au = GetEmptyAudioAssetFromSFXList();
    au->flag = flag;
    PlayClip(au, name, false, volumeScale, delay, pitch);
}

Ptr<AudioAsset> Audio2DPlayer::GetEmptyAudioAssetFromSFXList() {
    // Doesn't search the list for an idle asset; reuse goes through the pool, after
    // ClearMoreAudioAsset has returned the stopped ones.
    sfxList.push_back(CreateAudioAssetByPool(kestro->GetGameObject(), false, AudioSourceType::SFX));
    return sfxList.back();
}

void Audio2DPlayer::PauseSFXAll(bool isPause) {
    for (const Ptr<AudioAsset>& au : sfxList) {
        if (isPause)
            au->Pause();
        else
            au->Play(0);
    }
}

void Audio2DPlayer::ClearMoreAudioAsset() {
    // By index: who hears that one has ended may play another.
    for (size_t i = 0; i < sfxList.size(); ++i) {
        // Holds its own pointer, because a sound started during CheckState can make the vector
        // move its elements.
        Ptr<AudioAsset> au = sfxList[i];
        au->CheckState();
        if (au->playState == AudioPlayState::Stop) clearList.push_back(au);
    }
    // Removal waits until the walk is over. With b and c stopped in a, b, c, erasing b at index 1
    // would move c there, and the walk would go on at 2 and miss it.
    for (const Ptr<AudioAsset>& au : clearList) {
        DestroyAudioAssetByPool(au);
        std::erase(sfxList, au);
    }
    // clearList is a member, so entries left in it would be destroyed again on the next call.
    clearList.clear();
    // Music assets only have their state updated; a stopped one stays with its channel for the
    // next PlayMusic.
    for (const auto& [channel, au] : bgMusicDic)
        au->CheckState();
}
