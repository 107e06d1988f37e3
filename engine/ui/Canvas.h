#pragma once

#include <string>

#include "engine/scene/Component.h"

class Camera;

// A drawing layer of the UI: what stands below it is drawn together. The outermost one knows the camera that
// draws it all. One inside another takes part in its order, unless it overrides the sorting: then its own
// sorting layer and order count, wherever it stands. UI elements outside any drawing layer are not drawn.
//
// It takes pointer events while its object carries an enabled PointerReceiver.
class Canvas : public Component {
public:
    // The nearest enabled one on the object or above it, or null.
    static Canvas* Above(const GameObject* object);

    bool GetOverrideSorting() const { return overrideSorting; }
    void SetOverrideSorting(bool overrides);
    int GetSortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order);
    const std::string& GetSortingLayerName() const { return sortingLayerName; }
    void SetSortingLayerName(const std::string& name);

    // The sorting that is in force: its own or that of the layer around it.
    int GetDrawnLayer() const { return GetSorting().sortingLayer; }
    int GetDrawnOrder() const { return GetSorting().sortingOrder; }

    // The next enabled one above, or null.
    Canvas* GetOuter() const;
    const Canvas& GetOutermost() const;
    // The camera that draws it, set on the outermost.
    const Ref<Camera>& GetCamera() const { return GetOutermost().camera; }
    void SetCamera(const Ref<Camera>& newCamera);

    // Changes whenever the sorting or camera of any drawing layer does. Layers that come and go or move in
    // the tree count in Scene::GetTreeVersion() or here.
    static uint32_t GetVersion() { return version; }

private:
    BOOST_DESCRIBE_CLASS(Canvas, (Component), (), (),
                         (overrideSorting, sortingOrder, sortingLayerName, camera))

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenFieldsSet() override;
    const Canvas& GetSorting() const;

    bool overrideSorting = false;
    int sortingOrder = 0;
    std::string sortingLayerName;
    Ref<Camera> camera;

    int sortingLayer = 0;  // the number of the name
    // The layer around it is asked for with every element drawn, so it is kept while nothing has changed.
    mutable Canvas* outer = nullptr;
    mutable uint64_t outerVersion = 0;
    static uint32_t version;
};
