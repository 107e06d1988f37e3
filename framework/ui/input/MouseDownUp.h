#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/scene/Component.h"
#include "framework/ui/input/InputUIEventProxy.h"

// A button in the world: presses on the collider of its object become input events under the object's name,
// so two at a time need names of their own.
class MouseDownUp : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    virtual void InitEvent(const std::string& UIEventKey);
    void DisposeEvent();
    virtual void OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>&) {}
    virtual void OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>&) {}

    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData& data) override;

private:
    void WhenDestroyed() override { DisposeEvent(); }

    std::string m_UIEventKey;
    Ptr<InputEventRegisterInfo<InputUIOnMouseEvent>> inputUIOnMouseEventDown;
    Ptr<InputEventRegisterInfo<InputUIOnMouseEvent>> inputUIOnMouseEventUp;
};
BOOST_DESCRIBE_STRUCT(MouseDownUp, (Component), ())
