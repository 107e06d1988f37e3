/*
 * Finds the drawing layers around a layer by walking up the tree, and answers from them which
 * sorting and which camera are in force. Each setter, and switching a layer on or off, raises one
 * counter common to all layers, which makes the kept outer layers count as old.
 */
#include "engine/ui/Canvas.h"

#include "engine/render/Camera.h"
#include "engine/render/SortingLayer.h"
#include "engine/scene/Scene.h"

uint32_t Canvas::version = 0;

Canvas* Canvas::Above(const GameObject* object) {
    for (; object; object = object->GetParent())
        for (Component* component : object->GetComponents())
            if (auto* canvas = dynamic_cast<Canvas*>(component); canvas && canvas->IsActiveAndEnabled())
                return canvas;
    return nullptr;
}

void Canvas::SetOverrideSorting(bool overrides) {
    overrideSorting = overrides;
    ++version;
}
void Canvas::SetSortingOrder(int order) {
    sortingOrder = order;
    ++version;
}
void Canvas::SetSortingLayerName(const std::string& name) {
    sortingLayerName = name;
    sortingLayer = SortingLayer::ByName(name);
    ++version;
}
void Canvas::SetCamera(const Ref<Camera>& newCamera) {
    camera = newCamera;
    ++version;
}

Canvas* Canvas::GetOuter() const {
    // Both counters go into one key. The added 1 makes the first key 1 when both are 0, which
    // differs from the initial outerVersion, so the first call does search.
    const uint64_t present = (uint64_t{Scene::GetTreeVersion()} << 32 | version) + 1;
    if (outerVersion != present) {
        outerVersion = present;
        outer = Above(GetGameObject()->GetParent());
    }
    return outer;
}

const Canvas& Canvas::GetOutermost() const {
    const Canvas* canvas = this;
    while (Canvas* outer = canvas->GetOuter())
        canvas = outer;
    return *canvas;
}

const Canvas& Canvas::GetSorting() const {
    const Canvas* canvas = this;
    while (!canvas->overrideSorting) {
        Canvas* outer = canvas->GetOuter();
        if (!outer) break;
        canvas = outer;
    }
    return *canvas;
}

void Canvas::WhenEnabled() {
    ++version;
}
void Canvas::WhenDisabled() {
    ++version;
}
void Canvas::WhenFieldsSet() {
    // Only the name is a described field; its number has to be looked up again.
    SetSortingLayerName(sortingLayerName);
}
