#pragma once

#include "engine/scene/Component.h"
#include "framework/core/AppModuleBase.h"

namespace TarvoRemoteConsole {

// Starts the remote console once, gives its server a step each frame, and stops it with the application.
class TRCServerStarter : public Component {
public:
    static constexpr const char* ServerVersion = "0.3.0";
    static constexpr const char* MinClientVersion = "0.2.0";

    // Makes sure that the one starter exists.
    static void Init();
    // True only for the call that starts it, and false for the first, whose new component does that. After a
    // failure it may be called again.
    static bool ConsoleStart();

private:
    void WhenCreated() override;
    void EachFrame() override;
    void GuiFrame() override;
    void WhenQuit() override;

    inline static Ref<TRCServerStarter> Instance;
    inline static bool isStart = false;
};
BOOST_DESCRIBE_STRUCT(TRCServerStarter, (Component), ())

// The entry by which the boot configuration turns the console on.
class TRCModuleAdapter : public AppModuleBase {
public:
    void OnCreate() override { TRCServerStarter::ConsoleStart(); }
};
BOOST_DESCRIBE_STRUCT(TRCModuleAdapter, (AppModuleBase), ())

}  // namespace TarvoRemoteConsole
