#pragma once

#include <cstdint>
#include <optional>

#include "network/plugin/NetPluginBase.h"
#include "network/region/TarvoPing.h"

// Measures how far the server is: one echo at a time, about one a second, without holding up a frame. For
// NetClientManager; the game itself uses none.
class PingNetPlugin : public NetPluginBase {
public:
    int64_t Ping = 0;  // milliseconds of the last echo that came back
    std::optional<SocketBase::EndPoint> remoteIPEndPort;

    void Update() override;

private:
    void TakeResult(const TarvoPing::PingResult& result);

    Ref<TarvoPing> running;
    double nextAt = 0;
};
