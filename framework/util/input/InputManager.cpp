#include "framework/util/input/InputManager.h"

#include "framework/util/input/InputOperationEventProxy.h"

std::unordered_map<std::string, Ptr<IInputDispatcher>> InputManager::s_dispatcher;
InputEventCallBack InputManager::s_OnEventDispatch;

InputManager::Factories& InputManager::GetFactories() {
    static Factories s_factories;
    return s_factories;
}

void InputManager::Init() {
    InputOperationEventProxy::Init();
}

int InputManager::GetListenerCount() {
    size_t count = 0;
    for (const auto& [name, dispatcher] : s_dispatcher)
        count += dispatcher->GetListenerCount();
    return int(count);
}

Ptr<IInputDispatcher> InputManager::LoadDispatcher(const std::string& DispatcherName) {
    if (s_dispatcher.contains(DispatcherName)) throw Error(DispatcherName + " Dispatcher has exist!");
    const auto factory = GetFactories().find(DispatcherName);
    if (factory == GetFactories().end()) throw Error(DispatcherName + " is not dont have class!");
    const Ptr<IInputDispatcher> dispatcher = factory->second();
    dispatcher->m_OnAllEventDispatch = s_OnEventDispatch;
    s_dispatcher[DispatcherName] = dispatcher;
    return dispatcher;
}

Ptr<IInputDispatcher> InputManager::GetDispatcher(const std::string& DispatcherName) {
    const auto found = s_dispatcher.find(DispatcherName);
    return found == s_dispatcher.end() ? LoadDispatcher(DispatcherName) : found->second;
}

void InputManager::RemoveDispatcher(const std::string& DispatcherName) {
    s_dispatcher.erase(DispatcherName);
}

void InputManager::Dispatch(const std::string& eventName, const Ptr<IInputEventBase>& inputEvent) {
    GetDispatcher(eventName)->Dispatch(inputEvent);
}

void InputManager::AddListener(const std::string& eventName, const std::string& eventKey,
                               const InputEventHandle<IInputEventBase>& callback) {
    GetDispatcher(eventName)->AddListener(eventKey, callback);
}

void InputManager::RemoveListener(const std::string& eventName, const std::string& eventKey,
                                  const InputEventHandle<IInputEventBase>& callback) {
    GetDispatcher(eventName)->RemoveListener(eventKey, callback);
}

void InputManager::AddAllEventListener(const std::string& eventName, const InputEventCallBack& callback) {
    GetDispatcher(eventName)->m_OnAllEventDispatch += callback;
}

void InputManager::RemoveAllEventListener(const std::string& eventName, const InputEventCallBack& callback) {
    GetDispatcher(eventName)->m_OnAllEventDispatch -= callback;
}
