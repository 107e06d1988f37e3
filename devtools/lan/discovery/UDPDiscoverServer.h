#pragma once

#include <list>

#include "devtools/lan/discovery/UdpSocket.h"
#include "framework/util/Worker.h"

namespace SimpleNetManager {

// Answers discovery requests on a port with a fixed text, from a thread of its own.
class UDPDiscoverServer {
public:
    // Throws when the port can't be had.
    void Start(int port, const std::string& content);
    void Close();

private:
    void Answer() const;

    std::optional<UdpSocket> udpServer;
    std::string ResponseData;
    Worker worker;
};

// The responders of a server; each Start adds one.
class UDPDiscoverServerManager {
public:
    void Start(int port, const std::string& content) { udpDisServer.emplace_back().Start(port, content); }
    void Close() { udpDisServer.clear(); }

private:
    std::list<UDPDiscoverServer> udpDisServer;
};

}  // namespace SimpleNetManager
