/*
 * Starts the server with its component, updates it each frame and stops it at the end.
 */
#include "devtools/scenes/TestNetworkServer.h"

#include "base/GameTime.h"
#include "devtools/lan/discovery/RemoteDeviceInfo.h"
#include "devtools/lan/login/LoginService.h"
#include "devtools/lan/services/JsonReflectUtils.h"
#include "devtools/lan/services/NetServer.h"

using namespace SimpleNetManager;

void TestNetworkServer::WhenCreated() {
    // Added before Start, so the login service is in place when the first client connects. When
    // Start fails, nothing is announced.
    NetServer::GetServiceManager().Add<LoginService>();
    // TestNetworkClient connects only to what it has discovered.
    if (NetServer::Start(port))
        NetServer::GetDiscoverServer().Start(
            port, JsonReflectUtils::ToJson(RemoteDeviceInfo::GetLocalDeviceInfo()));
}

void TestNetworkServer::EachFrame() {
    NetServer::Update(GameTime::GetDeltaTime());
}

void TestNetworkServer::WhenDestroyed() {
    NetServer::Stop();
}
