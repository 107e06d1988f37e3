#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/ui/audio/AudioGroupData.h"
#include "framework/ui/audio/RandomLoopMusicData.h"
#include "framework/ui/audio/RandomLoopSFXData.h"

enum class AudioGroupPlayState { Playing, Pause, Stoped };

// The sound of the present screen as one named group: its music, pieces that follow one another, and noises
// heard now and then. Screens tell only the group's key; the text "AudioGroupConfig" says what it holds.
//
//     AudioGroupSystem::Play("Map_Shop");
class AudioGroupSystem : public Component {
public:
    static constexpr const char* ConfigName = "AudioGroupConfig";

    static void Init();

    // Fades over to that group. The one that plays already plays on; an unknown or empty key is logged and
    // leaves silence.
    static void Play(const std::string& keyName, float fadeTime = 0.6f);
    static void Pause(bool isPause, float fadeTime = 0.6f);

    static void PlayMusicData(const MusicPlayData& data, const std::string& flag = "");
    static void PlaySFXData(const SFXPlayData& data);

    // Null before the first Play and after an unknown key.
    static const Ptr<AudioGroupData>& GetCurrentAudioGroupData() { return currentAudioGroupData; }
    static AudioGroupPlayState GetPlayState() { return audioGroupPlayState; }
    static const std::unordered_map<std::string, Ptr<AudioGroupData>>& GetAudioGroupDataDic() {
        return audioGroupDataDic;
    }

private:
    BOOST_DESCRIBE_CLASS(AudioGroupSystem, (Component), (), (), ())

    void EachFrame() override;
    void StopLoops();
    void StartLoops(const AudioGroupData& group);
    static void StopMusic(const AudioGroupData& group, float fadeTime);

    inline static std::unordered_map<std::string, Ptr<AudioGroupData>> audioGroupDataDic;
    inline static Ptr<AudioGroupData> currentAudioGroupData;
    inline static AudioGroupPlayState audioGroupPlayState = AudioGroupPlayState::Stoped;
    inline static bool isInit = false;
    inline static Ref<AudioGroupSystem> instance;

    std::vector<Ptr<RandomLoopSFXData>> randomLoopSFXDatas;
    std::vector<Ptr<RandomLoopMusicData>> randomLoopMusicDatas;
};
