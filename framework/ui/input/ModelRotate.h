#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/scene/Component.h"

// Turns a shown model about its upright axis as a pointer drags.
class ModelRotate : public Component {
public:
    float rotateSpeed = 1;

    void Rotate(Vector2 delta);
    void OnDrag(const PointerEventData& data);

private:
    Vector2 mousePos{0, 0};  // the last one seen
};
BOOST_DESCRIBE_STRUCT(ModelRotate, (Component), (rotateSpeed))
