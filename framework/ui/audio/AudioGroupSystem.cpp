/*
 * Switches the background sound between named groups read from a JSON text. Play stops the loops
 * and music of the group before, then starts the fixed pieces of the new one and builds its loops.
 * While the state is Playing, EachFrame asks each loop whether something is due and starts it. The
 * groups and the state are static, but the running loops belong to the instance, so a new instance
 * begins with none.
 */
#include "framework/ui/audio/AudioGroupSystem.h"

#include "base/Logger.h"
#include "engine/scene/GameObject.h"
#include "framework/data/config/TextResources.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/util/json/JsonUtils.h"

void AudioGroupSystem::Init() {
    if (!instance) {
        instance = GameObject::Create("[AudioGroupSystem]")->AddComponent<AudioGroupSystem>();
        // A new instance has no running loops, so the group is forgotten as well; otherwise Play
        // would take the same key for already playing and return.
        currentAudioGroupData = nullptr;
        audioGroupPlayState = AudioGroupPlayState::Stoped;
    }
    if (isInit) return;
    // Set before reading, so a text that cannot be parsed leaves the dictionary empty and is not
    // read again.
    isInit = true;
    std::string text = TextResources::Read(ConfigName);
    auto groups = JsonUtils::FromJson<std::vector<AudioGroupData>>(text);
    audioGroupDataDic.clear();
    if (!groups) return;
    for (const AudioGroupData& group : *groups) {
        bool isNew = audioGroupDataDic.emplace(group.keyName, MakePtr<AudioGroupData>(group)).second;
        if (!isNew) throw Error("An audio group with this key exists already: " + group.keyName);
    }
}

void AudioGroupSystem::Play(const std::string& keyName, float fadeTime) {
    Init();
    // Only a playing group is left alone; the same key during a pause starts the group afresh.
    if (currentAudioGroupData && currentAudioGroupData->keyName == keyName &&
        audioGroupPlayState == AudioGroupPlayState::Playing)
        return;
    audioGroupPlayState = AudioGroupPlayState::Playing;
    instance->StopLoops();
    // Comes before the new music, because stopping goes by channel: if both groups use channel 0,
    // stopping later would silence the new piece.
    if (currentAudioGroupData) StopMusic(*currentAudioGroupData, fadeTime);

    auto found = audioGroupDataDic.find(keyName);
    currentAudioGroupData = found == audioGroupDataDic.end() ? nullptr : found->second;
    if (!currentAudioGroupData) {
        Logger::Error("AudioGroupSystem: there is no audio group: " + keyName);
        return;
    }
    for (const MusicPlayData& data : currentAudioGroupData->fixedMusicDatas)
        PlayMusicData(data);
    for (const SFXPlayData& data : currentAudioGroupData->fixedSFXDatas)
        PlaySFXData(data);
    instance->StartLoops(*currentAudioGroupData);
}

void AudioGroupSystem::StopMusic(const AudioGroupData& group, float fadeTime) {
    for (const MusicPlayData& data : group.fixedMusicDatas)
        AudioPlayManager::StopMusic2D(data.channel, fadeTime);
    for (const MusicRandomLoopData& sequence : group.loopMusicDatas)
        for (const MusicPlayData& data : sequence.musicDatas)
            AudioPlayManager::StopMusic2D(data.channel, fadeTime);
}

void AudioGroupSystem::StopLoops() {
    randomLoopSFXDatas.clear();
    for (const Ptr<RandomLoopMusicData>& sequence : randomLoopMusicDatas)
        sequence->Close();
    randomLoopMusicDatas.clear();
}

void AudioGroupSystem::StartLoops(const AudioGroupData& group) {
    for (const SFXRandomLoopData& data : group.sFXRandomLoopDatas)
        randomLoopSFXDatas.push_back(MakePtr<RandomLoopSFXData>(data));
    for (const MusicRandomLoopData& data : group.loopMusicDatas)
        randomLoopMusicDatas.push_back(RandomLoopMusicData::Create(data));
}

void AudioGroupSystem::Pause(bool isPause, float fadeTime) {
    // Stoped stays as it is; only Playing and Pause change places.
    if (isPause && audioGroupPlayState == AudioGroupPlayState::Playing)
        audioGroupPlayState = AudioGroupPlayState::Pause;
    else if (!isPause && audioGroupPlayState == AudioGroupPlayState::Pause)
        audioGroupPlayState = AudioGroupPlayState::Playing;
    if (currentAudioGroupData)
        for (const MusicPlayData& data : currentAudioGroupData->fixedMusicDatas)
            AudioPlayManager::PauseMusic2D(data.channel, isPause, fadeTime);
    AudioPlayManager::PauseSFXAll2D(isPause);
}

void AudioGroupSystem::PlayMusicData(const MusicPlayData& data, const std::string& flag) {
    AudioPlayManager::PlayMusic2D(data.name, data.channel, data.volume, data.isLoop, data.fadeTime,
                                  data.delay, flag);
}

void AudioGroupSystem::PlaySFXData(const SFXPlayData& data) {
    AudioPlayManager::PlaySFX2D(data.name, data.volume, data.delay, data.pitch);
}

void AudioGroupSystem::EachFrame() {
    if (audioGroupPlayState != AudioGroupPlayState::Playing) return;
    // The predicate also does the work: a finished loop is removed, any other may hand out an
    // effect, where null means nothing is due this frame.
    std::erase_if(randomLoopSFXDatas, [](const Ptr<RandomLoopSFXData>& loop) {
        if (loop->IsRunFinished()) return true;
        if (const SFXPlayData* effect = loop->Excute()) PlaySFXData(*effect);
        return false;
    });
    std::erase_if(randomLoopMusicDatas, [](const Ptr<RandomLoopMusicData>& sequence) {
        if (sequence->IsRunFinished()) {
            // Closed before it is dropped, as in StopLoops.
            sequence->Close();
            return true;
        }
        if (const MusicPlayData* data = sequence->Excute()) PlayMusicData(*data, sequence->flag);
        return false;
    });
}
