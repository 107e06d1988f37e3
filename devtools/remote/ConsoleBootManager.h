#pragma once

#include <vector>

#include "base/Delegate.h"
#include "devtools/remote/TRCSettingData.h"

namespace TarvoRemoteConsole {

// A gesture that could start the console. It fires once.
class BootFunctionBase {
public:
    virtual ~BootFunctionBase() = default;
    virtual void OnInit(const TRCSettingData& settings, const CallBack<>& onTrigger);
    virtual void OnUpdate() = 0;
    virtual void OnGUI() {}

protected:
    void Trigger(const std::string& name);

    CallBack<> OnTriggerBoot;
    TRCSettingData config;
    bool isBoot = false;
};
BOOST_DESCRIBE_STRUCT(BootFunctionBase, (), ())

// F12, A and the left Shift, held together.
class KeyboardBootConsole : public BootFunctionBase {
public:
    void OnInit(const TRCSettingData& settings, const CallBack<>& onTrigger) override;
    void OnUpdate() override;
};
BOOST_DESCRIBE_STRUCT(KeyboardBootConsole, (BootFunctionBase), ())

// Taps of one finger in the upper left ninth of the screen.
class TouchScreenBootConsole : public BootFunctionBase {
public:
    void OnUpdate() override;

    int tapCount = 0;
};
BOOST_DESCRIBE_STRUCT(TouchScreenBootConsole, (BootFunctionBase), ())

// Runs the gestures. There are none until Init is called, which the game does not do.
class ConsoleBootManager {
public:
    static void Init(const TRCSettingData& settings, const CallBack<>& onTrigger);
    static void OnUpdate();
    static void OnGUI();

private:
    inline static std::vector<Ptr<BootFunctionBase>> bootFunctions;
};

}  // namespace TarvoRemoteConsole
