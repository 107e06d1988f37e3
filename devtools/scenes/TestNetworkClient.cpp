/*
 * Runs the LAN client from component events: WhenStarted sets it up, EachFrame updates it and
 * reads the keys, and WhenDestroyed stops it. A discovery fills remoteInfo, which the connect key
 * needs; the login and logout keys use the controller added at the start.
 */
#include "devtools/scenes/TestNetworkClient.h"

#include "base/GameTime.h"
#include "devtools/DeveloperSettings.h"
#include "devtools/lan/login/LoginController.h"
#include "devtools/lan/services/NetClient.h"
#include "engine/gui/Gui.h"
#include "engine/input/Keyboard.h"

using namespace SimpleNetManager;

static void LogIn(LoginController& login) {
    const DeveloperSettings settings = DeveloperSettings::Load();
    // Both must be set; otherwise an error is logged and no login is sent.
    if (settings.loginKey.empty() || settings.loginPassword.empty())
        return Logger::Error("DeveloperSettings has no loginKey or no loginPassword");
    login.LoginByAccount(settings.loginKey, settings.loginPassword);
}

void TestNetworkClient::WhenStarted() {
    NetClient::Init(port);
    NetClient::GetControllerManager().Add<LoginController>();
    NetClient::GetDiscoveryServerManager().OnServerDiscover += {this, &TestNetworkClient::OnServerDiscover};
}

void TestNetworkClient::EachFrame() {
    NetClient::Update(GameTime::GetDeltaTime());
    const Ptr<LoginController> login = NetClient::GetControllerManager().Get<LoginController>();
    // Until a server is discovered remoteInfo is null and the key does nothing.
    if (Keyboard::WentDown(Key::A) && remoteInfo) NetClient::Start(remoteInfo->GetIPAddress());
    if (Keyboard::WentDown(Key::S)) LogIn(*login);
    if (Keyboard::WentDown(Key::D)) login->Logout();
}

void TestNetworkClient::GuiFrame() {
    // The manager may be null, so it is tested before its flag is read.
    const bool isConnected = NetClient::GetNetManager() && NetClient::GetNetManager()->IsConnected;
    Gui::Label(Rect{10, 100, Gui::GetWidth(), 50}, "Remote:" + (remoteInfo ? remoteInfo->ToString() : ""));
    Gui::Label(Rect{10, 150, Gui::GetWidth(), 50}, Concat("Connect:", isConnected));
}

void TestNetworkClient::WhenDestroyed() {
    NetClient::Stop();
}
