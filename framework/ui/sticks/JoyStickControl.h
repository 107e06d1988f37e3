#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/ui/RectTransform.h"
#include "framework/ui/UIBase.h"

// What the joysticks on the screen have in common: a knob that follows the finger inside a circle, and a
// handler that is told its direction every frame while it is away from the middle. There is no dead zone.
class JoyStickControl : public UIBase, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
public:
    // x is sideways, z up; at most of length 1.
    using TGUIJoyStickHandle = CallBack<const Vector3&>;

    float mRadius = 0;
    Ref<RectTransform> content;  // the knob
    TGUIJoyStickHandle onJoyStick;
    bool canMove = true;  // whether it reports

    void OnBeginDrag(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    Vector3 GetDir() const;
    // Lets go of it.
    virtual void ReHomePos();

protected:
    JoyStickControl() = default;
    virtual void MyStart();
    void Home(bool isReported);

private:
    BOOST_DESCRIBE_CLASS(JoyStickControl, (UIBase), (content), (), ())

    void WhenStarted() override { MyStart(); }
    void EachFrame() override;
};
