/*
 * Feeds the input to a server with its LAN services through a transport that needs no network. The
 * bytes are first cut into events, which wait in a queue until the server asks for them through
 * Receive. An unmet expectation aborts the process, which is how the fuzzer learns of it.
 */
#include <cstdlib>
#include <deque>

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/login/LoginService.h"
#include "devtools/lan/services/LanHost.h"
#include "devtools/lan/wire/NetCustomSerializer.h"

// What a stranger sends to the LAN server: packets, one after the other, each behind a byte for its length.
// Whatever they hold, nobody is logged in afterwards and no log line is long.

using namespace SimpleNetCore;
using namespace SimpleNetManager;

namespace {

struct ScriptedTransport : INetworkTransport {
    ScriptedTransport() : INetworkTransport(true) {}
    bool Start(int) override { return true; }
    bool Connect(const std::string&, int) override { return false; }
    bool Receive(TransportEventData& event) override {
        // False tells the caller that nothing is waiting.
        if (events.empty()) return false;
        event = std::move(events.front());
        events.pop_front();
        return true;
    }
    void Destroy() override {}
    // Answers are dropped but reported as sent.
    bool Send(int64_t, std::string) override { return true; }
    bool Disconnect(int64_t, EDisconnectReason) override { return true; }
    std::string GetAddress(int64_t) override { return "stranger"; }

    std::deque<TransportEventData> events;
};

void CheckLine(const std::string& line) {
    if (line.size() > 1000) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Logger::SetEnabled(false);
    NetDebug::Log = &CheckLine;
    NetDebug::LogError = &CheckLine;
    LanHost::RegisterTypes();

    const auto transport = MakePtr<ScriptedTransport>();
    transport->events.push_back({ENetworkEvent::ConnectEvent, 1});
    for (std::string_view rest(reinterpret_cast<const char*>(data), size); !rest.empty();) {
        // The length is read as unsigned, giving 0 to 255. substr stops at the end of the input,
        // so the bytes 5, 'A', 'B' give the packet "AB".
        const std::string_view packet = rest.substr(1, uint8_t(rest[0]));
        transport->events.push_back({ENetworkEvent::DataEvent, 1, std::string(packet)});
        // Removes what was really taken, not what the length byte claimed, which could reach past
        // the end. The extra 1 keeps the loop moving even for an empty packet.
        rest.remove_prefix(1 + packet.size());
    }

    const auto configuration = ServerConfiguration::NewDefaultConfiguration(
        transport, MakePtr<NetCustomSerializer>(), MakePtr<MessageDispatcher>(true));
    // Without threads of its own, the server does its work within the Update calls below, so the
    // same input takes the same path again.
    configuration->EnableEncryption().DisableMultithreading();
    const auto server = MakePtr<NetworkServerManager>(configuration);
    ServiceManager services;
    services.Init(server);
    services.StartAll();
    for (int frame = 0; frame < 2; ++frame) {
        server->Update(1);
        services.Update(1);
    }
    if (!PlayerManager::GetAllPlayers().empty()) std::abort();
    return 0;
}
