#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/ui/RectTransform.h"

// A knob that is dragged inside a circle and snaps back when it is released. What the drag does is up to its
// subclasses.
class TGUIDragBase : public Component, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
public:
    float mRadius = 0;
    Ref<RectTransform> content;  // the knob
    bool canMove = true;

    void OnBeginDrag(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;
    Vector3 GetDir() const;
    virtual void ReHomePos() {}

protected:
    virtual void MyStart();

private:
    BOOST_DESCRIBE_CLASS(TGUIDragBase, (Component), (content), (), ())

    void WhenStarted() override { MyStart(); }
};
