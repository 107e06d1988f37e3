/*
 * Runs the console's server from one component. ConsoleStart creates that component if needed, and
 * the component calls ConsoleStart again to open the port, answer discovery and set the login
 * handler. From then on each frame drives the server and the boot manager, until quitting stops
 * the server.
 */
#include "devtools/remote/TRCServerStarter.h"

#include "base/GameTime.h"
#include "devtools/lan/discovery/RemoteDeviceInfo.h"
#include "devtools/lan/services/JsonReflectUtils.h"
#include "devtools/lan/services/NetServer.h"
#include "devtools/remote/ConsoleBootManager.h"
#include "devtools/remote/SimplePlayerLoginHandler.h"
#include "engine/scene/GameObject.h"

namespace TarvoRemoteConsole {

using namespace SimpleNetManager;

static std::string DescribeDevice() {
    RemoteDeviceInfo device = RemoteDeviceInfo::GetLocalDeviceInfo();
    device.otherData["ServerVersion"] = TRCServerStarter::ServerVersion;
    device.otherData["MinClientVersion"] = TRCServerStarter::MinClientVersion;
    return JsonReflectUtils::ToJson(device);
}

void TRCServerStarter::Init() {
    if (!Instance) GameObject::Create("[ConsoleServer]")->AddComponent<TRCServerStarter>();
}

void TRCServerStarter::WhenCreated() {
    if (Instance) return Destroy();
    // Must come before ConsoleStart, which would otherwise call Init and create another object.
    Instance = this;
    ConsoleStart();
}

bool TRCServerStarter::ConsoleStart() {
    if (!Instance) {
        Init();  // the new component starts it
        return false;
    }
    if (isStart) return false;
    const TRCSettingData& settings = TRCSettingData::GetCofig();
    try {
        const std::string device = DescribeDevice();
        // A refused port becomes an exception, so that it shares the cleanup below with the other
        // failures.
        if (!NetServer::Start(settings.netPort))
            throw Error(Concat("the remote console can't listen on port ", settings.netPort));
        NetServer::GetDiscoverServer().Start(settings.netPort, device);
        NetServer::GetServiceManager().Get<LoginService>()->SetPlayerLoginHandler(
            MakePtr<SimplePlayerLoginHandler>());
    } catch (...) {
        Logger::Error(CurrentErrorText());
        // Undoes a start that got only part of the way; isStart is still false, so a later call
        // can try again.
        NetServer::Stop();
        return false;
    }
    if (!settings.HasCredentials())
        Logger::Warning("The remote console has no key or no password: it refuses every login");
    Logger::Log(Concat("TRC NetServer.port:", settings.netPort));
    isStart = true;
    return true;
}

void TRCServerStarter::EachFrame() {
    // Unscaled time keeps the server's pace independent of the game's time scale.
    NetServer::Update(GameTime::GetUnscaledDeltaTime());
    ConsoleBootManager::OnUpdate();
}

void TRCServerStarter::GuiFrame() {
    ConsoleBootManager::OnGUI();
}

void TRCServerStarter::WhenQuit() {
    NetServer::Stop();
}

}  // namespace TarvoRemoteConsole
