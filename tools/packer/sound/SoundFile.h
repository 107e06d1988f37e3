#pragma once

#include <string>

#include "tools/packer/sound/Synthesizer.h"

// The bytes of a sound file with 16-bit samples: plain for short effects, which must start at once,
// compressed for music. Effects have one channel, so that they can also stand in the world.
std::string WriteSoundFile(const Sound& sound, bool isMusic);
