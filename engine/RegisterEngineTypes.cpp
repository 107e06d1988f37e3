/*
 * Runs the part registrations one after another, scene first and audio last.
 */
#include "engine/RegisterEngineTypes.h"

void RegisterEngineTypes() {
    RegisterSceneTypes();
    RegisterAssetTypes();
    RegisterRenderTypes();
    RegisterGraphicTypes();
    RegisterUiTypes();
    RegisterInputTypes();
    RegisterAnimationTypes();
    RegisterAudioTypes();
}
