#include "engine/RegisterEngineTypes.h"

void RegisterEngineTypes() {
    RegisterSceneTypes();
    RegisterAssetTypes();
    RegisterRenderTypes();
    RegisterUiTypes();
    RegisterAnimationTypes();
}
