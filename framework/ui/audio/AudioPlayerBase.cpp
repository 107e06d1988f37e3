/*
 * Plays clips on pooled sounds and moves their volume over time. Play, pause and stop requests for
 * music become fade records in fadeData, which UpdateFade advances on each call. What has to
 * happen at the end of a fade, such as pausing, stopping or starting the next piece, waits in the
 * record's callbacks. AddFade first completes the fade already running on the sound, so those
 * callbacks run early instead of getting lost. Finished records go to catcheData and released
 * sounds to audioAssetsPool, for reuse.
 */
#include "framework/ui/audio/AudioPlayerBase.h"

#include <algorithm>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/resources/ResourceManager.h"
#include "framework/resources/ResourcesConfigManager.h"

Ptr<AudioClip> AudioPlayerBase::GetAudioClip(const std::string& name) {
    Ptr<AudioClip> clip = ResourceManager::Load<AudioClip>(name);
    if (!clip) Logger::Error("Can not find AudioClip:" + name);
    return clip;
}

Ptr<AudioAsset> AudioPlayerBase::CreateAudioAssetByPool(GameObject* object, bool is3D,
                                                        AudioSourceType sourceType) {
    Ptr<AudioAsset> au;
    if (audioAssetsPool.empty()) {
        au = MakePtr<AudioAsset>();
    } else {
        au = audioAssetsPool.front();
        audioAssetsPool.pop_front();
        au->ResetData();
    }
    // Its last sound may have come from another object.
    if (au->audioSource && au->audioSource->GetGameObject() != object) au->audioSource->Destroy();
    if (!au->audioSource) au->audioSource = object->AddComponent<AudioSource>();
    au->audioSource->SetSpatialBlend(is3D ? 1.0f : 0.0f);
    au->sourceType = sourceType;
    au->SetTotleVolume(sourceType == AudioSourceType::Music ? musicVolume : sfxVolume);
    return au;
}

void AudioPlayerBase::DestroyAudioAssetByPool(const Ptr<AudioAsset>& au) {
    UnloadClip(*au);
    audioAssetsPool.push_back(au);
}

// Gives back one use of the clip. Without a clip it does nothing, so a second call in a row
// doesn't count down twice. The name is read while the clip is still set.
void AudioPlayerBase::UnloadClip(AudioAsset& au) {
    if (!au.HasClip()) return;
    std::string name = au.GetAssetName();
    au.audioSource->SetClip(nullptr);
    ResourceManager::DestoryAssetsCounter(name, 1);
}

void AudioPlayerBase::PlayClip(const Ptr<AudioAsset>& au, const std::string& audioName, bool isLoop,
                               float volumeScale, float delay, float pitch) {
    if (!ResourcesConfigManager::GetIsExitRes(audioName)) {
        Logger::Error("不存在音频：" + audioName);
        return;
    }
    // Must come before assetName is overwritten, as the old clip is given back by its name.
    UnloadClip(*au);
    au->assetName = audioName;
    Ptr<AudioClip> clip = GetAudioClip(audioName);
    if (!au->audioSource) return;
    au->audioSource->SetClip(clip);
    au->audioSource->SetLoop(isLoop);
    au->audioSource->SetPitch(pitch);
    au->SetVolumeScale(volumeScale);
    au->Play(delay);
}

// A piece already on its way in is left alone. The piece the sound already holds is faded in
// again, unless it is playing. Another piece gets a change-over: the old one fades out, PlayClip
// swaps the clip, and the new one fades in. With a fadeTime of 0.5 that takes 0.5 seconds down and
// 0.25 up; when nothing is playing, fadeTime is halved first.
void AudioPlayerBase::PlayMusicControl(const Ptr<AudioAsset>& au, const std::string& audioName, bool isLoop,
                                       float volumeScale, float delay, float fadeTime,
                                       const std::string& flag) {
    const std::string& coming = GetComingAssetName(au);
    if (coming == audioName) return;
    if (coming.empty() && au->GetAssetName() == audioName) {
        if (au->audioSource) au->audioSource->SetLoop(isLoop);
        if (au->playState == AudioPlayState::Playing) return;
        // Goes before Play: AddFade may still run the pause or stop that a running fade-out was to
        // end with, and that would silence the piece again.
        AddFade(au, VolumeFadeType::FadeIn, fadeTime, delay, flag, nullptr, nullptr);
        au->Play(0);
        return;
    }
    if (au->playState != AudioPlayState::Playing) fadeTime *= 0.5f;
    AddFade(au, VolumeFadeType::FadeOut2In, fadeTime, delay, flag, nullptr, [=] {
        // The fade goes on from its present volume: the new piece must not begin with a bang.
        float volume = au->GetVolume();
        PlayClip(au, audioName, isLoop, volumeScale, delay, 1);
        au->SetVolume(volume);
    });
    // Only now, since AddFade clears the name. The new record is the last in the list.
    fadeData.back()->nextAssetName = audioName;
}

