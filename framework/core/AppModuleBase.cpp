/*
 * Names a module after its class and runs the hooks when it is switched.
 */
#include "framework/core/AppModuleBase.h"

#include "base/Logger.h"

std::string AppModuleBase::GetModuleName() const {
    const ClassInfo* info = Types::OfObject(*this);
    return info ? info->GetName() : "";
}

void AppModuleBase::SetEnable(bool isOn) {
    if (isOn == enable) return;
    Logger::Log(GetModuleName() + (isOn ? " Run OnEnable" : " Run OnDisable"));
    if (isOn)
        OnEnable();
    else
        OnDisable();
    // Stored last: during the hook GetEnable still gives the old state.
    enable = isOn;
}
