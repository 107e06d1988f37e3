/*
 * Decodes a clip through libsndfile, which fetches the packed bytes by callbacks instead of from a
 * file on disk. The callbacks share one Input, whose position counts bytes, while Read and Seek
 * count frames.
 */
#include "engine/assets/SampleReader.h"

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "base/Error.h"

SampleReader::SampleReader(const AudioClip& clip) : input{clip.GetData()} {
    SF_VIRTUAL_IO access{GetInputSize, SeekInput, ReadInput, nullptr, TellInput};
    // The library keeps the address of input for later callbacks, so the reader has to stay where
    // it is.
    file = sf_open_virtual(&access, SFM_READ, &info, &input);
    const std::string problem = "the sound " + clip.GetName() + " is damaged: ";
    if (!file) throw Error(problem + sf_strerror(nullptr));
    if (info.channels == clip.channels && info.samplerate == clip.sampleRate) return;
    // The destructor doesn't run when a constructor throws, so the file is closed here.
    sf_close(file);
    throw Error(problem + "its format is not the one it was packed with");
}

SampleReader::~SampleReader() {
    sf_close(file);
}

std::vector<int16_t> SampleReader::Read(int frames) {
    std::vector<int16_t> samples(size_t(frames * info.channels));
    // Counts frames, not samples: if 100 are wanted of a stereo clip and 40 come, 80 samples
    // remain.
    const sf_count_t read = std::max<sf_count_t>(sf_readf_short(file, samples.data(), frames), 0);
    samples.resize(size_t(read * info.channels));
    return samples;
}

void SampleReader::Seek(int64_t frame) {
    sf_seek(file, std::clamp<sf_count_t>(frame, 0, info.frames), SEEK_SET);
}

// --- The file, as the library sees it

sf_count_t SampleReader::GetInputSize(void* input) {
    return sf_count_t(static_cast<Input*>(input)->data.GetSize());
}

sf_count_t SampleReader::TellInput(void* input) {
    return static_cast<Input*>(input)->at;
}

sf_count_t SampleReader::SeekInput(sf_count_t offset, int whence, void* input) {
    sf_count_t& at = static_cast<Input*>(input)->at;
    const sf_count_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? at : GetInputSize(input);
    // Keeping the position between 0 and the size means that ReadInput can't get a negative rest.
    at = std::clamp<sf_count_t>(base + offset, 0, GetInputSize(input));
    return at;
}

sf_count_t SampleReader::ReadInput(void* target, sf_count_t count, void* input) {
    auto& [data, at] = *static_cast<Input*>(input);
    count = std::min(count, GetInputSize(input) - at);
    std::memcpy(target, data.GetBytes().data() + at, size_t(count));
    at += count;
    return count;
}
