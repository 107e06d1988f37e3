#pragma once

#include "engine/render/Drawable.h"
#include "engine/render/SortingLayer.h"

// The base of what stands in the world rather than in a UI rectangle. It shares the drawing order of the UI:
// sorting layer, order, then place in the hierarchy. Inside a drawing layer of the UI its order counts from
// that of the layer.
class Renderer : public Drawable {
public:
    int GetSortingOrder() const { return sortingOrder; }
    void SetSortingOrder(int order) { sortingOrder = order; }
    const std::string& GetSortingLayerName() const { return sortingLayerName; }
    void SetSortingLayerName(const std::string& name) { sortingLayerName = name; }

    // Seen from the front only: so a turning card shows its face or its back.
    bool GetOneSided() const { return oneSided; }
    void SetOneSided(bool isOneSided) { oneSided = isOneSided; }

private:
    BOOST_DESCRIBE_CLASS(Renderer, (Drawable), (), (), (sortingOrder, sortingLayerName, oneSided))

    int sortingOrder = 0;
    std::string sortingLayerName;
    bool oneSided = false;
};
