/*
 * Plays music and effects for scene objects through assets filed under the instance id of their
 * owner, music by channel and effects as a plain list. Starting a sound finds or makes its asset
 * there and hands it to the base class to play. ClearDestroyObjectData then polls the assets for
 * their end and drops entries whose owner is gone. Stopping music keeps its entry for reuse, while
 * the Release methods destroy the sources and remove it.
 */
#include "framework/ui/audio/Audio3DPlayer.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/ui/audio/AudioPlayManager.h"

namespace {

// The parameters are taken by value, since the coroutine may still be waiting when the caller's
// variables are gone.
Routine PlayAt(Ptr<AudioClip> clip, Vector3 position, float volume, float delay) {
    if (delay > 0) co_await WaitSeconds(delay);
    AudioSource::PlayAtPoint(clip, position, volume);
}

}  // namespace

void Audio3DPlayer::SetMusicVolume(float volume) {
    AudioPlayerBase::SetMusicVolume(volume);
    for (const auto& [id, music] : bgMusicDic)
        for (const auto& [channel, au] : music.channels)
            au->SetTotleVolume(volume);
}

void Audio3DPlayer::SetSFXVolume(float volume) {
    AudioPlayerBase::SetSFXVolume(volume);
    for (const auto& [id, effects] : sfxDic)
        for (const Ptr<AudioAsset>& au : effects.sounds)
            au->SetTotleVolume(volume);
}

// Looks up with find rather than [], so asking about an unknown object or channel adds no empty
// entry. A null owner, an object without music and an unused channel all give null.
Ptr<AudioAsset> Audio3DPlayer::FindMusic(const Ref<GameObject>& owner, int channel) const {
    if (!owner) return nullptr;
    auto music = bgMusicDic.find(owner->GetInstanceId());
    if (music == bgMusicDic.end()) return nullptr;
    auto found = music->second.channels.find(channel);
    return found == music->second.channels.end() ? nullptr : found->second;
}

Ptr<AudioAsset> Audio3DPlayer::PlayMusic(const Ref<GameObject>& owner, const std::string& audioName,
                                         int channel, bool isLoop, float volumeScale, float delay,
                                         float fadeTime, const std::string& flag) {
    if (!owner) {
        Logger::Error("can not play 3d player, owner is null");
        return nullptr;
    }
    OwnerMusic& music = bgMusicDic[owner->GetInstanceId()];
    music.owner = owner;
    // One asset serves a channel while the entry lives: a second piece on channel 0 takes over the
    // asset of the first.
    Ptr<AudioAsset>& entry = music.channels[channel];
    if (!entry) entry = CreateAudioAssetByPool(owner.Get(), true, AudioSourceType::Music);
    // A pointer of its own, because entry refers into the map and would dangle if the object's
    // entry were released during PlayMusicControl.
    Ptr<AudioAsset> au = entry;
    au->musicChannel = channel;
    PlayMusicControl(au, audioName, isLoop, volumeScale, delay, fadeTime, flag);
    return au;
}

void Audio3DPlayer::PauseMusic(const Ref<GameObject>& owner, int channel, bool isPause, float fadeTime) {
    if (!owner) Logger::Error("can not Pause , owner is null");
    if (Ptr<AudioAsset> au = FindMusic(owner, channel)) PauseMusicControl(au, isPause, fadeTime);
}

void Audio3DPlayer::PauseMusicAll(bool isPause, float fadeTime) {
    for (const auto& [id, music] : bgMusicDic)
        for (const auto& [channel, au] : music.channels)
            PauseMusicControl(au, isPause, fadeTime);
}

void Audio3DPlayer::StopMusic(const Ref<GameObject>& owner, int channel, float fadeTime) {
    if (Ptr<AudioAsset> au = FindMusic(owner, channel)) StopMusicControl(au, fadeTime);
}

void Audio3DPlayer::StopMusicOneAll(const Ref<GameObject>& owner) {
    if (!owner) return;
    const auto found = bgMusicDic.find(owner->GetInstanceId());
    if (found == bgMusicDic.end()) return;
    const OwnerMusic music = found->second;
    // StopMusic looks each channel up again, so one that went away during an earlier stop is
    // passed over.
    for (const auto& [channel, au] : music.channels)
        StopMusic(music.owner, channel, 0.5f);
}

void Audio3DPlayer::StopMusicAll() {
    for (const auto& [id, music] : std::map(bgMusicDic))
        StopMusicOneAll(music.owner);
}

void Audio3DPlayer::DestroySource(AudioAsset& au) {
    UnloadClip(au);
    if (au.audioSource) au.audioSource->Destroy();
}

void Audio3DPlayer::ReleaseMusic(const Ref<GameObject>& owner) {
    if (!owner) return;
    // Read before the stop, as a callback could destroy the owner and the id is still needed to
    // find the entry.
    const int id = owner->GetInstanceId();
    StopMusicOneAll(owner);
    // Taken out of the map before its sources are destroyed; the node is empty if a callback has
    // released the owner already.
    const auto music = bgMusicDic.extract(id);
    if (music.empty()) return;
    for (const auto& [channel, au] : music.mapped().channels)
        DestroySource(*au);
}