void AudioPlayerBase::PauseMusicControl(const Ptr<AudioAsset>& au, bool isPause, float fadeTime) {
    if (isPause && !GetComingAssetName(au).empty()) {
        // The piece that is still to come takes its place, and waits there.
        CompleteFade(au);
        au->Pause();
    } else if (isPause && au->playState == AudioPlayState::Playing) {
        // Set at once, though the sound is paused only when the fade ends. A second pause request
        // then starts no new fade, and a resume in the meantime is recognised.
        au->playState = AudioPlayState::Pause;
        AddFade(au, VolumeFadeType::FadeOut, fadeTime, 0, {}, {au, &AudioAsset::Pause}, nullptr);
    } else if (!isPause && au->playState == AudioPlayState::Pause) {
        // In this order: the fade first completes the pause if that is still fading out.
        AddFade(au, VolumeFadeType::FadeIn, fadeTime, 0, {}, nullptr, nullptr);
        au->Play(0);
    }
}

void AudioPlayerBase::StopMusicControl(const Ptr<AudioAsset>& au, float fadeTime) {
    // A piece that has not begun yet never does.
    if (const size_t at = FindFade(au); at < fadeData.size()) fadeData[at]->fadeOutCompleteCallBack = nullptr;
    if (au->playState == AudioPlayState::Stop) return;
    // Left to AddFade, a pending pause would run after the state is set and could overwrite it.
    CompleteFade(au);
    au->playState = AudioPlayState::Stoping;
    AddFade(
        au, VolumeFadeType::FadeOut, fadeTime, 0, {},
        [=] {
            // The piece may have come to its own end meanwhile.
            if (au->playState != AudioPlayState::Stop) au->Stop();
        },
        nullptr);
}

// Empty when no change-over is under way.
const std::string& AudioPlayerBase::GetComingAssetName(const Ptr<AudioAsset>& au) const {
    static const std::string none;
    size_t at = FindFade(au);
    // The callback decides, not the name: FadeOut2In takes it out when the clip is swapped, while
    // nextAssetName stays filled. The result refers into the record, so it must be used before
    // AddFade reuses that.
    return at < fadeData.size() && fadeData[at]->fadeOutCompleteCallBack ? fadeData[at]->nextAssetName : none;
}

size_t AudioPlayerBase::FindFade(const Ptr<AudioAsset>& au) const {
    auto found = std::find_if(fadeData.begin(), fadeData.end(),
                              [&](const Ptr<VolumeFadeData>& data) { return data->au == au; });
    return size_t(found - fadeData.begin());
}

// The callbacks may start another fade on the same sound; that one is completed too.
void AudioPlayerBase::CompleteFade(const Ptr<AudioAsset>& au) {
    for (size_t at; (at = FindFade(au)) < fadeData.size();) {
        Ptr<VolumeFadeData> data = fadeData[at];
        // Taken off the list before its callbacks run, or a callback that adds a fade would find
        // it again. The callbacks are moved out first, because that same AddFade may reuse the
        // record. The volume stays where the fade had brought it.
        fadeData.erase(fadeData.begin() + ptrdiff_t(at));
        FadeCallBack fadeOutComplete = std::exchange(data->fadeOutCompleteCallBack, nullptr);
        FadeCallBack complete = std::exchange(data->fadeCompleteCallBack, nullptr);
        catcheData.push_back(data);
        fadeOutComplete(au);
        complete(au);
    }
}

