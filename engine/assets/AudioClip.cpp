#include "engine/assets/AudioClip.h"

#include <sndfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "base/Error.h"

namespace {

struct Stream {
    std::string_view bytes;
    sf_count_t at = 0;
};

sf_count_t GetSize(void* user) {
    return static_cast<sf_count_t>(static_cast<Stream*>(user)->bytes.size());
}
sf_count_t Tell(void* user) {
    return static_cast<Stream*>(user)->at;
}

sf_count_t Seek(sf_count_t offset, int whence, void* user) {
    auto* stream = static_cast<Stream*>(user);
    sf_count_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? stream->at : GetSize(user);
    stream->at = std::clamp<sf_count_t>(base + offset, 0, GetSize(user));
    return stream->at;
}

sf_count_t Read(void* target, sf_count_t count, void* user) {
    auto* stream = static_cast<Stream*>(user);
    count = std::min(count, GetSize(user) - stream->at);
    std::memcpy(target, stream->bytes.data() + stream->at, static_cast<std::size_t>(count));
    stream->at += count;
    return count;
}

}  // namespace

std::vector<std::int16_t> AudioClip::ReadSamples() const {
    Stream stream{GetData().GetBytes()};
    SF_VIRTUAL_IO access{GetSize, Seek, Read, nullptr, Tell};
    SF_INFO info{};
    SNDFILE* file = sf_open_virtual(&access, SFM_READ, &info, &stream);
    if (!file) throw Error("the sound " + GetName() + " is damaged: " + sf_strerror(nullptr));
    // The data may claim any length; what counts is what comes out.
    std::vector<std::int16_t> samples;
    std::vector<std::int16_t> piece(static_cast<std::size_t>(info.channels) * 16384);
    while (sf_count_t frames = sf_readf_short(file, piece.data(), 16384))
        samples.insert(samples.end(), piece.begin(), piece.begin() + frames * info.channels);
    bool fits = info.channels == channels && info.samplerate == sampleRate;
    sf_close(file);
    if (!fits)
        throw Error("the sound " + GetName() + " is damaged: its format is not the one it was packed with");
    return samples;
}
