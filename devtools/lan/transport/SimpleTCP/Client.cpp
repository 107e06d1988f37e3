/*
 * Makes and serves one outgoing connection on a worker thread. Connect creates a fresh token and
 * starts the worker, which connects, receives until the end and then reports Disconnected. Send
 * and Disconnect work on the current token from the caller's side; the lock covers fetching or
 * replacing it, not its use.
 */
#include "devtools/lan/transport/SimpleTCP/Client.h"

#include "base/Error.h"
#include "devtools/lan/transport/SimpleTCP/Logger.h"

namespace SimpleNetCore::SimpleTCP {

Client::~Client() {
    Disconnect();
    // A thread that is still joinable when destroyed would end the process, and this one uses the
    // object's members.
    if (worker.joinable()) worker.join();
}

void Client::Connect(const std::string& ip, int port) {
    std::lock_guard guard(lock);
    if (isActive && !token->session.HasEnded()) return;
    // The last connection has ended; its thread is only putting its last event into the queue.
    if (worker.joinable()) worker.join();
    token = std::make_shared<ClientToken>(settings);
    isActive = true;
    try {
        // The worker holds its own share of the token, so the token lives as long as Run uses it.
        worker = std::thread([this, current = token, ip, port] { Run(*current, ip, port); });
    } catch (...) {
        isActive = false;
        throw;
    }
}

void Client::Run(ClientToken& current, const std::string& ip, int port) {
    // Stands if connecting throws; otherwise ReceiveLoop's result replaces it.
    DisconnectReason reason = DisconnectReason::ConnectionFailed;
    try {
        current.session.Connect(ip, port);
        reason = ReceiveLoop(0, current);
    } catch (...) {
        Logger::Log("Client: connecting to " + ip + ":" + std::to_string(port) +
                    " failed: " + CurrentErrorText());
    }
    current.session.Disconnect(reason);
    // First, so that whoever hears of the end can connect again at once.
    isActive = false;
    Report({0, EventType::Disconnected, "", reason}, current);
}

std::shared_ptr<ClientToken> Client::GetToken() {
    std::lock_guard guard(lock);
    return token;
}

bool Client::Send(std::string data) {
    auto current = GetToken();
    return current && Queue(*current, std::move(data));
}

void Client::Disconnect(int ownerReason) {
    auto current = GetToken();
    if (!current) return;
    // Stored before the session is ended, so that the code is in place when the worker reports the
    // end.
    current->state->ownerReason = ownerReason;
    current->session.Disconnect(DisconnectReason::DisconnectPeerCalled);
}

bool Client::GetConnected() {
    auto current = GetToken();
    return current && current->session.GetConnected();
}

}  // namespace SimpleNetCore::SimpleTCP
