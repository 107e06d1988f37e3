/*
 * Turns pointer events and the interactable flag into one look for the graphics of the object and
 * those below it. The pointer handlers go through SetPressed, which like SetInteractable calls
 * ShowState only on a real change. ShowState walks the children only when the look differs from
 * the last one shown.
 */
#include "engine/ui/controls/Selectable.h"

#include "engine/ui/graphics/Graphic.h"

namespace {

// Controls inside this one show their own state.
void Shade(GameObject& object, const Color& tint, float grey) {
    for (Component* component : object.GetComponents())
        if (auto* graphic = dynamic_cast<Graphic*>(component)) graphic->SetShade(tint, grey);
    for (GameObject* child : object.GetChildren())
        if (!child->GetComponent<Selectable>()) Shade(*child, tint, grey);
}

}  // namespace

void Selectable::SetInteractable(bool isInteractable) {
    if (interactable == isInteractable) return;
    interactable = isInteractable;
    ShowState();
}

void Selectable::SetPressed(bool pressed) {
    if (isPressed == pressed) return;
    isPressed = pressed;
    ShowState();
}

void Selectable::OnPointerDown(const PointerEventData&) {
    SetPressed(true);
}
void Selectable::OnPointerUp(const PointerEventData&) {
    SetPressed(false);
}
void Selectable::OnPointerEnter(const PointerEventData& data) {
    // A pointer that slid off and comes back darkens the control again only if its press began on
    // this object.
    SetPressed(data.pressed == GetGameObject());
}
void Selectable::OnPointerExit(const PointerEventData&) {
    SetPressed(false);
}

void Selectable::WhenEnabled() {
    ShowState();
}
void Selectable::WhenDisabled() {
    SetPressed(false);
}

void Selectable::ShowState() {
    Look look;
    if (isPressed) look.tint = pressedTint;
    // This comes second so that the disabled tint replaces the pressed one.
    if (!interactable) {
        look.tint = disabledTint;
        look.grey = disabledGrey;
    }
    if (look == shownLook) return;
    shownLook = look;
    Shade(*GetGameObject(), look.tint, look.grey);
}
