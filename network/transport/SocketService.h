#pragma once

#include <future>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "network/transport/SocketBase.h"

// The transport of the game: one TCP connection over IPv4. Each connection has a socket and a thread of its
// own, which connects, reads and writes; nothing of an old connection can reach the next one.
//
// Sending never waits: what the system doesn't take at once, the thread writes when the server reads on.
class SocketService : public SocketBase {
public:
    static constexpr int c_connectTimeout = 10000;  // milliseconds
    static constexpr size_t c_readSize = 1 << 20;
    // A server that leaves this much unread is given up.
    static constexpr size_t c_longestQueue = 16 << 20;

    // For datagrams under a protocol that sends again what got lost: then neither a refused nor an empty one
    // ends the connection. Set before Connect.
    bool m_mayLose = false;

    SocketService();
    ~SocketService() override;

    void Dispose() override;
    void Send(std::string_view sendbytes) override;
    void Connect() override;
    void Close() override;
    void Update() override {}

    // Hands what one read brought to the message service.
    virtual void DealByte(int connection, std::string_view bytes);

private:
    class Connection;

    // Ends the current connection and tells how: nothing when it had ended before.
    std::optional<NetworkState> Stop();

    std::mutex changeMutex;  // held while a connection is ended and the next one made
    int lastNumber = 0;
    // Guards only the next field, and nobody waits while holding it: the thread of a connection may be
    // sending while a change waits for that thread to end.
    std::mutex mutex;
    std::shared_ptr<Connection> current;

    // Only the connection's thread uses these. An attempt that is given up leaves its lookup to the next one:
    // so a name is found in the end, however slowly.
    std::unique_ptr<char[]> m_readData;
    std::string lookupHost;
    std::future<std::string> lookup;
};
BOOST_DESCRIBE_STRUCT(SocketService, (SocketBase), ())
