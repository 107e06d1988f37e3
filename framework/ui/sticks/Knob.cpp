/*
 * Holds a knob inside a circle around its anchor and turns its place into a direction. Nothing is
 * stored here: the place lives in the knob and the caller passes the radius.
 */
#include "framework/ui/sticks/Knob.h"

float Knob::GetRadius(const RectTransform& background, const RectTransform& knob) {
    // A background 200 wide and a knob 80 wide give 60, where their edges touch.
    return (background.GetWidth() - knob.GetWidth()) / 2;
}

Vector2 Knob::Move(RectTransform& knob, Vector2 delta, float radius) {
    Vector2 target = knob.GetAnchoredPosition() + delta;
    float distance = glm::length(target);
    // With radius 50, a target of (60, 80) has length 100 and ends up at (30, 40).
    knob.SetAnchoredPosition3D(Vector3(distance > radius ? target / distance * radius : target, 0));
    return target;
}

Vector3 Knob::GetDir(const RectTransform& knob, float radius) {
    Vector2 place = knob.GetAnchoredPosition();
    // Without a radius there is nothing to divide by, so the direction is zero.
    return radius > 0 ? Vector3(place.x / radius, 0, place.y / radius) : Vector3(0);
}
