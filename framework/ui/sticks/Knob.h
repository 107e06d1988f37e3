#pragma once

#include "engine/ui/RectTransform.h"

// The part of a control that follows the finger within a circle around its home.
namespace Knob {

// Half the room that a background leaves for its knob.
float GetRadius(const RectTransform& background, const RectTransform& knob);
// Moves it on; a target outside the circle is pulled back to its edge. Gives the target as it was asked for.
Vector2 Move(RectTransform& knob, Vector2 delta, float radius);
inline void Home(RectTransform& knob) {
    knob.SetAnchoredPosition3D(Vector3(0));
}
// How far it is out, up to length 1: sideways is x, up is z.
Vector3 GetDir(const RectTransform& knob, float radius);

}  // namespace Knob
