#pragma once

#include <string>
#include <vector>

#include "tools/packer/sound/SoundRecipe.h"

// A small synthesiser: layers of waves and noise with envelopes and filters, and a hall. Equal recipes give
// equal samples.

constexpr int c_sampleRate = 44100;

// Samples from -1 to 1, as many for the left as for the right side.
struct Sound {
    std::vector<float> left, right;

    void Resize(size_t count);
    size_t GetCount() const { return left.size(); }
};

namespace Synthesizer {

// "A4", "F#3", "Eb5" in Hertz; throws on anything else.
float GetPitch(const std::string& note);
// "C" is 0, "C#" and "Db" are 1, "B" is 11.
int GetStep(const std::string& tone);

// Adds the layer to the sound, which grows when it must. In a loop, what reaches over the end goes on at the
// start.
void Play(Sound& sound, const SoundLayer& layer, float balance = 0, bool isLoop = false);

// The answer of a hall to the whole sound.
void AddRoom(Sound& sound, float amount, bool isLoop);

// Equal volumes are equally loud: the loudest so many seconds count, and peaks that stick out are rounded off.
void Level(Sound& sound, float volume, float seconds);

// The recipe itself; its "like" must be filled in already.
Sound Make(const SoundRecipe& recipe);

}  // namespace Synthesizer
