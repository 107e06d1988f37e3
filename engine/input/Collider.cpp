/*
 * Keeps the list of enabled colliders and tests a ray against a single one. IsHit moves the ray
 * into the object's space and lets HitQuad, HitBox or HitSphere find the way to the shape. The
 * direction is not normalized after the move, so the way found there also holds for the ray in the
 * world.
 */
#include "engine/input/Collider.h"

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

std::vector<Collider*>& Running() {
    // Never destroyed, so colliders that are disabled late during exit can still remove
    // themselves.
    static auto& colliders = *new std::vector<Collider*>;
    return colliders;
}

// How far along the ray the shape begins, in lengths of its direction. The shapes lie around the origin.

std::optional<float> HitQuad(const Ray& ray, const Vector3& half) {
    // Such a ray runs parallel to the quad's plane, and the division below would fail.
    if (ray.direction.z == 0) return std::nullopt;
    float way = -ray.origin.z / ray.direction.z;
    Vector3 point = ray.origin + ray.direction * way;
    if (std::abs(point.x) > half.x || std::abs(point.y) > half.y) return std::nullopt;
    return way;
}

// Cuts the ray with the two planes of each axis and keeps the stretch common to all three. With
// half = 1, origin z = -5 and direction z = 1 it enters at 4 and leaves at 6. As in starts at 0, a
// ray from inside hits at 0 and a box behind it is missed.
std::optional<float> HitBox(const Ray& ray, const Vector3& half) {
    float in = 0, out = INFINITY;
    for (int axis = 0; axis < 3; ++axis) {
        if (ray.direction[axis] == 0) {
            if (std::abs(ray.origin[axis]) > half[axis]) return std::nullopt;
            continue;
        }
        float first = (-half[axis] - ray.origin[axis]) / ray.direction[axis];
        float second = (half[axis] - ray.origin[axis]) / ray.direction[axis];
        in = std::max(in, std::min(first, second));
        out = std::min(out, std::max(first, second));
    }
    if (in > out) return std::nullopt;
    return in;
}

std::optional<float> HitSphere(const Ray& ray, float radius) {
    float a = glm::dot(ray.direction, ray.direction);
    float b = glm::dot(ray.origin, ray.direction);
    // Under the root of the quadratic equation for |origin + way * direction| = radius; below 0
    // the ray passes by. Origin z = -5, direction z = 1 and radius 1 give a = 1, b = -5, inside =
    // 25 - 24 = 1 and a way of 4.
    float inside = b * b - a * (glm::dot(ray.origin, ray.origin) - radius * radius);
    if (a == 0 || inside < 0) return std::nullopt;
    return (-b - std::sqrt(inside)) / a;
}

}  // namespace

const std::vector<Collider*>& Collider::GetAll() {
    return Running();
}

void Collider::WhenEnabled() {
    Running().push_back(this);
}
void Collider::WhenDisabled() {
    std::erase(Running(), this);
}

bool Collider::IsHit(const Ray& ray, Vector3& point) const {
    const Matrix& world = GetGameObject()->GetWorldMatrix();
    if (std::abs(glm::determinant(glm::mat3(world))) < 1e-12f) return false;  // nothing is left of it
    const Matrix inverse = glm::inverse(world);
    // The 1 lets the origin take part in the object's movement; the 0 keeps the direction free of
    // it.
    Ray local{Vector3(inverse * Vector4(ray.origin, 1)) - offset,
              Vector3(inverse * Vector4(ray.direction, 0))};
    // A negative size counts like a positive one.
    const Vector3 half = glm::abs(size) * 0.5f;
    std::optional<float> way;
    if (shape == ColliderShape::Quad) way = HitQuad(local, half);
    if (shape == ColliderShape::Box) way = HitBox(local, half);
    if (shape == ColliderShape::Sphere) way = HitSphere(local, half.x);
    // What lies behind the start of the ray is no hit, and point stays untouched.
    if (!way || *way < 0) return false;
    point = ray.origin + ray.direction * *way;
    return true;
}
