#include "engine/assets/AudioClip.h"

#include "engine/assets/SampleReader.h"

// The data may claim any length; what counts is what comes out.
std::vector<int16_t> AudioClip::ReadSamples() const {
    constexpr int framesAtOnce = 16384;
    SampleReader reader(*this);
    std::vector<int16_t> samples;
    for (std::vector<int16_t> piece; !(piece = reader.Read(framesAtOnce)).empty();)
        samples.insert(samples.end(), piece.begin(), piece.end());
    return samples;
}
