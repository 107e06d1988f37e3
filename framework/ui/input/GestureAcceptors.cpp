/*
 * Measures how long a pointer stays down and reports each step of the press through OnLongPress.
 */
#include "framework/ui/input/GestureAcceptors.h"

#include "base/GameTime.h"

void LongPressAcceptor::OnPointerDown(const PointerEventData&) {
    isPress = true;
    OnLongPress(InputUIEventType::PressDown);
}

void LongPressAcceptor::EachFrame() {
    if (!isPress || isDispatch) return;
    m_Timer += GameTime::GetDeltaTime();
    // With the default of 1, a timer at exactly 1 still waits for the next frame.
    if (m_Timer <= LongPressTime) return;
    // Set even when nobody listens, which ends the counting for this press.
    isDispatch = true;
    if (!OnLongPress) return;
    isLongPress = true;
    OnLongPress(InputUIEventType::LongPress);
}

void LongPressAcceptor::OnPointerUp(const PointerEventData&) {
    // The handlers may close the window, and with it end this press.
    const bool wasLong = isLongPress;
    const InputUIEventLongPressCallBack callback = OnLongPress;
    ResetAcceptor();
    callback(InputUIEventType::PressUp);
    if (!wasLong) callback(InputUIEventType::Click);
}

void LongPressAcceptor::ResetAcceptor() {
    isLongPress = false;
    isPress = false;
    isDispatch = false;
    m_Timer = 0;
}
