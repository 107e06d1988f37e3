/*
 * Builds input events from gestures and the records that listen for them. A control's gesture goes
 * to a Dispatch method, which drops it while the proxy is inactive, and otherwise takes an event
 * from a pool, fills it and gives it to InputManager. The listener methods come in two kinds:
 * those that take a control return a record that also carries the function for dispatching, and
 * those that take only names register at once. Both ends build their key with the same GetEventKey
 * of the event class, so names and parameter must agree exactly.
 */
#include "framework/ui/input/InputUIEventProxy.h"

// An event of that class, filled with who it is about.
template <class M>
static Ptr<M> GetUIEvent(const std::string& UIName, const std::string& ComponentName,
                         const std::string& parm) {
    // Pooled events may have been used before, so Reset comes before the fields are filled. Values
    // that only one kind of event has are set by the caller afterwards.
    const Ptr<M> event = HeapObjectPool<M>::GetObject();
    event->Reset();
    event->m_name = UIName;
    event->m_compName = ComponentName;
    event->m_pram = parm;
    return event;
}

// Shared by the three steps of a drag, which differ only in their event class M and through it in
// their key.
template <class M>
static void DispatchDrag(const std::string& UIName, const std::string& ComponentName, const std::string& parm,
                         const PointerEventData& data) {
    // Asked before an event is taken from the pool, so a dropped gesture uses none.
    if (!IInputProxyBase::IsActive()) return;
    const Ptr<M> event = GetUIEvent<M>(UIName, ComponentName, parm);
    event->m_dragPosition = data.position;
    event->m_delta = data.delta;
    InputManager::Dispatch<M>(event);
}

void InputUIEventProxy::DispatchOnClickEvent(const std::string& UIName, const std::string& ComponentName,
                                             const std::string& parm) {
    if (!IsActive()) return;
    InputManager::Dispatch<InputUIOnClickEvent>(GetUIEvent<InputUIOnClickEvent>(UIName, ComponentName, parm));
}

void InputUIEventProxy::DispatchLongPressEvent(const std::string& UIName, const std::string& ComponentName,
                                               const std::string& parm, InputUIEventType type) {
    if (!IsActive()) return;
    const auto event = GetUIEvent<InputUILongPressEvent>(UIName, ComponentName, parm);
    // PressDown, LongPress, PressUp and Click all go to the same listener: this class leaves
    // m_type out of its key, so the step can be set freely here.
    event->m_type = type;
    InputManager::Dispatch<InputUILongPressEvent>(event);
}

void InputUIEventProxy::DispatchScrollEvent(const std::string& UIName, const std::string& ComponentName,
                                            const std::string& parm, Vector2 position) {
    if (IsActive())
        InputManager::Dispatch<InputUIOnScrollEvent>(GetOnScrollEvent(UIName, ComponentName, parm, position));
}

// Only fills an event: it neither asks IsActive nor dispatches, both of which DispatchScrollEvent
// does around it.
Ptr<InputUIOnScrollEvent> InputUIEventProxy::GetOnScrollEvent(const std::string& UIName,
                                                              const std::string& ComponentName,
                                                              const std::string& parm, Vector2 position) {
    const auto event = GetUIEvent<InputUIOnScrollEvent>(UIName, ComponentName, parm);
    event->m_pos = position;
    return event;
}

void InputUIEventProxy::DispatchBeginDragEvent(const std::string& UIName, const std::string& ComponentName,
                                               const std::string& parm, const PointerEventData& data) {
    DispatchDrag<InputUIOnBeginDragEvent>(UIName, ComponentName, parm, data);
}

void InputUIEventProxy::DispatchDragEvent(const std::string& UIName, const std::string& ComponentName,
                                          const std::string& parm, const PointerEventData& data) {
    DispatchDrag<InputUIOnDragEvent>(UIName, ComponentName, parm, data);
}

void InputUIEventProxy::DispatchEndDragEvent(const std::string& UIName, const std::string& ComponentName,
                                             const std::string& parm, const PointerEventData& data) {
    DispatchDrag<InputUIOnEndDragEvent>(UIName, ComponentName, parm, data);
}

void InputUIEventProxy::DispatchMouseEvent(const std::string& UIName, const std::string& ComponentName,
                                           bool isDown, const std::string& parm) {
    if (!IsActive()) return;
    const auto event = GetUIEvent<InputUIOnMouseEvent>(UIName, ComponentName, parm);
    event->m_isDown = isDown;
    // The key is made from m_type and not from m_isDown, so the two must be set together. With
    // m_isDown alone, a press could go out under the PressUp key.
    event->m_type = InputUIOnMouseEvent::TypeOfPress(isDown);
    InputManager::Dispatch<InputUIOnMouseEvent>(event);
}

// --- Records for UI elements

template <class Info, class Event>
static Ptr<Info> MakeInfo(const std::string& UIName, const std::string& ComponentName,
                          const std::string& parm, const InputEventHandle<Event>& callback) {
    const Ptr<Info> info = MakePtr<Info>();
    info->eventKey = Event::GetEventKey(UIName, ComponentName, parm);
    info->m_compName = ComponentName;
    info->m_parm = parm;
    info->callBack = callback;
    return info;
}

// The record holds both ends of a click: the callback with its event key, and m_OnClick, which
// dispatches an event of that same key. Both are made from the same three strings, so they can't
// drift apart.
Ptr<InputButtonClickRegisterInfo> InputUIEventProxy::GetOnClickListener(
    const Ref<Button>& button, const std::string& UIName, const std::string& ComponentName,
    const std::string& parm, const InputEventHandle<InputUIOnClickEvent>& callback) {
    const auto info = MakeInfo<InputButtonClickRegisterInfo>(UIName, ComponentName, parm, callback);
    info->m_button = button;
    // Captures copies of the strings, because the function runs long after the caller's arguments
    // may be gone.
    info->m_OnClick = [=] { DispatchOnClickEvent(UIName, ComponentName, parm); };
    return info;
}

