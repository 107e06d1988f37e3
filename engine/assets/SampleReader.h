#pragma once

#include <sndfile.h>

#include <cstdint>
#include <vector>

#include "engine/assets/AudioClip.h"

// Decodes a clip's sound file piece by piece. It keeps the file's bytes alive, so it may outlast the clip.
class SampleReader {
public:
    // Damaged data throws an Error with the clip's name.
    explicit SampleReader(const AudioClip& clip);
    ~SampleReader();
    SampleReader(const SampleReader&) = delete;
    SampleReader& operator=(const SampleReader&) = delete;

    // The next samples, interleaved: fewer than asked for at the end of the file, and an empty list after it.
    std::vector<int16_t> Read(int frames);
    // A position beyond the end counts as the end.
    void Seek(int64_t frame);

private:
    struct Input {
        PackedData data;
        sf_count_t at = 0;
    };

    static sf_count_t GetInputSize(void* input);
    static sf_count_t TellInput(void* input);
    static sf_count_t SeekInput(sf_count_t offset, int whence, void* input);
    static sf_count_t ReadInput(void* target, sf_count_t count, void* input);

    Input input;
    SF_INFO info{};
    SNDFILE* file = nullptr;
};
