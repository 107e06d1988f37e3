/*
 * Sets up the developer tools in two independent steps: one registers their types, the other hands
 * device facts and callbacks to the libraries and the framework. The callbacks go through static
 * members, so the code that calls them needn't know the tools.
 */
#include "devtools/DevTools.h"

#include "devtools/DeveloperSettings.h"
#include "devtools/lan/services/LanHost.h"
#include "devtools/lan/transport/ReliableUdpTransport.h"
#include "devtools/remote/AppInfoCollecter.h"
#include "devtools/remote/AppInfoService.h"
#include "devtools/remote/ConsoleBootManager.h"
#include "devtools/remote/LogService.h"
#include "devtools/remote/RemoteInvokingService.h"
#include "devtools/remote/TRCServerStarter.h"
#include "devtools/scenes/DeveloperScenes.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/core/SystemFacts.h"
#include "platform/sdk/SDKManager.h"

using namespace TarvoRemoteConsole;

// The fold over the comma runs from left to right, so types are registered in the order in which
// they are listed. The order of the services relies on it.
template <class... T>
static void RegisterAll() {
    (Types::Register<T>(), ...);
}

void RegisterDevToolTypes() {
    // Services start, and greet a viewer, in this order; the login's comes first.
    SimpleNetManager::LanHost::RegisterTypes();
    RegisterAll<AppInfoCollecter, AppInfoService, LogService, RemoteInvokingService>();
    RegisterAll<FunctionSwitch2Server, FunctionSwitch2Client, LogData2Client, ClearLog2Server,
                AppInfoData2Client, MethodData2Client, UseMethod2Server, UseMethod2Client>();
    RegisterAll<TRCModuleAdapter, TRCServerStarter, KeyboardBootConsole, TouchScreenBootConsole>();
    RegisterDeveloperScenes();
}

void ConnectDevTools() {
    using SimpleNetManager::LanHost;
    LanHost::deviceName = SystemFacts::GetName();
    LanHost::deviceModel = SystemFacts::GetModel();
    LanHost::packageIdentifier = SDKManager::GetPackageIdentifier();
    LogService::LogEventRegister();
    GameInfoCollecter::OnValue = &AppInfoCollecter::AddCustomInfoValue;
    // A function and not a value: the settings are loaded when a key is asked for, not at the
    // start.
    SimpleNetCore::ReliableUdpTransport::GetDefaultConnectKey = [] {
        return DeveloperSettings::Load().connectKey;
    };
}