void AudioPlayerBase::AddFade(const Ptr<AudioAsset>& au, VolumeFadeType fadeType, float fadeTime, float delay,
                              const std::optional<std::string>& flag,
                              const FadeCallBack& fadeCompleteCallBack,
                              const FadeCallBack& fadeOutCompleteCallBack) {
    CompleteFade(au);
    if (catcheData.empty()) catcheData.push_back(MakePtr<VolumeFadeData>());
    Ptr<VolumeFadeData> data = catcheData.front();
    catcheData.pop_front();
    fadeData.push_back(data);

    data->au = au;
    if (flag) au->flag = *flag;
    data->fadeType = fadeType;
    data->fadeCompleteCallBack = fadeCompleteCallBack;
    data->fadeOutCompleteCallBack = fadeOutCompleteCallBack;
    data->fadeTime = fadeTime > 0 ? fadeTime : 0.000001f;
    bool isIn = fadeType == VolumeFadeType::FadeIn;
    data->fadeState = isIn ? VolumeFadeStateType::FadeIn : VolumeFadeStateType::FadeOut;
    if (isIn)
        au->SetVolume(0);
    else if (!au->IsPlay())
        au->SetVolume(au->GetMaxRealVolume());  // what plays may still be fading in
    // A playing sound starts from its present volume: a fade-out from 0.4, with a full volume of
    // 0.8 and a fadeTime of 0.5, takes 0.25 seconds.
    data->tempVolume = au->GetVolume();
    data->nextAssetName.clear();
    data->delayTime = delay;
}

void AudioPlayerBase::UpdateFade() {
    if (fadeData.empty()) return;
    // Callbacks add and complete fades, so the pass runs over a copy that keeps its memory.
    deleteAssets = fadeData;
    for (const Ptr<VolumeFadeData>& data : deleteAssets) {
        // A copy, as a fade started by the callback may reuse the record and replace its au.
        Ptr<AudioAsset> au = data->au;
        size_t at = FindFade(au);
        // An earlier callback in this pass may have completed or replaced this fade.
        if (at == fadeData.size() || fadeData[at] != data) continue;
        bool isFinished = data->fadeType == VolumeFadeType::FadeIn    ? FadeIn(*data)
                          : data->fadeType == VolumeFadeType::FadeOut ? FadeOut(*data)
                                                                      : FadeOut2In(*data);
        if (!isFinished) continue;
        at = FindFade(au);
        fadeData.erase(fadeData.begin() + ptrdiff_t(at));
        data->fadeOutCompleteCallBack = nullptr;
        FadeCallBack complete = std::exchange(data->fadeCompleteCallBack, nullptr);
        catcheData.push_back(data);
        Guard("AudioPlayer fade:", [&] { complete(au); });
    }
    deleteAssets.clear();
}

bool AudioPlayerBase::FadeIn(VolumeFadeData& data) {
    float full = data.au->GetMaxRealVolume();
    if (!data.au->HasClip()) {
        data.au->SetVolume(full);
        data.tempVolume = 1;
        return true;
    }
    // Twice as fast as a fade-out of the same time.
    data.tempVolume += GameTime::GetUnscaledDeltaTime() * 2 * full / data.fadeTime;
    data.au->SetVolume(std::min(data.tempVolume, full));
    return data.tempVolume >= full;
}

// The cap at full matters most when full is 0: the step is then 0 as well, and only the cap brings
// tempVolume down to end the fade.
bool AudioPlayerBase::FadeOut(VolumeFadeData& data) {
    const float full = data.au->GetMaxRealVolume();
    if (data.au->HasClip())
        // The player may have turned the music down, or off, since the last frame.
        data.tempVolume =
            std::min(data.tempVolume, full) - GameTime::GetUnscaledDeltaTime() * full / data.fadeTime;
    else
        data.tempVolume = 0;
    data.au->SetVolume(std::max(data.tempVolume, 0.0f));
    return data.tempVolume <= 0;
}

// Delay lasts at least one update, even with a delayTime of 0. The change-over callback is taken
// out before it runs, and from then on the new piece counts as the present one and no longer as
// the coming one.
bool AudioPlayerBase::FadeOut2In(VolumeFadeData& data) {
    switch (data.fadeState) {
        case VolumeFadeStateType::FadeOut:
            if (FadeOut(data)) {
                data.fadeState = VolumeFadeStateType::Delay;
                FadeCallBack changeOver = std::exchange(data.fadeOutCompleteCallBack, nullptr);
                Guard("AudioPlayer fade:", [&] { changeOver(data.au); });
            }
            return false;
        case VolumeFadeStateType::Delay:
            data.delayTime -= GameTime::GetUnscaledDeltaTime();
            if (data.delayTime <= 0) data.fadeState = VolumeFadeStateType::FadeIn;
            return false;
        case VolumeFadeStateType::FadeIn:
            if (!FadeIn(data)) return false;
            data.fadeState = VolumeFadeStateType::Complete;
            return true;
        default:
            return false;
    }
}
