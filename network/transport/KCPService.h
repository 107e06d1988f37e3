#pragma once

#include <atomic>
#include <cstdint>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "network/transport/Kcp.h"
#include "network/transport/SocketService.h"
#include "network/transport/SwitchQueue.h"

// An alternative to TCP: the same byte stream over UDP, kept whole and in order by KCP. Nothing greets the
// server and nothing times out; what it doesn't answer is sent again until a heartbeat gives up.
//
// Datagrams wait for the frame, which feeds them to the protocol and delivers the bytes on the main thread.
class KCPService : public SocketBase {
public:
    static constexpr uint32_t c_conversation = 1;

    KCPService();
    ~KCPService() override { Dispose(); }

    void Dispose() override;
    // From any thread.
    void Send(std::string_view sendbytes) override;
    void Connect() override;
    void Close() override { mUdpClient.Close(); }
    void Update() override;

private:
    static uint32_t iclock();
    void ChangeState(NetworkState state);
    void Reset();
    // Feeds the protocol with what has come since the last frame and gives the messages that are whole now.
    std::vector<std::string> TakeMessages(uint32_t current);
    // The datagrams that are due.
    std::vector<std::string> UpdateProtocol(uint32_t current);

    SwitchQueue<std::string> mRecvQueue;
    std::atomic<int> connection = 0;

    std::mutex mutex;  // of all below
    std::optional<Kcp> mKcp;
    std::vector<std::string> outgoing;  // datagrams of this update
    bool mNeedUpdateFlag = false;       // something was sent or received since the last update
    uint32_t mNextUpdateTime = 0;

    SocketService mUdpClient;  // last: its thread uses all of the above
};
BOOST_DESCRIBE_STRUCT(KCPService, (SocketBase), ())
