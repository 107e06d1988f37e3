/*
 * Switches a component on and off and ends it. SetEnabled, Destroy and the activity changes of
 * GameObject go through SetRunning, which acts only when the state really changes.
 */
#include "engine/scene/Component.h"

#include "base/Types.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Routines.h"
#include "engine/scene/Scene.h"

Component::~Component() = default;

std::string Component::GetClassName() const {
    const ClassInfo* info = Types::OfObject(*this);
    return info ? info->GetName() : typeid(*this).name();
}

void Component::SetEnabled(bool isOn) {
    enabled = isOn;
    // Without an object yet, as in a constructor, only the flag is kept; AddAttached reads it
    // later.
    if (gameObject) SetRunning(enabled && gameObject->IsActive() && !isDestroyed);
}

void Component::Destroy() {
    if (isDestroyed) return;
    // Set before WhenDisabled runs, so that a Destroy inside the hook returns at once and
    // SetEnabled can't switch it on again.
    isDestroyed = true;
    SetRunning(false);
    Routines::StopHostedBy(this);
    gameObject->Detach(this);
    EndLife();
    Scene::Bury(this);
    Scene::TreeChanged();
}

RoutineHandle Component::StartRoutine(Routine routine) {
    return Routines::Start(this, std::move(routine));
}
void Component::StopAllRoutines() {
    Routines::StopHostedBy(this);
}

void Component::SetRunning(bool isOn) {
    // Before its creation hook has run there is nothing to switch on; that follows with the activation.
    if (isOn == isRunning || (isOn && !isCreated)) return;
    isRunning = isOn;
    if (isOn) {
        Hooks::Add(this);
        CallHook(*this, "WhenEnabled", [&] { WhenEnabled(); });
    } else {
        CallHook(*this, "WhenDisabled", [&] { WhenDisabled(); });
    }
}
