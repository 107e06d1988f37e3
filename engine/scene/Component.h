#pragma once

#include <cstdint>
#include <string>

#include <boost/describe.hpp>

#include "base/Ref.h"
#include "engine/scene/Routine.h"

class GameObject;

// Behaviour or appearance of a GameObject. A subclass overrides the hooks it needs; the engine calls
// them and logs their errors, so a failing hook ends that call only. Classes that templates or copies make
// are described in the type registry: BOOST_DESCRIBE_CLASS with Component as the base, and a line in the
// folder's registration list. Their described fields are what templates set and copies take over.
//
// The hooks are private on purpose: a subclass never calls the version of Component, because that one
// tells the engine that the class has no such hook and costs nothing from then on.
class Component : public Referable {
public:
    ~Component() override;

    // Never null: a component lives and dies with its object.
    GameObject* GetGameObject() const { return gameObject; }
    std::string GetClassName() const;

    // A component runs while it is enabled and its object is active.
    bool GetEnabled() const { return enabled; }
    void SetEnabled(bool isOn);
    bool IsActiveAndEnabled() const { return isRunning; }

    // Disables it and makes references to it null at once; WhenDestroyed follows at the end of the frame.
    void Destroy();
    bool IsDestroyed() const { return isDestroyed; }

    // Runs the routine's first step now and the others on later frames, until it ends, is stopped, or this
    // component is destroyed or its object deactivated.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

    // Its index in the order of creation, which is the order of the frame hooks.
    uint64_t GetCreationNumber() const { return number; }

protected:
    Component() = default;

private:
    friend class GameObject;
    friend class Hooks;
    friend class Routines;
    friend class Scene;

    // Once, inside the call that makes it, when its whole tree has its fields and references; for an
    // inactive object, at its first activation.
    virtual void WhenCreated() {}
    // Called when it is enabled or disabled, so also on every reuse by a pool.
    virtual void WhenEnabled() {}
    virtual void WhenDisabled() {}
    // Once, before its first frame.
    virtual void WhenStarted() {}
    // At the end of the frame in which it was destroyed. References to it are already null.
    virtual void WhenDestroyed() {}

    // Every frame while it runs, in order of creation.
    virtual void EachFrame();
    // After all EachFrame calls and the routines that are due.
    virtual void LateFrame();
    // Every 0.02 scaled seconds, before EachFrame.
    virtual void FixedFrame();
    // In the GUI pass, above all cameras; also at time scale 0.
    virtual void GuiFrame();

    virtual void WhenPaused(bool isPaused) { static_cast<void>(isPaused); }
    virtual void WhenFocused(bool hasFocus) { static_cast<void>(hasFocus); }
    virtual void WhenQuit() {}

    // For the engine's own components. Also called on trees that are still asleep (see
    // GameObject::CreateAsleep). Called when added to its object, before any of its fields is set.
    virtual void WhenAttached() {}
    // A template or a copy has set its fields and those of everything above it. Not called for components
    // that code adds.
    virtual void WhenFieldsSet() {}
    // The object was re-parented; the flag tells whether it kept its world position.
    virtual void WhenParentChanged(bool keptWorld) { static_cast<void>(keptWorld); }
    // A direct child was added, removed, moved among its siblings, activated or deactivated.
    virtual void WhenChildrenChanged() {}

    BOOST_DESCRIBE_CLASS(Component, (), (), (), (enabled))

    void SetRunning(bool isOn);

    GameObject* gameObject = nullptr;
    uint64_t number = 0;
    bool enabled = true;
    bool isCreated = false;
    bool isRunning = false;
    bool isStarted = false;
    bool isDestroyed = false;
    bool hasRoutines = false;
    bool awaitsStart = false;
    uint8_t listedHooks = 0;   // the hook lists it is in
    uint8_t missingHooks = 0;  // the frame hooks its class turned out not to have
};
