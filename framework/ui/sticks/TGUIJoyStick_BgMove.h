#pragma once

#include "framework/ui/sticks/JoyStickControl.h"

// A joystick that comes along when the finger leaves its circle, and goes home when it is released.
class TGUIJoyStick_BgMove : public JoyStickControl {
public:
    Vector3 originalPos{-725.5f, -285.5f, 0};

    void OnDrag(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;
};
BOOST_DESCRIBE_STRUCT(TGUIJoyStick_BgMove, (JoyStickControl), (originalPos))
