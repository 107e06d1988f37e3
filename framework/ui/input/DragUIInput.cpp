/*
 * Sends the drags and presses on this window out as input events and receives them again as a
 * listener. The pointer handlers dispatch under the object's name, and InitEvent registers the
 * five virtual handlers under the same name, so a gesture reaches OnDragEvent and its siblings by
 * way of InputUIEventProxy. Before InitEvent, gestures are dispatched but not heard here.
 */
#include "framework/ui/input/DragUIInput.h"

#include "framework/ui/input/InputUIEventProxy.h"

void DragUIInput::OnBeginDrag(const PointerEventData& data) {
    // The name serves as window and component, with an empty parameter: an object "Pad" gives the
    // key "Pad.Pad..BeginDrag".
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchBeginDragEvent(name, name, "", data);
}

void DragUIInput::OnDrag(const PointerEventData& data) {
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchDragEvent(name, name, "", data);
}

void DragUIInput::OnEndDrag(const PointerEventData& data) {
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchEndDragEvent(name, name, "", data);
}

void DragUIInput::OnPointerDown(const PointerEventData&) {
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchMouseEvent(name, name, true, "");
}

void DragUIInput::OnPointerUp(const PointerEventData&) {
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchMouseEvent(name, name, false, "");
}

void DragUIInput::InitEvent(const std::string& UIEventKey) {
    // Otherwise a second call would overwrite the handles of the first five listeners while they
    // are still registered.
    RemoveEvents();
    m_UIEventKey = UIEventKey;
    // Read once here but anew at each gesture: an object renamed later dispatches under keys these
    // listeners don't have.
    const std::string name = GetGameObject()->GetName();
    m_begionDrag = InputUIEventProxy::GetOnBeginDragListener(m_UIEventKey, name, name,
                                                             {this, &DragUIInput::OnBeginDragEvent});
    m_onDrag =
        InputUIEventProxy::GetOnDragListener(m_UIEventKey, name, name, {this, &DragUIInput::OnDragEvent});
    m_endDrag = InputUIEventProxy::GetOnEndDragListener(m_UIEventKey, name, name,
                                                        {this, &DragUIInput::OnEndDragEvent});
    inputUIOnMouseEventDown = InputUIEventProxy::GetOnMouseListener(m_UIEventKey, name, name, true,
                                                                    {this, &DragUIInput::OnMouseDownEvent});
    inputUIOnMouseEventUp = InputUIEventProxy::GetOnMouseListener(m_UIEventKey, name, name, false,
                                                                  {this, &DragUIInput::OnMouseUpEvent});
}

void DragUIInput::RemoveEvents() {
    // InitEvent sets all five together, so the first stands for the rest, and a repeated call ends
    // here.
    if (!m_begionDrag) return;
    std::exchange(m_begionDrag, nullptr)->RemoveListener();
    std::exchange(m_onDrag, nullptr)->RemoveListener();
    std::exchange(m_endDrag, nullptr)->RemoveListener();
    std::exchange(inputUIOnMouseEventDown, nullptr)->RemoveListener();
    std::exchange(inputUIOnMouseEventUp, nullptr)->RemoveListener();
}

void DragUIInput::OnUIDestroy() {
    RemoveEvents();
    UIWindowBase::OnUIDestroy();
}