Ptr<InputlongPressRegisterInfo> InputUIEventProxy::GetLongPressListener(
    const Ref<LongPressAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
    const std::string& parm, const InputEventHandle<InputUILongPressEvent>& callback) {
    const auto info = MakeInfo<InputlongPressRegisterInfo>(UIName, ComponentName, parm, callback);
    info->m_acceptor = acceptor;
    // The type is passed in with each call, so one function reports every step of the press.
    info->m_OnLongPress = [=](InputUIEventType type) {
        DispatchLongPressEvent(UIName, ComponentName, parm, type);
    };
    return info;
}

// Covers the first step of a drag only. A control that follows a whole drag needs three records,
// which can share one acceptor.
Ptr<InputBeginDragRegisterInfo> InputUIEventProxy::GetOnBeginDragListener(
    const Ref<DragAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
    const std::string& parm, const InputEventHandle<InputUIOnBeginDragEvent>& callback) {
    const auto info = MakeInfo<InputBeginDragRegisterInfo>(UIName, ComponentName, parm, callback);
    info->m_acceptor = acceptor;
    info->m_OnBeginDrag = [=](const PointerEventData& data) {
        DispatchBeginDragEvent(UIName, ComponentName, parm, data);
    };
    return info;
}

Ptr<InputDragRegisterInfo> InputUIEventProxy::GetOnDragListener(
    const Ref<DragAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
    const std::string& parm, const InputEventHandle<InputUIOnDragEvent>& callback) {
    const auto info = MakeInfo<InputDragRegisterInfo>(UIName, ComponentName, parm, callback);
    info->m_acceptor = acceptor;
    // The pointer data is only borrowed for the call; DispatchDrag copies position and delta into
    // the event.
    info->m_OnDrag = [=](const PointerEventData& data) {
        DispatchDragEvent(UIName, ComponentName, parm, data);
    };
    return info;
}

// Its key ends in EndDrag, so the moves before the release don't reach this callback.
Ptr<InputEndDragRegisterInfo> InputUIEventProxy::GetOnEndDragListener(
    const Ref<DragAcceptor>& acceptor, const std::string& UIName, const std::string& ComponentName,
    const std::string& parm, const InputEventHandle<InputUIOnEndDragEvent>& callback) {
    const auto info = MakeInfo<InputEndDragRegisterInfo>(UIName, ComponentName, parm, callback);
    info->m_acceptor = acceptor;
    info->m_OnEndDrag = [=](const PointerEventData& data) {
        DispatchEndDragEvent(UIName, ComponentName, parm, data);
    };
    return info;
}

// --- Registered at once

template <class Event>
static Ptr<InputEventRegisterInfo<Event>> RegisterNow(const std::string& key,
                                                      const InputEventHandle<Event>& callback) {
    // A record from the pool may have served another listener, so key and callback are both
    // replaced before AddListener puts it to use.
    const auto info = HeapObjectPool<InputEventRegisterInfo<Event>>::GetObject();
    info->eventKey = key;
    info->callBack = callback;
    info->AddListener();
    return info;
}

// The first string is ignored and the key has an empty parameter. "Pad" for both names listens to
// "Pad.Pad..BeginDrag"; an event dispatched with the parameter "3" has the key
// "Pad.Pad.3.BeginDrag" and is not heard.
Ptr<InputEventRegisterInfo<InputUIOnBeginDragEvent>> InputUIEventProxy::GetOnBeginDragListener(
    const std::string&, const std::string& UIName, const std::string& ComponentName,
    const InputEventHandle<InputUIOnBeginDragEvent>& callback) {
    return RegisterNow(InputUIOnBeginDragEvent::GetEventKey(UIName, ComponentName), callback);
}

// Has the same empty parameter in its key as the listener for the beginning of a drag.
Ptr<InputEventRegisterInfo<InputUIOnDragEvent>> InputUIEventProxy::GetOnDragListener(
    const std::string&, const std::string& UIName, const std::string& ComponentName,
    const InputEventHandle<InputUIOnDragEvent>& callback) {
    return RegisterNow(InputUIOnDragEvent::GetEventKey(UIName, ComponentName), callback);
}

Ptr<InputEventRegisterInfo<InputUIOnEndDragEvent>> InputUIEventProxy::GetOnEndDragListener(
    const std::string&, const std::string& UIName, const std::string& ComponentName,
    const InputEventHandle<InputUIOnEndDragEvent>& callback) {
    return RegisterNow(InputUIOnEndDragEvent::GetEventKey(UIName, ComponentName), callback);
}

// One record hears one direction: true listens to PressDown, false to PressUp. Whoever wants both
// calls this twice, as DragUIInput::InitEvent does.
Ptr<InputEventRegisterInfo<InputUIOnMouseEvent>> InputUIEventProxy::GetOnMouseListener(
    const std::string&, const std::string& UIName, const std::string& ComponentName, bool isDown,
    const InputEventHandle<InputUIOnMouseEvent>& callback) {
    return RegisterNow(InputUIOnMouseEvent::GetEventKey(UIName, ComponentName, isDown), callback);
}

// Hears what DispatchScrollEvent sends under these names with an empty parameter.
Ptr<InputEventRegisterInfo<InputUIOnScrollEvent>> InputUIEventProxy::GetOnScrollListener(
    const std::string& UIName, const std::string& ComponentName,
    const InputEventHandle<InputUIOnScrollEvent>& callback) {
    return RegisterNow(InputUIOnScrollEvent::GetEventKey(UIName, ComponentName), callback);
}
