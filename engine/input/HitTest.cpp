/*
 * Turns a screen point into a list of hits. For each camera on the screen, from the last in
 * Camera's list to the first, it casts a ray, tests the drawn graphics and then the colliders, and
 * sorts both together by descending drawing key. Both kinds take their keys from DrawList, which
 * is what makes a graphic and a collider comparable. The hits of one camera are appended as a
 * block, so keys are never compared between cameras.
 */
#include "engine/input/HitTest.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Collider.h"
#include "engine/render/DrawList.h"
#include "engine/render/SortGroup.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerReceiver.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Graphic.h"

namespace {

// Flat cameras also draw what is behind them.
constexpr float c_behindFlatCameras = 1000;

// Where the ray meets the rectangle, at any angle, size or mirroring. One without an area is never met.
bool MeetsRect(const RectTransform& rect, const Ray& ray, Vector3& point) {
    const GameObject& object = *rect.GetGameObject();
    const Rect area = rect.GetRect();
    const Matrix& world = object.GetWorldMatrix();
    const Vector3 corner = object.LocalToWorld({area.x, area.y, 0});
    // The two edges as world vectors; they carry the object's rotation, scale and mirroring, so
    // the rest needs no special cases.
    const Vector3 right = Vector3(world[0]) * area.width, up = Vector3(world[1]) * area.height;
    const Vector3 normal = glm::cross(right, up);
    const float slope = glm::dot(normal, ray.direction);
    const float doubled = glm::dot(normal, normal);
    // A slope of 0 is a ray parallel to the rectangle, and doubled is the squared area. Both are
    // divided by below.
    if (slope == 0 || doubled < 1e-12f) return false;
    const float way = glm::dot(normal, corner - ray.origin) / slope;
    if (way < 0) return false;
    point = ray.origin + ray.direction * way;
    const Vector3 from = point - corner;
    // Solves from = across * right + upwards * up. With right (4,0,0), up (0,2,0) and from
    // (1,1,0), normal is (0,0,8) and doubled 64, so across is 16 / 64 = 0.25 and upwards 32 / 64 =
    // 0.5.
    const float across = glm::dot(glm::cross(from, up), normal) / doubled;
    const float upwards = glm::dot(glm::cross(right, from), normal) / doubled;
    // The far edges are left out, so a point on the border of two adjoining rectangles belongs to
    // one of them.
    return across >= 0 && across < 1 && upwards >= 0 && upwards < 1;
}

// A clip without planes cuts nothing off, and a point exactly on a plane is still inside.
bool IsInsideClip(int clip, const Vector3& point) {
    const std::vector<ClipPlane>* planes = DrawList::GetClip(clip);
    return !planes || std::all_of(planes->begin(), planes->end(), [&](const ClipPlane& plane) {
        return glm::dot(plane.normal, point) >= plane.distance;
    });
}

// Goes from the innermost mask outwards, and the ray has to meet each one. It takes the ray and
// not the point, as a mask may lie in another plane than the graphic. A mask without a rectangle
// restricts nothing.
bool IsInsideMasks(int mask, const Ray& ray) {
    Vector3 point;
    for (; mask >= 0; mask = DrawList::GetMask(mask).outer) {
        const RectTransform* rect = DrawList::GetMask(mask).graphic->GetRectTransform();
        if (rect && !MeetsRect(*rect, ray, point)) return false;
    }
    return true;
}

bool HasReceiver(const GameObject& object) {
    const Ref<PointerReceiver> receiver = object.GetComponent<PointerReceiver>();
    return receiver && receiver->IsActiveAndEnabled();
}
bool IsSwitchedOff(const GameObject& object) {
    const Ref<PointerReceiver> receiver = object.GetComponent<PointerReceiver>();
    return receiver && !receiver->IsActiveAndEnabled();
}

GameObject* GroupOf(GameObject* object) {
    for (; object; object = object->GetParent())
        if (const Ref<SortGroup> group = object->GetComponent<SortGroup>();
            group && group->IsActiveAndEnabled())
            return object;
    return nullptr;
}

}  // namespace

