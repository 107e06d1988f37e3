/*
 * Opens and closes the one OpenAL context that later calls act on, either on the default sound
 * card or on a loopback device that renders into memory. Only the choice between the two is kept
 * here; context and device are asked back from OpenAL. UseMemory has to come before Open, which
 * reads that choice once.
 */
#include "engine/audio/AudioDevice.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <cmath>

#include "base/Error.h"

static bool isMemory = false;

bool AudioDevice::Open() {
    constexpr ALCint memory[] = {ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_FREQUENCY,
                                 MemoryRate,
                                 0};
    ALCdevice* device = isMemory ? alcLoopbackOpenDeviceSOFT(nullptr) : alcOpenDevice(nullptr);
    ALCcontext* context = device ? alcCreateContext(device, isMemory ? memory : nullptr) : nullptr;
    return context && alcMakeContextCurrent(context);
}

void AudioDevice::Close() {
    ALCcontext* context = alcGetCurrentContext();
    if (!context) return;
    ALCdevice* device = alcGetContextsDevice(context);
    // A context must not be current when it is destroyed, and the device can close only after its
    // context is gone.
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
}

void AudioDevice::UseMemory() {
    isMemory = true;
}

std::vector<float> AudioDevice::Render(float seconds) {
    ALCcontext* context = alcGetCurrentContext();
    if (!isMemory || !context) throw Error("no sound has been played into memory");
    // Half a second is 22050 frames, so 44100 floats.
    std::vector<float> samples(2 * size_t(std::lround(seconds * MemoryRate)));
    alcRenderSamplesSOFT(alcGetContextsDevice(context), samples.data(), ALCsizei(samples.size() / 2));
    return samples;
}
