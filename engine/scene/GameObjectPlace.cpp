// The place of a GameObject in space: local values are the truth, world values are computed on request.

#include "engine/scene/GameObject.h"

#include "engine/ui/RectTransform.h"

namespace {

Quaternion Normalised(const Quaternion& rotation) {
    float length = glm::length(rotation);
    return length > 1e-6f ? rotation / length : Quaternion(1, 0, 0, 0);
}

// The turn as it is seen through a mirror, which a negative scale is. Doing it twice gives the same again.
Quaternion Mirrored(const Quaternion& rotation, const Vector3& scale) {
    Vector3 sign(scale.x < 0 ? -1 : 1, scale.y < 0 ? -1 : 1, scale.z < 0 ? -1 : 1);
    return {rotation.w, rotation.x * sign.y * sign.z, rotation.y * sign.x * sign.z,
            rotation.z * sign.x * sign.y};
}

// A turn in the world as the children of an object have to write it.
Quaternion TurnedInto(const GameObject* parent, const Quaternion& world) {
    if (!parent) return world;
    Quaternion above = TurnedInto(parent->GetParent(), world);
    return Mirrored(glm::conjugate(Normalised(parent->GetLocalRotation())) * above, parent->GetLocalScale());
}

}  // namespace

void GameObject::PlaceChanged() const {
    if (isWorldOld) return;  // then everything below is, too
    isWorldOld = true;
    for (const GameObject* child : children)
        child->PlaceChanged();
}

void GameObject::RefreshWorld() const {
    if (!isWorldOld) return;
    Matrix local = glm::mat4_cast(Normalised(localRotation));
    local[0] *= localScale.x;
    local[1] *= localScale.y;
    local[2] *= localScale.z;
    local[3] = Vector4(localPosition, 1);
    worldMatrix = parent ? parent->GetWorldMatrix() * local : local;
    isWorldOld = false;
    ++worldVersion;
}

const Matrix& GameObject::GetWorldMatrix() const {
    RefreshWorld();
    return worldMatrix;
}

uint32_t GameObject::GetWorldVersion() const {
    RefreshWorld();
    return worldVersion;
}

// Whether its scale leaves nothing of some direction, so that no world place below it can be told.
bool GameObject::IsFlat() const {
    const Matrix& world = GetWorldMatrix();
    for (int axis = 0; axis < 3; ++axis)
        if (glm::length(Vector3(world[axis])) < 1e-6f) return true;
    return false;
}

void GameObject::SetLocalPosition(const Vector3& position) {
    localPosition = position;
    if (rect) rect->FollowLocalPosition();
    PlaceChanged();
}

void GameObject::SetLocalRotation(const Quaternion& rotation) {
    localRotation = rotation;
    PlaceChanged();
}

void GameObject::SetLocalScale(const Vector3& scale) {
    localScale = scale;
    PlaceChanged();
}

Vector3 GameObject::GetPosition() const {
    return Vector3(GetWorldMatrix()[3]);
}

void GameObject::SetPosition(const Vector3& position) {
    SetLocalPosition(parent ? parent->WorldToLocal(position) : position);
}

Quaternion GameObject::GetRotation() const {
    Quaternion rotation = Normalised(localRotation);
    for (const GameObject* above = parent; above; above = above->parent)
        rotation = Normalised(above->localRotation) * Mirrored(rotation, above->localScale);
    return rotation;
}

void GameObject::SetRotation(const Quaternion& rotation) {
    SetLocalRotation(TurnedInto(parent, Normalised(rotation)));
}

Vector3 GameObject::GetLocalEulerAngles() const {
    return ToEuler(Normalised(localRotation));
}
void GameObject::SetLocalEulerAngles(const Vector3& degrees) {
    SetLocalRotation(FromEuler(degrees));
}
Vector3 GameObject::GetEulerAngles() const {
    return ToEuler(GetRotation());
}
void GameObject::SetEulerAngles(const Vector3& degrees) {
    SetRotation(FromEuler(degrees));
}

Vector3 GameObject::GetScale() const {
    const Matrix& world = GetWorldMatrix();
    Matrix turned = glm::mat4_cast(GetRotation());
    return {glm::dot(Vector3(turned[0]), Vector3(world[0])), glm::dot(Vector3(turned[1]), Vector3(world[1])),
            glm::dot(Vector3(turned[2]), Vector3(world[2]))};
}

Vector3 GameObject::GetRight() const {
    return GetRotation() * Vector3(1, 0, 0);
}
Vector3 GameObject::GetUp() const {
    return GetRotation() * Vector3(0, 1, 0);
}
Vector3 GameObject::GetForward() const {
    return GetRotation() * Vector3(0, 0, 1);
}

void GameObject::SetUp(const Vector3& direction) {
    if (glm::length(direction) < 1e-6f) return;
    Vector3 up = glm::normalize(direction);
    Vector3 from(0, 1, 0);
    float cosine = glm::dot(from, up);
    if (cosine < -0.999999f)
        SetRotation({0, 0, 0, 1});  // straight down: half a turn in the plane of the screen
    else
        SetRotation(Normalised({1 + cosine, glm::cross(from, up)}));
}

Vector3 GameObject::LocalToWorld(const Vector3& point) const {
    return Vector3(GetWorldMatrix() * Vector4(point, 1));
}

Vector3 GameObject::WorldToLocal(const Vector3& point) const {
    // Below a scale of 0 every answer is wrong; the object's own centre does no harm.
    if (IsFlat()) return {0, 0, 0};
    return Vector3(glm::inverse(GetWorldMatrix()) * Vector4(point, 1));
}
