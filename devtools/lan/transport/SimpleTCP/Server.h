#pragma once

#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

#include "devtools/lan/transport/SimpleTCP/Common.h"

namespace SimpleNetCore::SimpleTCP {

// The listening side, on every local address. Connections are numbered 1, 2, 3 ... as they come in; each has
// threads of its own, so a slow or broken one holds up no other.
class Server : public Common {
public:
    explicit Server(const SocketSettings& settings = {}) : Common(settings, true) {}
    ~Server() { Stop(); }

    // False when it listens already or the port can't be had.
    bool Start(int port);
    void Stop();
    bool GetActive() const { return listenerThread.joinable(); }

    // All three answer false, or nothing, for a connection that isn't there.
    bool Send(int connectionId, std::string data);
    bool Disconnect(int connectionId);
    std::string GetClientAddress(int connectionId);

private:
    struct Service {
        std::thread thread;
        std::shared_ptr<std::atomic<bool>> isDone;
    };

    void Listen();
    bool HasRoom() const;
    void Accept(int accepted);
    void Serve(int connectionId, ClientToken& token);
    void JoinServices(bool onlyDone);
    int NextConnectionId();
    std::shared_ptr<ClientToken> Find(int connectionId);

    int listener = -1;
    std::thread listenerThread;
    std::atomic<bool> isStopping{false};
    std::list<Service> services;  // the listener's thread only
    int counter = 0;

    std::mutex lock;
    std::map<int, std::shared_ptr<ClientToken>> clients;
};

}  // namespace SimpleNetCore::SimpleTCP