void Audio3DPlayer::ReleaseMusicAll() {
    while (!bgMusicDic.empty()) {
        ReleaseMusic(bgMusicDic.begin()->second.owner);
        // ReleaseMusic returns at once for an owner that is gone, so without this such an entry
        // would stay and the loop would never end.
        std::erase_if(bgMusicDic, [](const auto& entry) { return !entry.second.owner; });
    }
}

void Audio3DPlayer::PlaySFX(const Ref<GameObject>& owner, const std::string& name, float volumeScale,
                            float delay) {
    if (!owner) {
        Logger::Error("can not play 3d player, owner is null");
        return;
    }
    PlayClip(GetEmptyAudioAssetFromSFXList(owner), name, false, volumeScale, delay, 1);
    ClearMoreAudioAsset(owner);
}

void Audio3DPlayer::PlaySFX(const Vector3& position, const std::string& name, float volumeScale,
                            float delay) {
    if (!ResourcesConfigManager::GetIsExitRes(name)) {
        Logger::Error("不存在音频：" + name);
        return;
    }
    // Worked out once, before the delay: 0.5 overall, 0.8 for effects and a scale of 0.5 give 0.2.
    // The sound is in no list, so this player's later volume changes, pauses and releases do not
    // reach it.
    float volume = AudioPlayManager::GetTotleVolume() * AudioPlayManager::GetSFXVolume() * volumeScale;
    if (Ptr<AudioClip> clip = GetAudioClip(name)) kestro->StartRoutine(PlayAt(clip, position, volume, delay));
}

Ptr<AudioAsset> Audio3DPlayer::GetEmptyAudioAssetFromSFXList(const Ref<GameObject>& owner) {
    OwnerSFX& effects = sfxDic[owner->GetInstanceId()];
    effects.owner = owner;
    effects.sounds.push_back(CreateAudioAssetByPool(owner.Get(), true, AudioSourceType::SFX));
    return effects.sounds.back();
}

void Audio3DPlayer::PauseSFXAll(bool isPause) {
    for (const auto& [id, effects] : sfxDic)
        for (const Ptr<AudioAsset>& au : effects.sounds) {
            if (isPause)
                au->Pause();
            else
                au->Play(0);
        }
}

void Audio3DPlayer::ReleaseSFX(const Ref<GameObject>& owner) {
    if (!owner) return;
    auto effects = sfxDic.find(owner->GetInstanceId());
    if (effects == sfxDic.end()) return;
    for (const Ptr<AudioAsset>& au : effects->second.sounds)
        DestroySource(*au);
    sfxDic.erase(effects);
}

void Audio3DPlayer::ReleaseSFXAll() {
    for (const auto& [id, effects] : sfxDic)
        for (const Ptr<AudioAsset>& au : effects.sounds)
            DestroySource(*au);
    sfxDic.clear();
}

void Audio3DPlayer::ClearMoreAudioAsset(const Ref<GameObject>& owner) {
    const int id = owner->GetInstanceId();
    if (!sfxDic.contains(id)) return;
    for (const Ptr<AudioAsset>& au : std::vector(sfxDic.at(id).sounds)) {
        if (!TakeOutIfEnded(id, au)) continue;
        DestroySource(*au);
        DestroyAudioAssetByPool(au);
    }
}

void Audio3DPlayer::ClearDestroyObjectData() {
    // Goes first, so the loop below starts with living owners; music of a destroyed object is
    // dropped without a stop callback.
    std::erase_if(bgMusicDic, [](const auto& entry) { return !entry.second.owner; });
    // The id is checked before each asset, as the callback of an earlier one may have released the
    // whole entry.
    for (const auto& [id, music] : std::map(bgMusicDic))
        for (const auto& [channel, au] : music.channels)
            if (bgMusicDic.contains(id)) au->CheckState();

    std::erase_if(sfxDic, [](const auto& entry) { return !entry.second.owner; });
    for (const auto& [id, effects] : std::map(sfxDic))
        for (const Ptr<AudioAsset>& au : effects.sounds)
            if (TakeOutIfEnded(id, au)) DestroyAudioAssetByPool(au);
}

// The stop callback may play other sounds or release the owner, so the owner is looked up again after it.
bool Audio3DPlayer::TakeOutIfEnded(int id, const Ptr<AudioAsset>& au) {
    const auto isListed = [&] {
        return sfxDic.contains(id) && std::ranges::count(sfxDic.at(id).sounds, au) > 0;
    };
    if (isListed()) au->CheckState();
    // A callback may have started this asset again, so that its state is no longer Stop, or
    // released it, so that it is no longer listed. Both give false and the caller leaves it alone;
    // true means this very call removed it, so it is given back once.
    return au->playState == AudioPlayState::Stop && isListed() && std::erase(sfxDic.at(id).sounds, au) > 0;
}
