/*
 * Makes Component known to the Types registry under its C++ type.
 */
#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/scene/Component.h"

void RegisterSceneTypes() {
    Types::Register<Component>();
}
