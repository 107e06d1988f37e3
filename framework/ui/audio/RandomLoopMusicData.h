#pragma once

#include <string>

#include "base/Delegate.h"
#include "framework/ui/audio/AudioGroupData.h"

// Pieces of music that follow one another, in their order or by chance. It hears of the end of its own pieces
// by their flag.
class RandomLoopMusicData {
public:
    // Stays subscribed until Close.
    static Ptr<RandomLoopMusicData> Create(const MusicRandomLoopData& data);

    // The piece that begins now; null when none does.
    const MusicPlayData* Excute();
    bool IsRunFinished() const;
    void Close();

    void OnMusicPlayComplete(const std::string& name, int channal, const std::string& stoppedFlag);

    std::string flag;
    int runTime = 0;  // passes through the list
    bool isPlaying = false;
    int currentPlayIndex = -1;
    MusicRandomLoopData configData;

private:
    CallBack<const std::string&, int, const std::string&> onStop;
};
