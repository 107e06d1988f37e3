/*
 * Turns anchors, pivot, size delta and anchored position into a size and a local position. The
 * setters change these numbers and call Update, which works from the parent's finished size and
 * goes on to the children when its own size has changed. The other way round, a local position set
 * from outside comes in through FollowLocalPosition and is turned back into an anchored position.
 */
#include "engine/ui/RectTransform.h"

#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/layout/Layout.h"

RectTransform& RectTransform::Of(GameObject& object) {
    // WhenAttached makes the new component known to the object, which the next line relies on.
    if (!object.GetRect()) object.AddComponent<RectTransform>();
    return *object.GetRect();
}

void RectTransform::SetAnchorMin(Vector2 anchor) {
    SetAnchors(anchor, anchorMax);
}
void RectTransform::SetAnchorMax(Vector2 anchor) {
    SetAnchors(anchorMin, anchor);
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
    if (min == anchorMin && max == anchorMax) return;
    anchorMin = min;
    anchorMax = max;
    Update();
}

void RectTransform::SetPivot(Vector2 newPivot) {
    if (newPivot == pivot) return;
    pivot = newPivot;
    // The pivot has no part in the size, so Update sees no resize here and doesn't go on to the
    // children by itself.
    Update();
    UpdateBelow();  // the rectangle has moved under the pivot
}

void RectTransform::SetSizeDelta(Vector2 newSize) {
    if (newSize == sizeDelta) return;
    sizeDelta = newSize;
    Update();
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
    if (position == anchoredPosition) return;
    anchoredPosition = position;
    Update();
}

Vector3 RectTransform::GetAnchoredPosition3D() const {
    return {anchoredPosition, GetGameObject()->GetLocalPosition().z};
}

void RectTransform::SetAnchoredPosition3D(const Vector3& position) {
    Vector3 local = GetGameObject()->GetLocalPosition();
    if (local.z != position.z) GetGameObject()->SetLocalPosition({local.x, local.y, position.z});
    SetAnchoredPosition(Vector2(position));
}

Vector2 RectTransform::GetOffsetMin() const {
    return anchoredPosition - sizeDelta * pivot;
}
Vector2 RectTransform::GetOffsetMax() const {
    return anchoredPosition + sizeDelta * (Vector2(1, 1) - pivot);
}

void RectTransform::SetOffsetMin(Vector2 offset) {
    Vector2 change = offset - GetOffsetMin();
    // The opposite corner stays. At width 100, pivot 0.5 and position 0, moving the left offset
    // from -50 to -30 gives width 80 and position 10, and the right offset is still 10 + 40 = 50.
    sizeDelta -= change;
    anchoredPosition += change * (Vector2(1, 1) - pivot);
    Update();
}

void RectTransform::SetOffsetMax(Vector2 offset) {
    Vector2 change = offset - GetOffsetMax();
    sizeDelta += change;
    anchoredPosition += change * pivot;
    Update();
}

Rect RectTransform::GetRect() const {
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
}

void RectTransform::SetSize(Vector2 newSize) {
    // The part that comes from the parent stays the same, so the delta takes the whole difference:
    // with size 300 and delta -20, asking for 400 gives delta 80.
    SetSizeDelta(sizeDelta + newSize - size);
}

void RectTransform::SetSize(int axis, float length) {
    Vector2 newSize = size;
    newSize[axis] = length;
    SetSize(newSize);
}

void RectTransform::Stretch(float margin) {
    anchorMin = {0, 0};
    anchorMax = {1, 1};
    sizeDelta = {-2 * margin, -2 * margin};
    anchoredPosition = {0, 0};
    Update();
}

std::array<Vector3, 4> RectTransform::GetLocalCorners() const {
    Rect rect = GetRect();
    return {Vector3(rect.x, rect.y, 0), Vector3(rect.x, rect.Top(), 0), Vector3(rect.Right(), rect.Top(), 0),
            Vector3(rect.Right(), rect.y, 0)};
}

std::array<Vector3, 4> RectTransform::GetWorldCorners() const {
    std::array<Vector3, 4> corners = GetLocalCorners();
    for (Vector3& corner : corners)
        corner = GetGameObject()->LocalToWorld(corner);
    return corners;
}

Vector2 RectTransform::FromScreenPoint(Vector2 point, const Camera* camera) const {
    if (!camera) {
        const Canvas* canvas = Canvas::Above(GetGameObject());
        camera = canvas ? canvas->GetCamera().Get() : Camera::GetMain().Get();
    }
    if (!camera) return {0, 0};
    Ray ray = camera->ScreenPointToRay(point);
    Vector3 from = GetGameObject()->WorldToLocal(ray.origin);
    Vector3 way = GetGameObject()->WorldToLocal(ray.origin + ray.direction) - from;
    // Follows the ray to the plane where z is 0: from z -10 with a step of 2, that is 5 steps
    // ahead. A ray parallel to the plane never meets it, and its starting point is used.
    return Vector2(way.z == 0 ? from : from - way * (from.z / way.z));
}

RectTransform* RectTransform::GetParentRect() const {
    GameObject* parent = GetGameObject()->GetParent();
    return parent ? parent->GetRect() : nullptr;
}

void RectTransform::FollowLocalPosition() {
    // While Update places the object, the anchored position is what the place was made from and
    // must not be worked out again from it.
    if (!isPlacing) anchoredPosition = Vector2(GetGameObject()->GetLocalPosition()) - origin;
}

void RectTransform::WhenAttached() {
    GetGameObject()->SetRect(this);
    // The origin comes first, because FollowLocalPosition subtracts it. That way the Update below
    // leaves the object where it was.
    origin = FindOrigin();
    FollowLocalPosition();
    Update();
    UpdateBelow();
}

void RectTransform::WhenFieldsSet() {
    Update();
}

void RectTransform::WhenParentChanged(bool keptWorld) {
    // If the object kept its place in the world, its numbers adapt to the new parent. Otherwise
    // the numbers stay and Update moves the object.
    if (keptWorld) {
        origin = FindOrigin();
        FollowLocalPosition();
    }
    Update();
}

Vector2 RectTransform::FindOrigin() const {
    RectTransform* parent = GetParentRect();
    if (!parent) return {0, 0};
    Rect rect = parent->GetRect();
    // In a parent 200 wide with its pivot in the middle, the left edge is -100. Anchors 0 and 1
    // with pivot 0.5 give -100 + 200 * 0.5 = 0.
    return Vector2(rect.x, rect.y) + parent->size * (anchorMin + (anchorMax - anchorMin) * pivot);
}

// Brings size and local position in line with the numbers, and then everything that hangs on this rectangle.
void RectTransform::Update() {
    RectTransform* parent = GetParentRect();
    Vector2 newSize = sizeDelta;
    // A parent 200 wide with anchors 0 and 1 adds all its 200, so a delta of -20 gives 180.
    if (parent) newSize += parent->size * (anchorMax - anchorMin);
    origin = FindOrigin();

    GameObject& object = *GetGameObject();
    Vector3 old = object.GetLocalPosition();
    Vector3 place(origin + anchoredPosition, old.z);
    if (place != old) {
        isPlacing = true;
        object.SetLocalPosition(place);
        isPlacing = false;
    }

    bool isResized = newSize != size;
    // Must be stored before the children update, since they read it as their parent's size.
    size = newSize;
    if (isResized) UpdateBelow();
    if (isResized || HasLayout()) Layout::Changed(object);
}

void RectTransform::UpdateBelow() {
    for (GameObject* child : GetGameObject()->GetChildren())
        if (RectTransform* rect = child->GetRect()) rect->Update();
}
