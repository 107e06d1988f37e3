/*
 * Hands out a fixed pool of OpenAL sources as Voice handles and takes them back. Start binds a
 * clip to a free source, as a buffer shared by the users of that clip or, for a long clip, as a
 * stream. Stop returns the source at once, while Release leaves it to Update, which collects it
 * when it has ended. They share one Device record, made by the first call that needs it, which
 * also hooks Update into the frame loop.
 */
#include "engine/audio/AudioMixer.h"

#include <AL/al.h>

#include <algorithm>
#include <map>
#include <utility>
#include <vector>

#include "base/Logger.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/AudioStream.h"
#include "engine/render/Camera.h"
#include "engine/scene/FrameLoop.h"

namespace {

constexpr int c_maxVoices = 48;
constexpr float c_maxGain = 16;
constexpr float c_longestWholeClip = 6;  // in seconds; longer ones are streamed

struct Samples {
    const AudioClip* clip;
    Weak<AudioClip> owner;
    ALuint buffer;
};

struct Started {
    const AudioClip* clip;
    ALuint source;
};

// Lives as long as the process: the sound thread may outlast every other object.
struct Device {
    bool isOpen = false;
    std::vector<ALuint> freeVoices;
    std::vector<ALuint> releasedVoices;
    std::vector<Samples> samples;
    std::map<ALuint, AudioStream> streams;  // by source
    std::vector<Started> startedNow;        // in this frame
};

// The record is made once, even when opening fails: the pool is then empty, and Start returns
// empty voices.
Device& Open() {
    static Device& opened = *[] {
        auto* made = new Device;
        made->isOpen = AudioDevice::Open();
        if (!made->isOpen) {
            Logger::Warning("there is no audio device; the game stays silent");
            return made;
        }
        made->freeVoices.resize(c_maxVoices);
        alGenSources(c_maxVoices, made->freeVoices.data());
        if (alGetError() != AL_NO_ERROR) made->freeVoices.clear();
        // OpenAL caps a source at a gain of 1 by default, so volumes above 1 would otherwise be
        // cut.
        for (ALuint source : made->freeVoices)
            alSourcef(source, AL_MAX_GAIN, c_maxGain);
        alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
        FrameLoop::At(FrameStep::Services) += &AudioMixer::Update;
        return made;
    }();
    return opened;
}

ALuint BufferOf(Device& device, const Ptr<AudioClip>& clip) {
    // The weak owner is checked beside the address, since a new clip may lie where a dead one was.
    for (const Samples& known : device.samples)
        if (known.clip == clip.get() && known.owner) return known.buffer;
    std::vector<int16_t> samples = clip->ReadSamples();
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    alBufferData(buffer, clip->channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof(int16_t)), clip->sampleRate);
    device.samples.push_back({clip.get(), clip, buffer});
    return buffer;
}

// A clip of exactly 6 seconds is still loaded whole.
void Attach(Device& device, ALuint source, const Ptr<AudioClip>& clip) {
    if (clip->GetLength() > c_longestWholeClip)
        device.streams.try_emplace(source, *clip, source);
    else
        alSourcei(source, AL_BUFFER, static_cast<ALint>(BufferOf(device, clip)));
}

// Null when the source plays a whole clip.
AudioStream* StreamOf(ALuint source) {
    const auto found = Open().streams.find(source);
    return found == Open().streams.end() ? nullptr : &found->second;
}

void GiveBack(Device& device, ALuint source) {
    // The stream goes first: its destructor stops the source and detaches the buffers before
    // deleting them. Without its entry in startedNow, a clip that was stopped can start again in
    // the same frame.
    device.streams.erase(source);
    std::erase_if(device.startedNow, [&](const Started& started) { return started.source == source; });
    alSourceStop(source);
    alSourcei(source, AL_BUFFER, 0);
    device.freeVoices.push_back(source);
}

}  // namespace

Voice::Voice(Voice&& other) noexcept : source(std::exchange(other.source, 0)) {}

