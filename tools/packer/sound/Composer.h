#pragma once

#include "tools/packer/sound/Synthesizer.h"

// Writes and plays a piece of music from its recipe: strings and choir hold the chords, a harp runs through
// them, a melody walks over them in phrases that come back. The end leads into the start.
namespace Composer {

Sound Make(const MusicRecipe& recipe);

}  // namespace Composer
