/*
 * Adds the looks to the joystick: center is enabled for the length of a drag and rotate turns with
 * the knob. The base class has to move the knob first, since the angle is read from its new place.
 */
#include "framework/ui/sticks/TGUIJoyStick_Ro.h"

#include <cmath>

#include "engine/ui/graphics/Image.h"

// The picture of the pointer is drawn this far from the x axis.
static constexpr float c_pictureAngle = 40;

void TGUIJoyStick_Ro::OnBeginDrag(const PointerEventData& data) {
    TGUIJoyStickBase::OnBeginDrag(data);
    center->SetEnabled(true);
}

void TGUIJoyStick_Ro::OnDrag(const PointerEventData& data) {
    TGUIJoyStickBase::OnDrag(data);
    Vector2 knob = content->GetAnchoredPosition();
    float angle = glm::degrees(std::atan2(knob.y, knob.x));
    // A knob straight up is at 90 degrees, so the picture is turned by 50.
    rotate->GetGameObject()->SetLocalEulerAngles({0, 0, angle - c_pictureAngle});
}

void TGUIJoyStick_Ro::OnEndDrag(const PointerEventData&) {
    // Unlike the base class, this sends no zero direction on release.
    Home(false);
    center->SetEnabled(false);
}
