#pragma once

#include <netinet/in.h>
#include <optional>
#include <string>

namespace SimpleNetManager {

// The request that discoverers broadcast and responders answer.
inline constexpr std::string_view DiscoverRequest = "UDPDiscover";

// One received datagram.
struct UDPPackData {
    std::string GetAddress() const;
    int GetPort() const { return ntohs(iPEndPoint.sin_port); }

    sockaddr_in iPEndPoint{};
    std::string data;
};

// An IPv4 datagram socket that may broadcast and never blocks.
class UdpSocket {
public:
    // Port 0 lets the system choose. Throws when the address can't be had.
    UdpSocket(const std::string& address, int port);
    ~UdpSocket();
    UdpSocket(const UdpSocket&) = delete;
    UdpSocket& operator=(const UdpSocket&) = delete;

    static sockaddr_in EndPoint(const std::string& address, int port);
    void Send(const sockaddr_in& target, std::string_view data) const;
    std::optional<UDPPackData> Receive() const;

private:
    int handle;
};

}  // namespace SimpleNetManager
