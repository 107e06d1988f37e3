/*
 * Enters the framework's core classes, from the application statuses to the behaviours, in the
 * registry of Types.
 */
#include "framework/core/RegisterCoreTypes.h"

#include "framework/core/ApplicationManager.h"
#include "framework/core/IApplicationStatus.h"
#include "framework/core/KestroBehaviourExtend.h"

void RegisterCoreTypes() {
    Types::Register<IApplicationStatus>();
    Types::Register<ApplicationManager>();
    Types::Register<AppModuleBase>();
    Types::Register<KestroBehaviourExtend>();
}
