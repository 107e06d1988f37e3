#pragma once

#include <string>
#include <vector>

#include "base/Types.h"
#include "base/Vectors.h"

// The records of the text "AudioGroupConfig": what the music and the sounds of one mood of the game are.
// Loop counts of -1 are endless; times are seconds.

struct MusicPlayData {
    std::string name;
    float volume = 1;
    int channel = 0;
    float delay = 0;
    float fadeTime = 1;
    bool isLoop = true;
};
BOOST_DESCRIBE_STRUCT(MusicPlayData, (), (name, volume, channel, delay, fadeTime, isLoop))

// Pieces that play one after the other. They must not loop themselves, or the next never begins.
struct MusicRandomLoopData {
    int loopTimes = -1;
    bool isRandom = false;
    std::vector<MusicPlayData> musicDatas;
};
BOOST_DESCRIBE_STRUCT(MusicRandomLoopData, (), (loopTimes, isRandom, musicDatas))

struct SFXPlayData {
    std::string name;
    float volume = 1;
    float delay = 0;
    float pitch = 1;
};
BOOST_DESCRIBE_STRUCT(SFXPlayData, (), (name, volume, delay, pitch))

// Effects that are heard now and then, after a pause between x and y.
struct SFXRandomLoopData {
    int loopTimes = -1;
    Vector2 delayRange{0, 0};
    std::vector<SFXPlayData> SFXDatas;
};
BOOST_DESCRIBE_STRUCT(SFXRandomLoopData, (), (loopTimes, delayRange, SFXDatas))

struct AudioGroupData {
    std::string keyName;
    std::string description;
    std::vector<MusicPlayData> fixedMusicDatas;
    std::vector<MusicRandomLoopData> loopMusicDatas;
    std::vector<SFXPlayData> fixedSFXDatas;
    std::vector<SFXRandomLoopData> sFXRandomLoopDatas;
};
BOOST_DESCRIBE_STRUCT(AudioGroupData, (),
                      (keyName, description, fixedMusicDatas, loopMusicDatas, fixedSFXDatas,
                       sFXRandomLoopDatas))
