/*
 * Makes AudioSource known to Types, the one type registered here.
 */
#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/audio/AudioSource.h"

void RegisterAudioTypes() {
    Types::Register<AudioSource>();
}
