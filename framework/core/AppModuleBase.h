#pragma once

#include <string>

#include "base/Types.h"

// An optional, self-contained piece of the application, such as the remote console. The boot configuration
// switches it on and sets its fields; the application root passes the engine's callbacks on to it.
class AppModuleBase : public Referable {
public:
    // Switching runs OnEnable or OnDisable.
    bool GetEnable() const { return enable; }
    void SetEnable(bool isOn);

    virtual std::string GetModuleName() const;
    virtual std::string GetModuleVersion() const { return ""; }

    virtual void OnCreate() {}
    virtual void OnStart() {}
    virtual void OnEnable() {}
    virtual void OnUpdate() {}
    virtual void OnFixedUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnGUIUpdate() {}
    virtual void OnDisable() {}
    virtual void OnApplicationQuit() {}
    virtual void OnDrawGizmosUpdate() {}
    virtual void OnReleaseCache() {}
    virtual void OnApplicationPause(bool /*pauseStatus*/) {}
    virtual void OnApplicationFocus(bool /*focusStatus*/) {}
    virtual void OnDestroy() {}

protected:
    AppModuleBase() = default;

private:
    bool enable = true;
};

BOOST_DESCRIBE_STRUCT(AppModuleBase, (), ())
