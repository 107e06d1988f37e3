#pragma once

#include "engine/input/PointerEventData.h"
#include "engine/scene/GameObject.h"

// Makes a pet's object give way a little while it is pressed.
class PetUse : public Component, public IPointerDownHandler, public IPointerUpHandler {
public:
    void OnPointerDown(const PointerEventData&) override {
        GetGameObject()->SetLocalScale(Vector3(c_pressedScale));
    }
    void OnPointerUp(const PointerEventData&) override {
        GetGameObject()->SetLocalScale(Vector3(c_restScale));
    }

private:
    static constexpr float c_pressedScale = 0.2f;
    static constexpr float c_restScale = 0.22f;
};
BOOST_DESCRIBE_STRUCT(PetUse, (Component), ())
