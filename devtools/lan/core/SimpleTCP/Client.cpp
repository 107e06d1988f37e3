/*
 * Makes each TCP connection on a thread of its own. Run connects, stays in ReceiveLoop and finally
 * queues a Disconnected event. Send and Disconnect take the current token under the lock and then
 * use it without the lock.
 */
#include "devtools/lan/core/SimpleTCP/Client.h"

#include "base/Error.h"
#include "devtools/lan/core/SimpleTCP/Logger.h"

namespace lan::SimpleTCP {

Client::~Client() {
    // Without this, join would wait for as long as the connection lasts.
    Disconnect();
    if (worker.joinable()) worker.join();
}

void Client::Connect(const std::string& ip, int port) {
    std::lock_guard guard(lock);
    if (isActive) return;
    // The last connection has ended; its thread is only putting its last event into the queue.
    if (worker.joinable()) worker.join();
    token = std::make_shared<ClientToken>(settings);
    // Set before the thread starts, or a Run that fails quickly could clear the flag first and
    // leave it wrongly set.
    isActive = true;
    try {
        // The thread holds its own reference to the token, so the one it uses stays alive.
        worker = std::thread([this, current = token, ip, port] { Run(*current, ip, port); });
    } catch (...) {
        isActive = false;
        throw;
    }
}

void Client::Run(ClientToken& current, const std::string& ip, int port) {
    // Stays the reason when Connect throws; otherwise ReceiveLoop supplies it.
    DisconnectReason reason = DisconnectReason::ConnectionFailed;
    try {
        current.session.Connect(ip, port);
        reason = ReceiveLoop(0, current);
    } catch (...) {
        Logger::Log("Client: connecting to " + ip + ":" + std::to_string(port) +
                    " failed: " + CurrentErrorText());
    }
    // First, so that whoever hears of the end can connect again at once.
    isActive = false;
    receiveQueue.Enqueue({0, EventType::Disconnected, "", reason});
}

std::shared_ptr<ClientToken> Client::GetToken() {
    std::lock_guard guard(lock);
    return token;
}

bool Client::Send(std::string data) {
    if (auto current = GetToken()) Queue(*current, std::move(data));
    return true;
}

void Client::Disconnect() {
    if (auto current = GetToken()) current->session.Disconnect(DisconnectReason::DisconnectPeerCalled);
}

bool Client::GetConnected() {
    auto current = GetToken();
    return current && current->session.GetConnected();
}

}  // namespace lan::SimpleTCP
