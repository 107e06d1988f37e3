/*
 * Lets the whole stick follow a finger that leaves the circle: the knob stays on the edge and the
 * object moves until the knob lies under the pointer.
 */
#include "framework/ui/sticks/TGUIJoyStick_BgMove.h"

#include "engine/render/Screen.h"
#include "framework/ui/sticks/Knob.h"

void TGUIJoyStick_BgMove::OnDrag(const PointerEventData& data) {
    Vector2 target = Knob::Move(*content, data.delta, mRadius);
    float distance = glm::length(target);
    if (distance <= mRadius) return;
    // Counts from the middle of the screen: at 1920 by 1080, (960, 540) becomes (0, 0).
    Vector2 pointer = data.position - Vector2(Screen::GetWidth(), Screen::GetHeight()) / 2.0f;
    // With radius 50 and target (60, 80), the object goes (30, 40) short of the pointer, which is
    // the knob's own offset.
    GetGameObject()->SetLocalPosition(Vector3(pointer - target / distance * mRadius, 0));
}

void TGUIJoyStick_BgMove::OnEndDrag(const PointerEventData&) {
    GetGameObject()->SetLocalPosition(originalPos);
    Home(true);
}
