/*
 * Renders a named effect through a camera made for it and keeps the camera's handle in EFX for its
 * later removal. Initialising an item twice needs ClearEFXs in between, as the handle is
 * overwritten.
 */
#include "game/meta/collection/FullScreenEFXItem.h"

void FullScreenEFXItem::InitItem(const std::string& name) {
    EFX = SetRawImageByModelShowCamera("Root", name,
                                       {.layerName = "card",
                                        .orthographic = false,
                                        .orthographicSize = 19.5f,
                                        .localPosition = Vector3(0),
                                        .eulerAngles = Vector3(0),
                                        .nearClippingPlane = 0.3f,
                                        .farClippingPlane = 1000});
}

void FullScreenEFXItem::InitItemUI(const std::string& name) {
    EFX = SetRawImageByModelShowCamera("Root", name,
                                       {.orthographicSize = 5.f,
                                        .localPosition = Vector3(0),
                                        .eulerAngles = Vector3(0),
                                        .nearClippingPlane = 0.3f,
                                        .farClippingPlane = 200});
}

void FullScreenEFXItem::ClearEFXs() {
    // The field is emptied as the handle is passed on, so OnUIDestroy after an earlier ClearEFXs
    // finds nothing left to remove.
    if (EFX) RemoveModelShowCamera(std::exchange(EFX, nullptr));
}
