#pragma once

#include "base/Ref.h"

class GameObject;

// Scales the object up to `scale` and back to 1, replacing its running tweens.
void Pulse(const Ref<GameObject>& object, float scale, float growTime, float shrinkTime);