void HitTest::FindGraphics(Camera& camera, const Ray& ray, std::vector<Found>& found) {
    const Matrix view = camera.GetViewMatrix();
    const Canvas* askedCanvas = nullptr;
    bool takesPointer = false;
    for (const DrawList::Entry& entry : DrawList::Get()) {
        const Graphic* graphic = entry.graphic;
        if (!graphic || !entry.canvas || !graphic->GetRaycastTarget() || !graphic->IsActiveAndEnabled())
            continue;
        // The receiver is looked up only when the canvas differs from that of the entry before.
        if (entry.canvas != askedCanvas) {
            askedCanvas = entry.canvas;
            takesPointer = HasReceiver(*entry.canvas->GetGameObject());
        }
        const RectTransform* rect = entry.object->GetRect();
        Vector3 point;
        if (!takesPointer || !rect || !DrawList::IsDrawnBy(entry, camera) || !MeetsRect(*rect, ray, point))
            continue;
        if (!IsInsideClip(entry.clip, point)) continue;
        // A graphic is hit on the side of its mask where it is drawn, so taps pass through a hole.
        if (entry.mask >= 0 && IsInsideMasks(entry.mask, ray) == graphic->IsDrawnOutsideMask()) continue;
        found.push_back({DrawList::KeyOf(entry, camera, view), {entry.object, &camera, point, true}});
    }
}

void HitTest::FindColliders(Camera& camera, const Ray& ray, std::vector<Found>& found) {
    // Unlike a canvas, a camera needs no receiver: only one that is there and disabled hides the
    // colliders.
    if (IsSwitchedOff(*camera.GetGameObject())) return;
    const Matrix view = camera.GetViewMatrix();
    for (Collider* collider : Collider::GetAll()) {
        Vector3 point;
        if (!collider->IsHit(ray, point)) continue;
        GameObject* object = collider->GetGameObject();
        // A collider has no entry of its own in the list, so one is made up from its canvas, group
        // and place in the hierarchy to get a key.
        DrawList::Entry own{DrawList::Surface(Canvas::Above(object))};
        own.object = object;
        own.group = GroupOf(object);
        own.hierarchy = object->GetHierarchyOrder();
        if (!DrawList::IsDrawnBy(own, camera)) continue;
        uint64_t key = DrawList::KeyOf(own, camera, view);
        // Pictures in the object's tree lift the collider: with an own key of 5 and entries of 3
        // and 9 it gets 9. Entries this camera does not draw do not count.
        const auto [first, last] = DrawList::FindTree(*object);
        for (size_t i = first; i < last; ++i) {
            const DrawList::Entry& entry = DrawList::Get()[i];
            if (DrawList::IsDrawnBy(entry, camera)) key = std::max(key, DrawList::KeyOf(entry, camera, view));
        }
        found.push_back({key, {object, &camera, point, false}});
    }
}

std::vector<PointerHit> HitTest::Find(Vector2 screenPoint) {
    std::vector<PointerHit> hits;
    const std::vector<Camera*>& cameras = Camera::GetAll();
    // The tree may have changed since the last frame, and what cuts it off may have moved.
    DrawList::Get();
    DrawList::PlaceClips();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        if ((*camera)->GetTargetTexture()) continue;
        Ray ray = (*camera)->ScreenPointToRay(screenPoint);
        // MeetsRect refuses what lies before the ray's origin, so the origin moves back.
        if ((*camera)->GetOrthographic()) ray.origin -= ray.direction * c_behindFlatCameras;
        std::vector<Found> found;
        FindGraphics(**camera, ray, found);
        FindColliders(**camera, ray, found);
        // Stable, so that with equal keys graphics stay before colliders.
        std::stable_sort(found.begin(), found.end(),
                         [](const Found& a, const Found& b) { return a.key > b.key; });
        for (Found& one : found)
            hits.push_back(std::move(one.hit));
    }
    return hits;
}
