#pragma once

#include <memory>
#include <mutex>
#include <thread>

#include "devtools/lan/transport/SimpleTCP/Common.h"

namespace SimpleNetCore::SimpleTCP {

// The connecting side: one connection at a time, made in the background. How it goes is told by the queue; an
// attempt that fails ends in a Disconnected event too.
class Client : public Common {
public:
    explicit Client(const SocketSettings& settings = {}) : Common(settings, false) {}
    ~Client();

    // Ignored while a connection is being made or stands.
    void Connect(const std::string& ip, int port);
    // False without a connection or an attempt.
    bool Send(std::string data);
    // The owner's code for the reason comes back with this connection's last message.
    void Disconnect(int ownerReason = -1);

    bool GetConnected();
    // From Connect until the connection or the attempt has ended.
    bool IsActive() const { return isActive; }

private:
    std::shared_ptr<ClientToken> GetToken();
    void Run(ClientToken& current, const std::string& ip, int port);

    std::mutex lock;
    std::shared_ptr<ClientToken> token;
    std::thread worker;
    std::atomic<bool> isActive{false};
};

}  // namespace SimpleNetCore::SimpleTCP
