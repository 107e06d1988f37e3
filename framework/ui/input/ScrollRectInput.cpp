/*
 * Detours scrolling through input events: a requested position is dispatched instead of applied,
 * and the listener registered by Init hands the position in the event to the base ScrollRect.
 */
#include "framework/ui/input/ScrollRectInput.h"

void ScrollRectInput::Init(const std::string& UIEventKey, int) {
    // An earlier listener goes first, so that one event does not set the position twice.
    Dispose();
    m_UIEventKey = UIEventKey;
    m_register = InputUIEventProxy::GetOnScrollListener(
        m_UIEventKey, GetGameObject()->GetName(), {this, &ScrollRectInput::OnSetContentAnchoredPosition});
}

void ScrollRectInput::Dispose() {
    if (m_register) std::exchange(m_register, nullptr)->RemoveListener();
}

void ScrollRectInput::SetContentAnchoredPosition(Vector2 position) {
    InputUIEventProxy::DispatchScrollEvent(m_UIEventKey, GetGameObject()->GetName(), "", position);
}

void ScrollRectInput::OnSetContentAnchoredPosition(const Ptr<InputUIOnScrollEvent>& e) {
    // Names the base class, because the override would dispatch a new event instead of moving the
    // content.
    ScrollRect::SetContentAnchoredPosition(e->m_pos);
}
