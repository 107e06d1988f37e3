/*
 * Keeps the address and port for a later connect; SetIPAddress accepts only IPv4 and throws before
 * anything is stored.
 */
#include "network/transport/SocketBase.h"

#include <arpa/inet.h>

#include "base/Error.h"

void SocketBase::SetIPAddress(const std::string& IP, int port) {
    in_addr parsed;
    if (inet_pton(AF_INET, IP.c_str(), &parsed) != 1)
        throw Error("An invalid IP address was specified: " + IP);
    SetDomain(IP, port);
}

void SocketBase::SetDomain(const std::string& host, int port) {
    m_IPaddress = host;
    m_port = port;
}
