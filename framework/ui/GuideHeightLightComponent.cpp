#include "framework/ui/GuideHeightLightComponent.h"

#include "engine/render/SortingLayer.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerReceiver.h"

void GuideHeightLightComponent::EachFrame() {
    if (!RunGuide) return;
    RunGuide = false;
    SetHeightLight();
}

void GuideHeightLightComponent::SetHeightLight() {
    GameObject& object = *GetGameObject();
    Ref<Canvas> canvas = object.GetComponent<Canvas>();
    if (!canvas) {
        canvas = object.AddComponent<Canvas>();
        status.isCreateCanvas = true;
    }
    if (!object.GetComponent<PointerReceiver>()) {
        object.AddComponent<PointerReceiver>();
        status.isCreateGraphic = true;
    }
    if (!isLifted) {
        status.OldOverrideSorting = canvas->GetOverrideSorting();
        status.OldSortingOrder = canvas->GetSortingOrder();
        status.oldSortingLayerName = canvas->GetSortingLayerName();
    }
    isLifted = true;
    canvas->SetOverrideSorting(true);
    canvas->SetSortingOrder(order);
    canvas->SetSortingLayerName(SortingLayer::NameOf(SortingLayer::Guide));
}

void GuideHeightLightComponent::ClearGuide() {
    RunGuide = false;
    if (!isLifted) return;
    isLifted = false;
    GameObject& object = *GetGameObject();
    const GuideChangeData old = std::exchange(status, {});
    const Ref<PointerReceiver> receiver = object.GetComponent<PointerReceiver>();
    if (receiver && old.isCreateGraphic) receiver->Destroy();
    const Ref<Canvas> canvas = object.GetComponent<Canvas>();
    if (!canvas) return;
    if (old.isCreateCanvas) {
        canvas->Destroy();
        return;
    }
    canvas->SetOverrideSorting(old.OldOverrideSorting);
    canvas->SetSortingOrder(old.OldSortingOrder);
    canvas->SetSortingLayerName(old.oldSortingLayerName);
}
