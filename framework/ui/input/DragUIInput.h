#pragma once

#include "engine/input/PointerEventData.h"
#include "framework/ui/UIWindowBase.h"

// A window that takes drags and presses on its own surface. Its gestures go through the input events under
// the name of its object, so two at a time need names of their own.
class DragUIInput : public UIWindowBase,
                    public IBeginDragHandler,
                    public IDragHandler,
                    public IEndDragHandler,
                    public IPointerDownHandler,
                    public IPointerUpHandler {
public:
    Ptr<InputEventRegisterInfo<InputUIOnBeginDragEvent>> m_begionDrag;
    Ptr<InputEventRegisterInfo<InputUIOnDragEvent>> m_onDrag;
    Ptr<InputEventRegisterInfo<InputUIOnEndDragEvent>> m_endDrag;
    Ptr<InputEventRegisterInfo<InputUIOnMouseEvent>> inputUIOnMouseEventDown;
    Ptr<InputEventRegisterInfo<InputUIOnMouseEvent>> inputUIOnMouseEventUp;

    void OnBeginDrag(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;
    void OnPointerDown(const PointerEventData& data) override;
    void OnPointerUp(const PointerEventData& data) override;

    // Subclasses call it when they set up; the handlers below work from then on.
    virtual void InitEvent(const std::string& UIEventKey);
    virtual void OnMouseDownEvent(const Ptr<InputUIOnMouseEvent>&) {}
    virtual void OnMouseUpEvent(const Ptr<InputUIOnMouseEvent>&) {}
    virtual void OnEndDragEvent(const Ptr<InputUIOnEndDragEvent>&) {}
    virtual void OnDragEvent(const Ptr<InputUIOnDragEvent>&) {}
    virtual void OnBeginDragEvent(const Ptr<InputUIOnBeginDragEvent>&) {}

    void OnUIDestroy() override;

private:
    void RemoveEvents();

    std::string m_UIEventKey;
};
BOOST_DESCRIBE_STRUCT(DragUIInput, (UIWindowBase), ())
