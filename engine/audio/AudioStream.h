#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/SampleReader.h"

// Plays a long clip on an OpenAL source by decoding it a little ahead. Decoded as a whole, a piece of music
// would take ten megabytes and stop the game for a tenth of a second.
class AudioStream {
public:
    // The source must be stopped and without a buffer, and is left so. A damaged clip throws.
    AudioStream(const AudioClip& clip, uint32_t source);
    ~AudioStream();

    void SetLooped(bool isOn) { isLooped = isOn; }
    // Starts at that position; a paused source stays paused.
    void PlayFrom(float second);
    // Once a frame: decodes further, and goes on if a long frame has let the source run dry.
    void Feed();

private:
    // False when there is no free buffer, or the clip has ended.
    bool QueuePiece();
    void TakeBackPlayed();
    void Stop();

    SampleReader reader;
    const uint32_t source;
    const int format;
    const int sampleRate;
    bool isLooped = false;
    std::vector<uint32_t> buffers;
    std::vector<uint32_t> freeBuffers;
};
