#pragma once

#include "engine/scene/Component.h"

// A developer scene: runs the LAN server. It sets no login handler, so every login is answered with 101.
class TestNetworkServer : public Component {
public:
    int port = 9132;

private:
    void WhenCreated() override;
    void EachFrame() override;
    void WhenDestroyed() override;
};
BOOST_DESCRIBE_STRUCT(TestNetworkServer, (Component), (port))
