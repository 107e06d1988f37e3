/*
 * Moves the knob by the steps of a drag and passes its direction to onJoyStick each frame. The
 * radius is measured at the start, before which the knob has no room to move. canMove holds back
 * only these reports; the knob follows the finger either way.
 */
#include "framework/ui/sticks/JoyStickControl.h"

#include "base/Logger.h"
#include "framework/ui/sticks/Knob.h"

void JoyStickControl::MyStart() {
    mRadius = Knob::GetRadius(*GetRectTransform(), *content);
}

void JoyStickControl::OnBeginDrag(const PointerEventData&) {
    canMove = true;
}

void JoyStickControl::OnDrag(const PointerEventData& data) {
    Knob::Move(*content, data.delta, mRadius);
}

Vector3 JoyStickControl::GetDir() const {
    return Knob::GetDir(*content, mRadius);
}

void JoyStickControl::Home(bool isReported) {
    Knob::Home(*content);
    // The zero vector marks the release; EachFrame never sends one, as it skips a knob in the
    // middle.
    if (isReported) onJoyStick(Vector3(0));
}

void JoyStickControl::ReHomePos() {
    canMove = false;
    Home(true);
}

void JoyStickControl::EachFrame() {
    if (!onJoyStick || !canMove) return;
    Vector3 direction = GetDir();
    // This is the squared length, so the limit is 0.00001 of the radius; a radius of zero ends
    // here too.
    if (glm::dot(direction, direction) < 1e-10f) return;
    Guard(GetUIName() + " onJoyStick Exception: ", [&] { onJoyStick(direction); });
}
