#include "devtools/lan/discovery/NetUtils.h"

#include <ifaddrs.h>
#include <net/if.h>

#include "devtools/lan/discovery/UdpSocket.h"

namespace SimpleNetManager {

static std::string Dotted(const sockaddr* address) {
    return address ? UDPPackData{*reinterpret_cast<const sockaddr_in*>(address), ""}.GetAddress() : "";
}

std::vector<NetworkInfo> NetUtils::GetAllLocalNetworks(NetworkInterfaceType type) {
    std::vector<NetworkInfo> networks;
    ifaddrs* interfaces = nullptr;
    if (getifaddrs(&interfaces) != 0) return networks;
    for (const ifaddrs* one = interfaces; one; one = one->ifa_next) {
        if (!one->ifa_addr || one->ifa_addr->sa_family != AF_INET || !(one->ifa_flags & IFF_UP)) continue;
        if (bool(one->ifa_flags & IFF_LOOPBACK) == (type == NetworkInterfaceType::Loopback))
            networks.push_back({Dotted(one->ifa_addr), Dotted(one->ifa_netmask)});
    }
    freeifaddrs(interfaces);
    return networks;
}

}  // namespace SimpleNetManager
