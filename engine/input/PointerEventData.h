#pragma once

#include "base/Vectors.h"
#include "engine/scene/GameObject.h"

class Camera;

// What a pointer, the mouse or a finger, does at one moment. Points are in UI units from the lower left
// corner of the screen.
struct PointerEventData {
    int pointer = 0;  // 0 is the mouse or the first finger
    Vector2 position{0, 0};
    Vector2 delta{0, 0};  // since the last event of this pointer
    Vector2 pressPosition{0, 0};
    Vector2 scroll{0, 0};  // steps of the wheel; up and right are positive

    Ref<GameObject> over;     // the topmost object under it, or null
    Ref<Camera> camera;       // the one that draws that object
    Vector3 point{0, 0, 0};   // where it hits the object, in the world
    Ref<GameObject> pressed;  // who took the press and will get the release
    Ref<GameObject> dragged;  // who takes the drag
};

// Components implement what they want to hear of. An event goes to the nearest object, from the one that was
// hit upwards, that has an enabled component for it; all such components of that object get it.

class IPointerDownHandler {
public:
    virtual ~IPointerDownHandler() = default;
    virtual void OnPointerDown(const PointerEventData& data) = 0;
};

// To whoever took the press, wherever the pointer is released.
class IPointerUpHandler {
public:
    virtual ~IPointerUpHandler() = default;
    virtual void OnPointerUp(const PointerEventData& data) = 0;
};

// After the release, when the object was pressed too and nothing else took the pointer away from it.
class IPointerClickHandler {
public:
    virtual ~IPointerClickHandler() = default;
    virtual void OnPointerClick(const PointerEventData& data) = 0;
};

// Only while the pointer is pressed: a finger has no other place. What it enters may take the press over, see
// PointerInput::TakePress. The end of a press leaves the object too, after the release.
class IPointerEnterHandler {
public:
    virtual ~IPointerEnterHandler() = default;
    virtual void OnPointerEnter(const PointerEventData& data) = 0;
};
class IPointerExitHandler {
public:
    virtual ~IPointerExitHandler() = default;
    virtual void OnPointerExit(const PointerEventData& data) = 0;
};

// A drag begins when the pressed pointer has moved some way. It goes to the nearest object that has an
// IDragHandler; when that is not the pressed one, the pressed one is released without a click.
class IBeginDragHandler {
public:
    virtual ~IBeginDragHandler() = default;
    virtual void OnBeginDrag(const PointerEventData& data) = 0;
};
class IDragHandler {
public:
    virtual ~IDragHandler() = default;
    virtual void OnDrag(const PointerEventData& data) = 0;
};
class IEndDragHandler {
public:
    virtual ~IEndDragHandler() = default;
    virtual void OnEndDrag(const PointerEventData& data) = 0;
};

class IScrollHandler {
public:
    virtual ~IScrollHandler() = default;
    virtual void OnScroll(const PointerEventData& data) = 0;
};
