#pragma once

#include "framework/ui/sticks/TGUIJoyStickBase.h"

class Image;

// A joystick with a pointer that turns towards the knob, and a middle that lights up while it is used.
class TGUIJoyStick_Ro : public TGUIJoyStickBase {
public:
    Ref<RectTransform> rotate;
    Ref<Image> center;

    void OnBeginDrag(const PointerEventData& data) override;
    void OnDrag(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;

private:
    BOOST_DESCRIBE_CLASS(TGUIJoyStick_Ro, (TGUIJoyStickBase), (rotate, center), (), ())
};
