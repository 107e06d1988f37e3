#include "network/InputNetworkEventProxy.h"

#include "framework/util/input/InputManager.h"

InputNetworkEventProxy::Pool<InputNetworkMessageEvent, InputNetworkEventProxy::c_msgPoolSize>
    InputNetworkEventProxy::m_msgPool;
InputNetworkEventProxy::Pool<InputNetworkConnectStatusEvent, InputNetworkEventProxy::c_connectMsgPool>
    InputNetworkEventProxy::m_connectMsgPool;

template <class T, size_t size>
Ptr<T> InputNetworkEventProxy::Pool<T, size>::Take() {
    Ptr<T>& event = events[next];
    next = (next + 1) % size;
    if (!event) event = MakePtr<T>();
    event->Reset();
    return event;
}

void InputNetworkEventProxy::DispatchMessageEvent(const std::string& massageType, const JsonValue& data) {
    if (!IsActive()) return;
    const Ptr<InputNetworkMessageEvent> event = m_msgPool.Take();
    event->m_MessgaeType = massageType;
    event->SetData(data);
    InputManager::Dispatch("InputNetworkMessageEvent", event);
}

void InputNetworkEventProxy::DispatchStatusEvent(NetworkState status) {
    if (!IsActive()) return;
    const Ptr<InputNetworkConnectStatusEvent> event = m_connectMsgPool.Take();
    event->m_status = status;
    InputManager::Dispatch("InputNetworkConnectStatusEvent", event);
}
