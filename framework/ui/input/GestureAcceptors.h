#pragma once

#include "base/Delegate.h"
#include "engine/input/PointerEventData.h"
#include "engine/scene/Component.h"
#include "framework/ui/input/InputUIEvents.h"

using InputUIEventLongPressCallBack = CallBack<InputUIEventType>;
using InputUIEventDragCallBack = CallBack<const PointerEventData&>;

// Tells taps from long presses. A quick tap reports PressDown, PressUp and Click; one that is held reports
// PressDown, LongPress as soon as the time is over, and PressUp.
class LongPressAcceptor : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    float LongPressTime = 1;
    InputUIEventLongPressCallBack OnLongPress;

    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData& data) override;
    void ResetAcceptor();

private:
    void WhenEnabled() override { ResetAcceptor(); }
    void EachFrame() override;

    float m_Timer = 0;
    bool isPress = false;
    bool isDispatch = false;
    bool isLongPress = false;
};
BOOST_DESCRIBE_STRUCT(LongPressAcceptor, (Component), (LongPressTime))

// Reports drags of its object to whoever registered.
class DragAcceptor : public Component, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
public:
    InputUIEventDragCallBack m_OnBeginDrag;
    InputUIEventDragCallBack m_OnDrag;
    InputUIEventDragCallBack m_OnEndDrag;

    void OnBeginDrag(const PointerEventData& data) override { m_OnBeginDrag(data); }
    void OnDrag(const PointerEventData& data) override { m_OnDrag(data); }
    void OnEndDrag(const PointerEventData& data) override { m_OnEndDrag(data); }
};
BOOST_DESCRIBE_STRUCT(DragAcceptor, (Component), ())
