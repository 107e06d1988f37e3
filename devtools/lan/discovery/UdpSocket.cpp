#include "devtools/lan/discovery/UdpSocket.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>
#include <cerrno>
#include <cstdint>
#include <cstring>

#include "base/Error.h"

namespace SimpleNetManager {

std::string UDPPackData::GetAddress() const {
    char text[INET_ADDRSTRLEN] = "";
    inet_ntop(AF_INET, &iPEndPoint.sin_addr, text, sizeof text);
    return text;
}

sockaddr_in UdpSocket::EndPoint(const std::string& address, int port) {
    sockaddr_in point{};
    point.sin_family = AF_INET;
    point.sin_port = htons(uint16_t(port));
    if (inet_pton(AF_INET, address.c_str(), &point.sin_addr) != 1) throw Error("no IPv4 address: " + address);
    return point;
}

UdpSocket::UdpSocket(const std::string& address, int port) {
    const sockaddr_in local = EndPoint(address, port);
    const int on = 1;
    handle = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    if (handle >= 0 && setsockopt(handle, SOL_SOCKET, SO_BROADCAST, &on, sizeof on) == 0 &&
        bind(handle, reinterpret_cast<const sockaddr*>(&local), sizeof local) == 0)
        return;
    const std::string problem = std::strerror(errno);
    if (handle >= 0) close(handle);
    throw Error("UDP " + address + ":" + std::to_string(port) + ": " + problem);
}

UdpSocket::~UdpSocket() {
    close(handle);
}

// A datagram that can't be sent is as good as lost on the way.
void UdpSocket::Send(const sockaddr_in& target, std::string_view data) const {
    sendto(handle, data.data(), data.size(), 0, reinterpret_cast<const sockaddr*>(&target), sizeof target);
}

std::optional<UDPPackData> UdpSocket::Receive() const {
    char bytes[2048];  // more than any device's description
    UDPPackData pack;
    socklen_t size = sizeof pack.iPEndPoint;
    const ssize_t count =
        recvfrom(handle, bytes, sizeof bytes, 0, reinterpret_cast<sockaddr*>(&pack.iPEndPoint), &size);
    if (count < 0) return std::nullopt;
    pack.data.assign(bytes, size_t(count));
    return pack;
}

}  // namespace SimpleNetManager
