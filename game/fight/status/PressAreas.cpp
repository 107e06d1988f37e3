/*
 * Opens the explanation panel when a buff icon is pressed, has the window fill it for that icon's
 * BuffItem, and raises an input event; HideInfo closes it again.
 */
#include "game/fight/status/PressAreas.h"

#include "game/cards/hand/FightInputEvents.h"
#include "game/fight/status/BuffItem.h"

void BuffItemClick::OnPointerDown(const PointerEventData&) {
    characterStatusWindow->SetActive("newBuffInfo", true);
    characterStatusWindow->SetPosition("newBuffInfo", 0, 0, 0, false);
    characterStatusWindow->UpdateBuffInfo(GetGameObject()->GetComponentAbove<BuffItem>());
    // Made on the first press and reused afterwards.
    if (!pressBuffIconEvent) pressBuffIconEvent = MakePtr<PressBuffIconEvent>();
    RaiseFightInput(pressBuffIconEvent);
}

void BuffItemClick::HideInfo() {
    if (characterStatusWindow) characterStatusWindow->SetActive("newBuffInfo", false);
}