Voice& Voice::operator=(Voice&& other) noexcept {
    // The old source moves into the other voice; if that is a temporary, its destructor stops the
    // sound.
    std::swap(source, other.source);
    return *this;
}

Voice::~Voice() {
    Stop();
}

void Voice::Stop() {
    if (source) GiveBack(Open(), std::exchange(source, 0));
}

void Voice::Release() {
    if (source) Open().releasedVoices.push_back(std::exchange(source, 0));
}

void Voice::Pause(bool isPaused) {
    if (source) (isPaused ? alSourcePause : alSourcePlay)(source);
}

void Voice::Seek(float seconds) {
    if (!source) return;
    if (AudioStream* stream = StreamOf(source)) return stream->PlayFrom(seconds);
    alSourcef(source, AL_SEC_OFFSET, seconds);
}

void Voice::Set(const VoiceSettings& settings) {
    if (!source) return;
    alSourcef(source, AL_GAIN, std::clamp(settings.volume, 0.0f, c_maxGain));
    alSourcef(source, AL_PITCH, std::max(settings.pitch, 0.01f));
    AudioStream* stream = StreamOf(source);
    if (stream) stream->SetLooped(settings.isLooped);
    // A looping source would repeat just the pieces in its queue, so a stream goes back to the
    // start in its reader instead.
    alSourcei(source, AL_LOOPING, settings.isLooped && !stream);
    // A flat sound stands at the listener's ear.
    alSourcei(source, AL_SOURCE_RELATIVE, settings.spatialBlend <= 0);
    Vector3 position = settings.spatialBlend <= 0 ? Vector3(0, 0, 0) : settings.position;
    // Update negates the listener's z as well; the two must agree, or distances and directions
    // come out wrong.
    alSource3f(source, AL_POSITION, position.x, position.y, -position.z);
    alSourcef(source, AL_ROLLOFF_FACTOR, settings.spatialBlend);
}

bool AudioMixer::HasDevice() {
    return Open().isOpen;
}

Voice AudioMixer::Start(const Ptr<AudioClip>& clip, const VoiceSettings& settings, float fromSecond) {
    Voice voice;
    Device& device = Open();
    if (!clip || !device.isOpen || device.freeVoices.empty()) return voice;
    // Equal waves would only add up to a louder one.
    if (std::ranges::count(device.startedNow, clip.get(), &Started::clip) > 0) return voice;
    // Noted before Attach, so a clip that cannot be loaded is not tried by every caller in the
    // same frame.
    device.startedNow.push_back({clip.get(), device.freeVoices.back()});

    if (!Guard("Sound: ", [&] { Attach(device, device.freeVoices.back(), clip); })) return voice;
    // The source leaves the pool only after Attach has succeeded; until then it is still free for
    // the next start.
    voice.source = device.freeVoices.back();
    device.freeVoices.pop_back();
    voice.Set(settings);
    voice.Seek(fromSecond);
    // A stream is already playing, because Seek went through PlayFrom.
    if (!StreamOf(voice.source)) alSourcePlay(voice.source);
    return voice;
}

void AudioMixer::Update() {
    Device& device = Open();
    device.startedNow.clear();
    // Streams are fed before the released voices are checked: one that ran dry in a long frame
    // plays again by then and is not taken for ended.
    for (auto& [source, stream] : device.streams)
        stream.Feed();
    std::erase_if(device.releasedVoices, [&](ALuint source) {
        ALint state = AL_STOPPED;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        if (state == AL_PLAYING) return false;
        GiveBack(device, source);
        return true;
    });
    std::erase_if(device.samples, [](const Samples& samples) {
        if (samples.owner) return false;
        // Clears any older error, so that the check below sees only that of the delete.
        alGetError();
        alDeleteBuffers(1, &samples.buffer);
        return alGetError() == AL_NO_ERROR;  // one that still sounds goes later
    });
    if (Ref<Camera> camera = Camera::GetMain()) {
        Vector3 ear = camera->GetGameObject()->GetPosition();
        alListener3f(AL_POSITION, ear.x, ear.y, -ear.z);
    }
}
