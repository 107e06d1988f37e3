#include "framework/util/input/InputOperationEventProxy.h"

#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"

std::vector<Ptr<IInputOperationEventCreater>> InputOperationEventProxy::s_creates;

void InputOperationEventProxy::Init() {
    ApplicationCallbacks::s_OnApplicationUpdate += &InputOperationEventProxy::Update;
}

void InputOperationEventProxy::Update() {
    if (!IsActive()) return;
    // Over a copy: a creator may unload itself.
    const auto creates = s_creates;
    for (const auto& creater : creates)
        creater->EventTriggerLogic();
}

void InputOperationEventProxy::DispatchInputOperationEvent(
    const Ptr<IInputOperationEventBase>& inputOperationEventBase, const std::string& eventName) {
    if (IsActive()) InputManager::Dispatch(eventName, inputOperationEventBase);
}
