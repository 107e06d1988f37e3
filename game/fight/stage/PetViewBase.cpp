/*
 * Places the pet's figure in the fight and turns a tap on it into the window with its skills.
 * InitPet stores the pet and subscribes to ClickPetEvent; lifting the pointer raises that event
 * through RaiseFightInput, and the listener then opens or reuses the window. ReleaseView closes
 * the window, hands the pooled items back and unsubscribes, so it has to follow InitPet.
 */
#include "game/fight/stage/PetViewBase.h"

#include "engine/render/Camera.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/util/input/InputManager.h"
#include "game/cards/hand/FightInputEvents.h"
#include "game/fight/hud/PetUseWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/run/GamePetInfo.h"

namespace {

constexpr float c_petScale = 0.7f;
constexpr float c_halfWidth = 0.7f;
// A narrow screen has no room behind the player, so there the pet sits at their feet.
constexpr Vector3 c_frontPos{-4.5f, -2.8f, -0.1f};

}  // namespace

void PetViewBase::WhenCreated() {
    clickPetEvent = MakePtr<ClickPetEvent>();
}

void PetViewBase::InitPet(const Ptr<GamePetInfo>& pet) {
    petData = pet;
    // Tests the figure's left edge, not its middle: with the default petPos that is x = -7.5 - 0.7
    // = -8.2 in the world.
    const bool fits = Camera::GetMain()->WorldToScreenPoint(petPos - Vector3(c_halfWidth, 0, 0)).x >= 0;
    GetGameObject()->SetLocalScale(Vector3(c_petScale));
    GetGameObject()->SetPosition(fits ? petPos : c_frontPos);
    nowPhyNum = pet->remainCount;
    phyItem->SetActive(false);
    isClick = false;
    PlayAnim("idle01", true);
    InputManager::AddListener<ClickPetEvent>({this, &PetViewBase::ClickPetEventListener});
}

void PetViewBase::ReleaseView() {
    if (petUseWindow) std::exchange(petUseWindow, nullptr)->Close();
    for (const Ref<GameObject>& item : std::exchange(allPhyItem, {}))
        GameObjectManager::DestroyGameObjectByPool(item);
    InputManager::RemoveListener<ClickPetEvent>({this, &PetViewBase::ClickPetEventListener});
}

void PetViewBase::PlayAnim() {
    PlayAnimOnce("skill01", true);
}

void PetViewBase::OnPointerDown(const PointerEventData&) {
    isClick = true;
}

void PetViewBase::OnPointerUp(const PointerEventData&) {
    isClick = false;
    RaiseFightInput(clickPetEvent);
}

void PetViewBase::ClickPetEventListener(const Ptr<ClickPetEvent>&) {
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    // A window that the current status doesn't own isn't reused; a new one takes its place in the
    // field.
    if (!petUseWindow || !status->Owns(petUseWindow)) petUseWindow = status->OpenUI<PetUseWindow>();
    petUseWindow->InitPet(petData->petKey, this);
}
