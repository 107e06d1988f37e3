#pragma once

#include <tuple>

#include "base/Folders.h"
#include "base/OrderedMap.h"
#include "devtools/lan/services/LanHost.h"
#include "framework/util/Platform.h"

namespace SimpleNetManager {

// How a device describes itself in its answer to discovery. Devices that differ only in otherData count as
// one.
struct RemoteDeviceInfo {
    static RemoteDeviceInfo GetLocalDeviceInfo() {
        return {Folders::GetProductName(), Platform::GetApplicationVersion(),
                LanHost::deviceName,       LanHost::deviceModel,
                Platform::Get(),           {}};
    }
    bool operator==(const RemoteDeviceInfo& other) const {
        return std::tie(appName, appVersion, deviceName, deviceModel, platform) ==
               std::tie(other.appName, other.appVersion, other.deviceName, other.deviceModel, other.platform);
    }

    std::string appName;
    std::string appVersion;
    std::string deviceName;
    std::string deviceModel;
    RuntimePlatform platform = RuntimePlatform::MacEditor;
    OrderedMap<std::string, std::string> otherData;
};
BOOST_DESCRIBE_STRUCT(RemoteDeviceInfo, (),
                      (appName, appVersion, deviceName, deviceModel, platform, otherData))

// A device that discovery has found.
struct RemoteTagetInfo {
    const std::string& GetIPAddress() const { return address.empty() ? addressV6 : address; }
    std::string ToString() const {
        return "Name:" + info.appName + " Ip:" + address + "," + addressV6 + " port:" + std::to_string(port);
    }

    RemoteDeviceInfo info;
    std::string address;
    std::string addressV6;  // stays empty as long as requests go out over IPv4 only
    int port = 0;
    float timeOut = 0;  // seconds until it counts as lost
};

}  // namespace SimpleNetManager
