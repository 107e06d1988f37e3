#pragma once

#include "base/Ptr.h"
#include "devtools/lan/discovery/RemoteDeviceInfo.h"
#include "engine/scene/Component.h"

// A developer scene: looks for a LAN server. Key A connects to the last one found, S logs in, D logs out.
class TestNetworkClient : public Component {
public:
    int port = 9132;
    Ptr<SimpleNetManager::RemoteTagetInfo> remoteInfo;

private:
    void WhenStarted() override;
    void EachFrame() override;
    void GuiFrame() override;
    void WhenDestroyed() override;
    void OnServerDiscover(const Ptr<SimpleNetManager::RemoteTagetInfo>& found) { remoteInfo = found; }
};
BOOST_DESCRIBE_STRUCT(TestNetworkClient, (Component), (port))
