#pragma once

#include "tools/packer/sound/Synthesizer.h"

// Plays a piece of music from its recipe: the lead plays the tune; strings, choir, harp, bass and drums know what
// to do with its chords. The end leads into the start.
namespace Composer {

Sound Make(const MusicRecipe& recipe);

}  // namespace Composer
