/*
 * Hands out the next piece of a music list whenever the last one has ended. Create subscribes the
 * sequence to the stop event, Excute names a piece and then waits, and the event with the matching
 * flag frees it for the next.
 */
#include "framework/ui/audio/RandomLoopMusicData.h"

#include <algorithm>

#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/util/random/EffectRandom.h"

Ptr<RandomLoopMusicData> RandomLoopMusicData::Create(const MusicRandomLoopData& data) {
    auto sequence = MakePtr<RandomLoopMusicData>();
    sequence->configData = data;
    sequence->flag = std::to_string(NextToken());  // no other sequence has it
    sequence->onStop = {sequence, &RandomLoopMusicData::OnMusicPlayComplete};
    AudioPlayManager::OnMusicStopCallBack += sequence->onStop;
    return sequence;
}

void RandomLoopMusicData::Close() {
    AudioPlayManager::OnMusicStopCallBack -= onStop;
}

void RandomLoopMusicData::OnMusicPlayComplete(const std::string& name, int, const std::string& stoppedFlag) {
    const std::vector<MusicPlayData>& datas = configData.musicDatas;
    if (stoppedFlag == flag &&
        std::any_of(datas.begin(), datas.end(), [&](const MusicPlayData& data) { return data.name == name; }))
        isPlaying = false;
}

// With loopTimes at -1 it never ends. Excute doesn't ask this itself.
bool RandomLoopMusicData::IsRunFinished() const {
    return configData.loopTimes != -1 && runTime >= configData.loopTimes;
}

// The caller must play the piece with this sequence's flag; otherwise isPlaying stays set and
// nothing follows.
const MusicPlayData* RandomLoopMusicData::Excute() {
    int count = int(configData.musicDatas.size());
    if (isPlaying || count == 0) return nullptr;
    isPlaying = true;
    int index = currentPlayIndex + 1;
    if (configData.isRandom && count > 1) {
        // Any but the present one: those after it, counted on from the start of the list.
        int others = currentPlayIndex < 0 ? count : count - 1;
        // With five pieces and index 2, a draw of 0 to 3 gives 3, 4, 0 or 1.
        index = (currentPlayIndex + 1 + EffectRandom::Range(0, others)) % count;
    } else if (configData.isRandom) {
        index = 0;
    } else if (index >= count) {
        ++runTime;
        index = 0;
    }
    currentPlayIndex = index;
    return &configData.musicDatas[size_t(index)];
}
