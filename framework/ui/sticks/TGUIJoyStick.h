#pragma once

#include "framework/ui/sticks/JoyStickControl.h"

// A joystick whose handler simply hears no more when it is released.
class TGUIJoyStick : public JoyStickControl {
public:
    void OnEndDrag(const PointerEventData&) override {
        canMove = false;
        Home(false);
    }
};
BOOST_DESCRIBE_STRUCT(TGUIJoyStick, (JoyStickControl), ())
