#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/PackedAsset.h"

// A sound or a piece of music: 16-bit samples, kept as the sound file they were packed in.
class AudioClip : public PackedAsset {
public:
    int channels = 1;
    int sampleRate = 44100;
    int frameCount = 0;  // samples of one channel

    float GetLength() const { return float(frameCount) / float(sampleRate); }
    // Interleaved, decoded anew at each call. Damaged data throws an Error with the clip's name.
    std::vector<int16_t> ReadSamples() const;
    size_t GetMemorySize() const override { return sizeof(*this) + GetData().GetSize(); }

private:
    BOOST_DESCRIBE_CLASS(AudioClip, (PackedAsset), (channels, sampleRate, frameCount), (), ())
};
