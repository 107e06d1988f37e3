#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/DrawList.h"
#include "engine/render/Screen.h"
#include "engine/scene/RenderLayer.h"

namespace {

// Flat scenes are not cut off in depth: there it only says what is drawn.
constexpr float c_flatDepth = 100000;

std::vector<Camera*>& Running() {
    static auto& cameras = *new std::vector<Camera*>;
    return cameras;
}

bool DrawsBefore(const Camera* a, const Camera* b) {
    if (a->GetDepth() != b->GetDepth()) return a->GetDepth() < b->GetDepth();
    return a->GetCreationNumber() < b->GetCreationNumber();
}

}  // namespace

const std::vector<Camera*>& Camera::GetAll() {
    std::vector<Camera*>& cameras = Running();
    if (!std::is_sorted(cameras.begin(), cameras.end(), DrawsBefore))
        std::sort(cameras.begin(), cameras.end(), DrawsBefore);
    return cameras;
}

Ref<Camera> Camera::GetMain() {
    for (Camera* camera : GetAll())
        if (!camera->targetTexture && camera->GetCullingMask() & RenderLayer::Mask(RenderLayer::Default))
            return camera;
    return nullptr;
}

void Camera::WhenEnabled() {
    Running().push_back(this);
    DrawList::MarkOld();
}

void Camera::WhenDisabled() {
    std::erase(Running(), this);
    DrawList::MarkOld();
}

void Camera::SetShake(const Vector3& offset, const Vector3& eulerAngles) {
    shakeOffset = offset;
    shakeAngles = eulerAngles;
}

const GameObject* Camera::GetDrawnTree() const {
    return targetTexture ? GetGameObject()->GetRoot() : nullptr;
}

Vector2 Camera::GetTargetSize() const {
    if (targetTexture) return {targetTexture->GetWidth(), targetTexture->GetHeight()};
    return {Screen::GetWidth(), Screen::GetHeight()};
}

float Camera::GetUnitLength(float distance) const {
    const float halfHeight =
        orthographic ? std::abs(orthographicSize) : distance * std::tan(glm::radians(fieldOfView) / 2);
    return 2 * halfHeight / GetTargetSize().y;
}

Matrix Camera::GetViewMatrix() const {
    const GameObject& object = *GetGameObject();
    const Matrix place = glm::translate(Matrix(1), object.GetPosition()) *
                         glm::mat4_cast(glm::normalize(object.GetRotation())) *
                         glm::translate(Matrix(1), shakeOffset) * glm::mat4_cast(FromEuler(shakeAngles));
    return glm::inverse(place);
}

Matrix Camera::GetProjectionMatrix() const {
    const Vector2 target = GetTargetSize();
    const float aspect = target.x / target.y;
    if (!orthographic)
        return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect, nearClipPlane, farClipPlane);
    const float height = orthographicSize, width = height * aspect;
    return glm::orthoLH_NO(-width, width, -height, height, -c_flatDepth, c_flatDepth);
}

Vector3 Camera::WorldToScreenPoint(const Vector3& world) const {
    const Vector4 seen = GetViewMatrix() * Vector4(world, 1);
    const Vector4 clip = GetProjectionMatrix() * seen;
    const Vector2 size = GetTargetSize();
    return {(clip.x / clip.w + 1) / 2 * size.x, (clip.y / clip.w + 1) / 2 * size.y, seen.z};
}

Vector3 Camera::ScreenToWorldPoint(const Vector3& screen) const {
    const Vector2 size = GetTargetSize();
    const float unit = orthographic ? 2 * orthographicSize / size.y : GetUnitLength(screen.z);
    const Vector4 seen((screen.x - size.x / 2) * unit, (screen.y - size.y / 2) * unit, screen.z, 1);
    return Vector3(glm::inverse(GetViewMatrix()) * seen);
}

Ray Camera::ScreenPointToRay(Vector2 screen) const {
    const Vector3 start = ScreenToWorldPoint({screen, orthographic ? 0 : nearClipPlane});
    const Vector3 end = ScreenToWorldPoint({screen, (orthographic ? 0 : nearClipPlane) + 1});
    return {start, glm::normalize(end - start)};
}
