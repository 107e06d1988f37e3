#pragma once

#include "framework/ui/sticks/JoyStickControl.h"

// A joystick that tells its handler when it is released.
class TGUIJoyStickBase : public JoyStickControl {
public:
    void OnEndDrag(const PointerEventData&) override { Home(true); }
};
BOOST_DESCRIBE_STRUCT(TGUIJoyStickBase, (JoyStickControl), ())
