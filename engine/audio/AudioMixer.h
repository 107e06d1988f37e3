#pragma once

#include <cstdint>

#include "base/Vectors.h"
#include "engine/assets/AudioClip.h"

struct VoiceSettings {
    float volume = 1;
    float pitch = 1;
    bool isLooped = false;
    float spatialBlend = 0;
    Vector3 position{0, 0, 0};
};

// One sound on its way to the speakers; nothing when the device is missing or busy. Ends with its owner.
class Voice {
public:
    Voice() = default;
    Voice(Voice&& other) noexcept;
    Voice& operator=(Voice&& other) noexcept;
    ~Voice();

    void Set(const VoiceSettings& settings);
    void Seek(float seconds);
    void Pause(bool isPaused);
    void Stop();
    // Lets it sound to its end without an owner.
    void Release();

private:
    friend class AudioMixer;
    uint32_t source = 0;
};

// The way to the sound card. Equal sounds that begin in the same frame share a cap, so nine coins at once
// are not nine times as loud. Without a device everything stays silent and goes on.
class AudioMixer {
public:
    static Voice Start(const Ptr<AudioClip>& clip, const VoiceSettings& settings, float fromSecond = 0);
    static bool HasDevice();
    // Once a frame: takes back voices that have ended, and samples of clips that are gone.
    static void Update();
};
