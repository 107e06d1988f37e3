#include "framework/core/RegisterCoreTypes.h"

#include "framework/core/ApplicationManager.h"
#include "framework/core/IApplicationStatus.h"
#include "framework/core/KestroBehaviourExtend.h"

void RegisterCoreTypes() {
    Types::Register<IApplicationStatus>("IApplicationStatus");
    Types::Register<ApplicationManager>("ApplicationManager");
    Types::Register<AppModuleBase>("AppModuleBase");
    Types::Register<KestroBehaviourExtend>("KestroBehaviourExtend");
}
