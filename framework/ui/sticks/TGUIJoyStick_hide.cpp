/*
 * Hides the stick at the start, shows it at the place of a press and hides it again when a drag
 * ends.
 */
#include "framework/ui/sticks/TGUIJoyStick_hide.h"

#include "engine/render/Screen.h"
#include "framework/ui/sticks/Knob.h"

void TGUIJoyStick_hide::MyStart() {
    // Measured against bg, because this object's own rectangle is the touch area.
    mRadius = Knob::GetRadius(*bg, *content);
    rocker->SetActive(false);
}

Vector3 TGUIJoyStick_hide::ScreenPosToUIPos(Vector2 position) {
    // On a 1920 by 1080 screen, a press at (0, 0) gives (-960, -540).
    return Vector3(position - Vector2(Screen::GetWidth(), Screen::GetHeight()) / 2.0f, 0);
}

void TGUIJoyStick_hide::OnPointerDown(const PointerEventData& data) {
    rocker->SetActive(true);
    RectTransform::Of(*rocker).SetAnchoredPosition3D(ScreenPosToUIPos(data.position));
}

void TGUIJoyStick_hide::OnEndDrag(const PointerEventData&) {
    // Stops the reports of EachFrame until the next drag begins.
    canMove = false;
    Home(true);
    rocker->SetActive(false);
}
