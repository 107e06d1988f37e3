#include "tools/packer/sound/SoundFile.h"

#include <sndfile.h>

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "base/Error.h"

namespace {

struct Stream {
    std::string bytes;
    size_t at = 0;
};

sf_count_t GetSize(void* user) {
    return sf_count_t(static_cast<Stream*>(user)->bytes.size());
}
sf_count_t Tell(void* user) {
    return sf_count_t(static_cast<Stream*>(user)->at);
}
sf_count_t Seek(sf_count_t offset, int whence, void* user) {
    sf_count_t base = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(user) : GetSize(user);
    static_cast<Stream*>(user)->at = size_t(base + offset);
    return base + offset;
}
sf_count_t Write(const void* source, sf_count_t count, void* user) {
    auto* stream = static_cast<Stream*>(user);
    stream->bytes.resize(std::max(stream->bytes.size(), stream->at + size_t(count)));
    std::memcpy(stream->bytes.data() + stream->at, source, size_t(count));
    stream->at += size_t(count);
    return count;
}

}  // namespace

std::string WriteSoundFile(const Sound& sound, bool isMusic) {
    Stream stream;
    SF_VIRTUAL_IO access{GetSize, Seek, nullptr, Write, Tell};
    SF_INFO info{};
    info.samplerate = c_sampleRate;
    info.channels = isMusic ? 2 : 1;
    info.format = isMusic ? SF_FORMAT_OGG | SF_FORMAT_VORBIS : SF_FORMAT_WAV | SF_FORMAT_PCM_16;
    SNDFILE* file = sf_open_virtual(&access, SFM_WRITE, &info, &stream);
    if (!file) throw Error(std::string("a sound can't be written: ") + sf_strerror(nullptr));
    std::vector<float> samples;
    for (size_t i = 0; i < sound.GetCount(); ++i) {
        samples.push_back(isMusic ? sound.left[i] : (sound.left[i] + sound.right[i]) / 2);
        if (isMusic) samples.push_back(sound.right[i]);
    }
    // The encoder puts a whole call on its stack.
    constexpr size_t most = 8192;
    for (size_t at = 0; at < samples.size(); at += most)
        sf_write_float(file, samples.data() + at, sf_count_t(std::min(most, samples.size() - at)));
    sf_close(file);
    return std::move(stream.bytes);
}
