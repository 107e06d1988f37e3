/*
 * Moves 30 small buffers between a free list and the queue of an OpenAL source. PlayFrom empties
 * the queue, seeks the reader and queues a few pieces before it starts the source; Feed takes back
 * what has been played and decodes up to three more.
 */
#include "engine/audio/AudioStream.h"

#include <AL/al.h>

namespace {

// Small pieces keep each frame's share short; together they bridge a stall of three seconds.
constexpr int c_piecesASecond = 10;
constexpr int c_bufferCount = 30;
constexpr int c_firstPieces = 5;
constexpr int c_mostPiecesAFrame = 3;

ALint Ask(ALuint source, ALenum property) {
    ALint value = 0;
    alGetSourcei(source, property, &value);
    return value;
}

}  // namespace

AudioStream::AudioStream(const AudioClip& clip, uint32_t source)
    : reader(clip),
      source(source),
      format(clip.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16),
      sampleRate(clip.sampleRate),
      buffers(c_bufferCount) {
    alGenBuffers(c_bufferCount, buffers.data());
    freeBuffers = buffers;
}

AudioStream::~AudioStream() {
    Stop();
    alDeleteBuffers(c_bufferCount, buffers.data());
}

void AudioStream::PlayFrom(float second) {
    // Asked before Stop, which ends the paused state.
    const bool isPaused = Ask(source, AL_SOURCE_STATE) == AL_PAUSED;
    Stop();
    reader.Seek(int64_t(double(second) * sampleRate));
    for (int i = 0; i < c_firstPieces; ++i)
        QueuePiece();
    alSourcePlay(source);
    if (isPaused) alSourcePause(source);
}

void AudioStream::Feed() {
    // Asked first: if the source stopped after this, pieces that it has played would be played again.
    const bool hasRunDry = Ask(source, AL_SOURCE_STATE) == AL_STOPPED;
    TakeBackPlayed();
    int queued = 0;
    while (queued < c_mostPiecesAFrame && QueuePiece())
        ++queued;
    // A source that has played its whole queue stops and does not resume by itself when more is
    // queued.
    if (hasRunDry && queued > 0) alSourcePlay(source);
}

bool AudioStream::QueuePiece() {
    if (freeBuffers.empty()) return false;
    // The extra frame makes up for the rounding down: 44100 Hz gives 4411 frames.
    const int frames = sampleRate / c_piecesASecond + 1;
    std::vector<int16_t> samples = reader.Read(frames);
    // An empty read means the end of the clip. If the read after the rewind is empty too, the
    // piece is given up, so a clip without samples cannot loop for ever.
    if (samples.empty() && isLooped) {
        reader.Seek(0);
        samples = reader.Read(frames);
    }
    if (samples.empty()) return false;
    alBufferData(freeBuffers.back(), format, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof(int16_t)), sampleRate);
    alSourceQueueBuffers(source, 1, &freeBuffers.back());
    freeBuffers.pop_back();
    return true;
}

void AudioStream::TakeBackPlayed() {
    for (ALint played = Ask(source, AL_BUFFERS_PROCESSED); played > 0; --played)
        alSourceUnqueueBuffers(source, 1, &freeBuffers.emplace_back());
}

void AudioStream::Stop() {
    alSourceStop(source);
    // Detaching the buffer of a stopped source empties its queue, so all buffers are free again.
    alSourcei(source, AL_BUFFER, 0);
    freeBuffers = buffers;
}
