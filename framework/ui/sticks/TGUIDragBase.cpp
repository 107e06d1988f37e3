/*
 * Moves a knob by the steps of a drag within a radius measured at the start from the object's own
 * rectangle, and puts it home at the end.
 */
#include "framework/ui/sticks/TGUIDragBase.h"

#include "framework/ui/sticks/Knob.h"

void TGUIDragBase::MyStart() {
    mRadius = Knob::GetRadius(RectTransform::Of(*GetGameObject()), *content);
}

void TGUIDragBase::OnBeginDrag(const PointerEventData&) {
    canMove = true;
}

void TGUIDragBase::OnDrag(const PointerEventData& data) {
    Knob::Move(*content, data.delta, mRadius);
}

void TGUIDragBase::OnEndDrag(const PointerEventData&) {
    Knob::Home(*content);
}

Vector3 TGUIDragBase::GetDir() const {
    return Knob::GetDir(*content, mRadius);
}
