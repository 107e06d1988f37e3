#pragma once

#include <string>
#include <vector>

namespace SimpleNetManager {

// One local IPv4 address, in dotted form.
struct NetworkInfo {
    std::string IPAddress;
    std::string SubnetMask;
};

enum class NetworkInterfaceType { Loopback, Other };

class NetUtils {
public:
    // The addresses of the interfaces that are up, in the system's order.
    static std::vector<NetworkInfo> GetAllLocalNetworks(
        NetworkInterfaceType type = NetworkInterfaceType::Other);
};

}  // namespace SimpleNetManager
