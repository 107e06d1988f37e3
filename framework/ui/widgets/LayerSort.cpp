/*
 * Applies the order when the component starts, so a later change of the field is not picked up
 * here. A canvas takes precedence over renderers.
 */
#include "framework/ui/widgets/LayerSort.h"

#include "engine/render/Renderer.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"

void LayerSort::WhenStarted() {
    if (Ref<Canvas> canvas = GetGameObject()->GetComponent<Canvas>()) {
        canvas->SetOverrideSorting(true);
        canvas->SetSortingOrder(order);
        return;
    }
    for (const Ref<Renderer>& renderer : GetGameObject()->GetComponentsBelow<Renderer>(true))
        renderer->SetSortingOrder(order);
}
