#pragma once

#include <vector>

#include "engine/render/Camera.h"

struct PointerHit {
    Ref<GameObject> object;
    Ref<Camera> camera;
    Vector3 point;     // in the world
    bool isInterface;  // a UI graphic rather than a collider
};

// Finds what a pointer touches: the drawing order, backwards. A graphic is hit inside its rectangle as far as
// its masks show it, however clear its colour is; a collider stands as high as the highest picture of its
// tree.
class HitTest {
public:
    // Topmost first.
    static std::vector<PointerHit> Find(Vector2 screenPoint);

private:
    struct Found {
        uint64_t key;
        PointerHit hit;
    };
    static void FindGraphics(Camera& camera, const Ray& ray, std::vector<Found>& found);
    static void FindColliders(Camera& camera, const Ray& ray, std::vector<Found>& found);
};
