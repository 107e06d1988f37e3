#include "devtools/lan/core/NetStatistics.h"

#include <cstdio>
#include <ctime>

#include "base/Value.h"
#include "framework/util/DateTime.h"

namespace lan {

static std::string DateText(int64_t ticks) {
    const int64_t secondsUntil1970 = 62'135'596'800;
    const std::time_t seconds = ticks / DateTime::TicksPerSecond - secondsUntil1970;
    std::tm parts{};
    gmtime_r(&seconds, &parts);  // the ticks are local already
    char text[80];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", parts.tm_year + 1900, parts.tm_mon + 1,
                  parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec);
    return text;
}

std::string NetStatistics::ToString() const {
    return Concat(
        "ConnectTime:", DateText(ConnectTime), "\nDisconnectTime:", DateText(DisconnectTime),
        "\nReceiveAllPackets:", ReceiveAllPackets.load(), "\nReceiveDataPackets:", ReceiveDataPackets.load(),
        "\nReceiveAllBytes:", ReceiveAllBytes.load(), "\nReceiveDataBytes:", ReceiveDataBytes.load(),
        "\nSendAllPackets:", SendAllPackets.load(), "\nSendDataPackets:", SendDataPackets.load(),
        "\nSendAllBytes:", SendAllBytes.load(), "\nSendDataBytes:", SendDataBytes.load());
}

}  // namespace lan
