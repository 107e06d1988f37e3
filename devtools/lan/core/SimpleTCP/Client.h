#pragma once

#include <memory>
#include <mutex>
#include <thread>

#include "devtools/lan/core/SimpleTCP/Common.h"

namespace lan::SimpleTCP {

// The connecting side: one connection at a time, made in the background. How it goes is told by the queue; an
// attempt that fails ends in a Disconnected event too.
class Client : public Common {
public:
    explicit Client(const SocketSettings& settings = {}) : Common(settings) {}
    ~Client();

    // Ignored while a connection is being made or stands.
    void Connect(const std::string& ip, int port);
    // Before the first Connect the data is lost.
    bool Send(std::string data);
    void Disconnect();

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

}  // namespace lan::SimpleTCP
