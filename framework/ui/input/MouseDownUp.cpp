/*
 * Sends presses on an object out as input events and registers the handlers that listen for such
 * events. The two halves meet only in InputUIEventProxy: the pointer methods never call the
 * handlers directly. InitEvent sets up the pair of listeners and DisposeEvent, which also runs on
 * destruction, takes them down.
 */
#include "framework/ui/input/MouseDownUp.h"

void MouseDownUp::InitEvent(const std::string& UIEventKey) {
    // Drops the pair of an earlier call, so that no handler stays registered twice.
    DisposeEvent();
    m_UIEventKey = UIEventKey;
    // The listeners are registered under the name of this moment, but presses read it afresh; a
    // rename calls for a new InitEvent.
    const std::string& name = GetGameObject()->GetName();
    inputUIOnMouseEventDown = InputUIEventProxy::GetOnMouseListener(m_UIEventKey, name, name, true,
                                                                    {this, &MouseDownUp::OnMouseDownEvent});
    inputUIOnMouseEventUp = InputUIEventProxy::GetOnMouseListener(m_UIEventKey, name, name, false,
                                                                  {this, &MouseDownUp::OnMouseUpEvent});
}

void MouseDownUp::DisposeEvent() {
    // The field is emptied before the removal, so a second call finds nothing to do.
    if (inputUIOnMouseEventDown) std::exchange(inputUIOnMouseEventDown, nullptr)->RemoveListener();
    if (inputUIOnMouseEventUp) std::exchange(inputUIOnMouseEventUp, nullptr)->RemoveListener();
}

void MouseDownUp::OnPointerDown(const PointerEventData&) {
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchMouseEvent(name, name, true, "");
}

void MouseDownUp::OnPointerUp(const PointerEventData&) {
    const std::string name = GetGameObject()->GetName();
    InputUIEventProxy::DispatchMouseEvent(name, name, false, "");
}
