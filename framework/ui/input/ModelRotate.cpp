/*
 * Turns pointer positions into steps of rotation: OnDrag takes the difference from the last
 * position and Rotate adds it to the object's y angle.
 */
#include "framework/ui/input/ModelRotate.h"

#include "engine/scene/GameObject.h"

void ModelRotate::OnDrag(const PointerEventData& data) {
    // (0, 0) stands for no position yet, so the first event only sets the start.
    if (mousePos == Vector2(0, 0)) {
        mousePos = data.position;
        return;
    }
    const Vector2 delta = data.position - mousePos;
    if (delta != Vector2(0, 0)) mousePos = data.position;
    Rotate(delta);
}

void ModelRotate::Rotate(Vector2 delta) {
    GameObject& object = *GetGameObject();
    // At speed 1, a drag of 10 to the right takes 10 off the y angle.
    object.SetLocalEulerAngles(object.GetLocalEulerAngles() + Vector3(0, -delta.x * rotateSpeed, 0));
}
