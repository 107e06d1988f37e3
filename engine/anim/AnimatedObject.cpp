/*
 * Gives clips a single float for each thing they can move: place, angles, scale, colour or the
 * active flag. Read fetches the present number, and Write replaces one component and keeps its
 * neighbours. Place, scale and colour are taken from the object at each call, but angles come from
 * the remembered copy, which starts at zero; so ReadAngles has to run before angles are used, or a
 * write to one axis resets the others.
 */
#include "engine/anim/AnimatedObject.h"

#include "engine/render/Drawable.h"
#include "engine/ui/RectTransform.h"

namespace {

// An object with a rectangle is placed by its anchored position, any other by its local one.
// SetPlace has to choose in the same way, or a number read and written back would move the object.
Vector3 GetPlace(const GameObject& object) {
    return object.GetRect() ? object.GetRect()->GetAnchoredPosition3D() : object.GetLocalPosition();
}

void SetPlace(GameObject& object, const Vector3& place) {
    if (object.GetRect())
        object.GetRect()->SetAnchoredPosition3D(place);
    else
        object.SetLocalPosition(place);
}

// Changes each Drawable on the object itself, not on its children. Each starts from its own
// colour, so a new alpha leaves differing tints alone. Read, in contrast, reports a single
// Drawable.
template <class F>
void ChangeColor(const GameObject& object, F&& change) {
    for (Component* component : object.GetComponents())
        if (auto* drawable = dynamic_cast<Drawable*>(component)) {
            Color color = drawable->GetColor();
            change(color);
            drawable->SetColor(color);
        }
}

}  // namespace

void AnimatedObject::ReadAngles() {
    if (object) angles = object->GetLocalEulerAngles();
}

float AnimatedObject::Read(AnimatedValue value) {
    // An animation whose target is missing or gone reads 0, and its writes do nothing.
    if (!object) return 0;
    auto color = [&] {
        Ref<Drawable> drawable = object->GetComponent<Drawable>();
        return drawable ? drawable->GetColor() : Color();
    };
    switch (value) {
        case AnimatedValue::X:
            return GetPlace(*object).x;
        case AnimatedValue::Y:
            return GetPlace(*object).y;
        case AnimatedValue::Z:
            return GetPlace(*object).z;
        case AnimatedValue::Angle:
            return angles.z;
        case AnimatedValue::AngleX:
            return angles.x;
        case AnimatedValue::AngleY:
            return angles.y;
        // One number cannot tell both axes, so x stands for them; writing Scale makes x and y
        // equal.
        case AnimatedValue::Scale:
        case AnimatedValue::ScaleX:
            return object->GetLocalScale().x;
        case AnimatedValue::ScaleY:
            return object->GetLocalScale().y;
        case AnimatedValue::Alpha:
            return color().a;
        case AnimatedValue::Red:
            return color().r;
        case AnimatedValue::Green:
            return color().g;
        case AnimatedValue::Blue:
            return color().b;
        case AnimatedValue::Active:
            return object->IsActiveSelf() ? 1 : 0;
    }
    return 0;
}

void AnimatedObject::Write(AnimatedValue value, float number) {
    if (!object) return;
    Vector3 place = GetPlace(*object), scale = object->GetLocalScale();
    switch (value) {
        case AnimatedValue::X:
            return SetPlace(*object, {number, place.y, place.z});
        case AnimatedValue::Y:
            return SetPlace(*object, {place.x, number, place.z});
        case AnimatedValue::Z:
            return SetPlace(*object, {place.x, place.y, number});
        case AnimatedValue::Angle:
            // The whole remembered triple goes out: with (0, 0, 350) held, an AngleX of 20 sends
            // (20, 0, 350).
            angles.z = number;
            return object->SetLocalEulerAngles(angles);
        case AnimatedValue::AngleX:
            angles.x = number;
            return object->SetLocalEulerAngles(angles);
        case AnimatedValue::AngleY:
            angles.y = number;
            return object->SetLocalEulerAngles(angles);
        case AnimatedValue::Scale:
            return object->SetLocalScale({number, number, scale.z});
        case AnimatedValue::ScaleX:
            return object->SetLocalScale({number, scale.y, scale.z});
        case AnimatedValue::ScaleY:
            return object->SetLocalScale({scale.x, number, scale.z});
        case AnimatedValue::Alpha:
            return ChangeColor(*object, [&](Color& color) { color.a = number; });
        case AnimatedValue::Red:
            return ChangeColor(*object, [&](Color& color) { color.r = number; });
        case AnimatedValue::Green:
            return ChangeColor(*object, [&](Color& color) { color.g = number; });
        case AnimatedValue::Blue:
            return ChangeColor(*object, [&](Color& color) { color.b = number; });
        case AnimatedValue::Active:
            // The number is a float, so it needs a threshold: 0.5 switches on, 0.49 off.
            return object->SetActive(number >= 0.5f);
    }
}
