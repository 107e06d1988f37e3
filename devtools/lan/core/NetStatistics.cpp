#include "devtools/lan/core/NetStatistics.h"

#include "base/Value.h"
#include "framework/util/time/DateTime.h"

namespace SimpleNetCore {

std::string NetStatistics::ToString() const {
    return Concat(
        "ConnectTime:", DateTime::ToText(ConnectTime), "\nDisconnectTime:", DateTime::ToText(DisconnectTime),
        "\nReceiveAllPackets:", ReceiveAllPackets.load(), "\nReceiveDataPackets:", ReceiveDataPackets.load(),
        "\nReceiveAllBytes:", ReceiveAllBytes.load(), "\nReceiveDataBytes:", ReceiveDataBytes.load(),
        "\nSendAllPackets:", SendAllPackets.load(), "\nSendDataPackets:", SendDataPackets.load(),
        "\nSendAllBytes:", SendAllBytes.load(), "\nSendDataBytes:", SendDataBytes.load());
}

}  // namespace SimpleNetCore
