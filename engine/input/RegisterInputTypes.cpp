/*
 * Registers Collider and EventTrigger with Types, one call for each type.
 */
#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/input/Collider.h"
#include "engine/input/EventTrigger.h"

void RegisterInputTypes() {
    Types::Register<Collider>();
    Types::Register<EventTrigger>();
}
