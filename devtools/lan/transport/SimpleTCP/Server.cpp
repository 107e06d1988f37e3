/*
 * Accepts TCP connections on one listener thread and serves each on a thread of its own. Accept
 * enters a connection in clients and starts Serve, which runs the shared ReceiveLoop, removes the
 * entry and reports the end. The owner's calls look the connection up in clients under the lock,
 * whereas services belongs to the listener thread, which joins threads that are done on every
 * round. Stop has the listener end and join all that is left before the socket is closed.
 */
#include "devtools/lan/transport/SimpleTCP/Server.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <climits>
#include <cstring>

#include "base/Error.h"
#include "devtools/lan/transport/SimpleTCP/Logger.h"

namespace SimpleNetCore::SimpleTCP {

// IPv6 that takes IPv4 too, or IPv4 alone on a machine without the other.
static int OpenListener(int port) {
    const int on = 1, off = 0;
    int made = socket(AF_INET6, SOCK_STREAM | SOCK_CLOEXEC, 0);
    sockaddr_in6 any6{};
    any6.sin6_family = AF_INET6;
    any6.sin6_port = htons(uint16_t(port));
    sockaddr_in any4{};
    any4.sin_family = AF_INET;
    any4.sin_port = htons(uint16_t(port));
    const bool isIPv6 = made >= 0;
    // IPv4 peers can reach an IPv6 socket only with this option off, and it has to be set before
    // bind.
    if (isIPv6)
        setsockopt(made, IPPROTO_IPV6, IPV6_V6ONLY, &off, sizeof off);
    else
        made = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    if (made < 0) throw Error(std::strerror(errno));
    // Lets a restarted server bind while old connections on the port are still in TIME_WAIT.
    setsockopt(made, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    const auto* address = isIPv6 ? reinterpret_cast<sockaddr*>(&any6) : reinterpret_cast<sockaddr*>(&any4);
    if (bind(made, address, isIPv6 ? sizeof any6 : sizeof any4) != 0 || listen(made, SOMAXCONN) != 0) {
        // Kept because close may overwrite errno.
        const int problem = errno;
        close(made);
        throw Error(std::strerror(problem));
    }
    return made;
}

bool Server::Start(int port) {
    if (GetActive()) return false;
    Logger::Log("Server: Start port=" + std::to_string(port));
    try {
        listener = OpenListener(port);
        // An earlier Stop leaves this true, which would end the new thread at once.
        isStopping = false;
        listenerThread = std::thread([this] { Listen(); });
    } catch (...) {
        Logger::LogError("Server Exception: " + CurrentErrorText());
        if (listener >= 0) close(listener);
        listener = -1;
        return false;
    }
    Logger::Log("Server: listening port=" + std::to_string(port));
    return true;
}

void Server::Stop() {
    if (!GetActive()) return;
    Logger::Log("Server: stopping...");
    isStopping = true;
    // Join first: until then the thread polls and accepts on this socket and counts up the ids.
    listenerThread.join();
    close(listener);
    listener = -1;
    counter = 0;
}

void Server::Listen() {
    pollfd waiting{listener, POLLIN, 0};
    while (!isStopping) {
        // The timeout lets a quiet server notice isStopping and join finished threads about ten
        // times a second.
        const bool isReady = poll(&waiting, 1, 100) > 0;
        JoinServices(true);
        if (!isReady) continue;
        const int accepted = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC);
        // Accepted and closed at once, as a connection left in the backlog would keep poll ready
        // and its peer waiting.
        if (accepted >= 0 && !HasRoom()) {
            Logger::LogWarning("Server: no room for another connection");
            close(accepted);
        } else if (accepted >= 0) {
            Accept(accepted);
        } else if (errno != EINTR && errno != ECONNABORTED) {
            // Out of sockets, most likely: those that end make room.
            Logger::LogError("Server Exception: " + std::string(std::strerror(errno)));
            // The connection still waits in the backlog, so without a pause poll would return at
            // once and the loop would spin.
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
        }
    }
    {
        // The guard must be gone before JoinServices: each ending Serve takes the same lock to
        // remove its client, and a join under it would never return.
        std::lock_guard guard(lock);
        for (auto& [id, token] : clients)
            token->session.Disconnect(DisconnectReason::DisconnectPeerCalled);
    }
    JoinServices(false);
}

// Connections that come and go must not pile up messages either.
bool Server::HasRoom() const {
    return services.size() < settings.MaxConnections && waitingBytes <= settings.MaxReceivedBytes;
}

void Server::Accept(int accepted) {
    int id = 0;
    try {
        auto token = std::make_shared<ClientToken>(settings, accepted);
        id = NextConnectionId();
        {
            std::lock_guard guard(lock);
            // Entered before the thread starts. Otherwise a connection that ends at once would be
            // removed first and entered afterwards, and stay for good.
            clients[id] = token;
        }
        Service service{{}, std::make_shared<std::atomic<bool>>(false)};
        // The thread's own share of the token keeps it alive after Serve has taken it out of
        // clients.
        service.thread = std::thread([this, id, token, isDone = service.isDone] {
            Serve(id, *token);
            *isDone = true;
        });
        services.push_back(std::move(service));
    } catch (...) {
        Logger::LogError("Server Exception: " + CurrentErrorText());
        std::lock_guard guard(lock);
        // If no id was drawn this is 0, which no client has, so nothing is removed.
        clients.erase(id);
    }
}

void Server::Serve(int connectionId, ClientToken& token) {
    const DisconnectReason reason = ReceiveLoop(connectionId, token);
    {
        // Removed before the end is reported, so an owner who has read Disconnected no longer
        // finds the connection. The report comes after ReceiveLoop and thus behind all its
        // payloads.
        std::lock_guard guard(lock);
        clients.erase(connectionId);
    }
    Report({connectionId, EventType::Disconnected, "", reason}, token);
}

void Server::JoinServices(bool onlyDone) {
    services.remove_if([onlyDone](Service& service) {
        // The flag is the last thing a service thread sets, so joining one that has it takes
        // hardly any time.
        if (onlyDone && !*service.isDone) return false;
        service.thread.join();
        return true;
    });
}

int Server::NextConnectionId() {
    // The last id given is INT_MAX - 1; the check keeps the increment from overflowing.
    if (counter == INT_MAX - 1) throw Error("connection id limit reached: " + std::to_string(INT_MAX));
    return ++counter;
}

// Hands out a share of the token, so the caller can use it without the lock even if Serve removes
// it meanwhile.
std::shared_ptr<ClientToken> Server::Find(int connectionId) {
    std::lock_guard guard(lock);
    auto found = clients.find(connectionId);
    return found == clients.end() ? nullptr : found->second;
}

bool Server::Send(int connectionId, std::string data) {
    auto token = Find(connectionId);
    return token && Queue(*token, std::move(data));
}

bool Server::Disconnect(int connectionId) {
    auto token = Find(connectionId);
    if (!token) return false;
    // Only starts the end: the service thread wakes from its receive, cleans up and reports
    // Disconnected.
    token->session.Disconnect(DisconnectReason::DisconnectPeerCalled);
    Logger::Log("Server.Disconnect connectionId:" + std::to_string(connectionId));
    return true;
}

std::string Server::GetClientAddress(int connectionId) {
    auto token = Find(connectionId);
    return token ? token->session.GetAddress() : "";
}

}  // namespace SimpleNetCore::SimpleTCP
