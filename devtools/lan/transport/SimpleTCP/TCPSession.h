#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <string_view>

#include "devtools/lan/transport/SimpleTCP/DynamicBuffer.h"
#include "devtools/lan/transport/SimpleTCP/Message.h"

namespace SimpleNetCore::SimpleTCP {

struct SocketSettings {
    bool NoDelay = true;
    int SendTimeout = 5000;  // milliseconds; a peer that takes nothing for so long is dropped
    int ReceiveTimeout = 0;  // the same for a server's peer that says nothing; 0 is no limit
    // The largest payload of a frame, sent or received.
    int MaxPacketLength = 50 * 1024 * 1024;
    // A server's limits. A connection with more bytes waiting in one direction ends; further connections are
    // refused.
    size_t MaxReceivedBytes = 128 << 20;
    size_t MaxUnsentBytes = 128 << 20;
    size_t MaxConnections = 64;
};

// One TCP connection that carries frames: a 4-byte length, most significant byte first, and the payload. One
// thread connects and receives, another may send, and any may disconnect, which ends both. The socket is only
// closed with the session, so that no thread ever touches a number that belongs to another connection.
class TCPSession {
public:
    explicit TCPSession(const SocketSettings& settings, int acceptedSocket = -1);
    ~TCPSession();

    bool GetConnected() const { return isConnected; }
    // -1 until it is connected.
    int GetSocket() const { return socket; }
    bool HasEnded() const { return endReason != DisconnectReason::None; }
    // Blocks until the connection stands; throws when it can't be made or Disconnect is called meanwhile.
    void Connect(const std::string& ip, int port);
    // Blocks until the system has taken all bytes; a failure ends the connection.
    bool Send(std::string_view bytes);
    // Ends the connection; the first reason given is the one that counts.
    void Disconnect(DisconnectReason reason);
    // Hands on payloads until the connection ends, and tells why it did.
    DisconnectReason StartReceive(const std::function<void(std::string payload)>& onRecevePackets);

    // The peer's IP address.
    std::string GetAddress() const;

private:
    void Apply();
    void SetTimeout(int option, int milliseconds);
    void EndReceive(std::string_view bytes, const std::function<void(std::string payload)>& onRecevePackets);
    bool ReadData(std::string& payload);

    const SocketSettings settings;
    std::atomic<int> socket;
    std::atomic<bool> isConnected;
    std::atomic<DisconnectReason> endReason{DisconnectReason::None};
    DynamicBuffer receiveBuffer;
};

}  // namespace SimpleNetCore::SimpleTCP
