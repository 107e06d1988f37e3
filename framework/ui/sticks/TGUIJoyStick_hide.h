#pragma once

#include "framework/ui/sticks/JoyStickControl.h"

// A joystick that shows up where the screen is pressed. The component itself lies on the area that may be.
class TGUIJoyStick_hide : public JoyStickControl, public IPointerDownHandler {
public:
    Ref<RectTransform> bg;
    Ref<GameObject> rocker;  // all that is seen of it

    void OnPointerDown(const PointerEventData& data) override;
    void OnEndDrag(const PointerEventData& data) override;
    // Counted from the middle of the screen.
    static Vector3 ScreenPosToUIPos(Vector2 position);

protected:
    void MyStart() override;

private:
    BOOST_DESCRIBE_CLASS(TGUIJoyStick_hide, (JoyStickControl), (bg, rocker), (), ())
};
