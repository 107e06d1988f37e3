#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Routine.h"
#include "framework/util/Platform.h"
#include "network/region/SelectNetworkData.h"

// Downloads a region's table of game servers and keeps those that this build may play on.
class SelectSeverController {
public:
    // std::nullopt when the table could not be had.
    using CompleteCallBack = CallBack<const std::optional<std::vector<Ptr<SelectNetworkData>>>&>;

    static void Start(const std::string& downLoadFilePath, const std::string& version,
                      RuntimePlatform platform, const std::string& channel,
                      const CompleteCallBack& OnSelectServerComplete);
    static bool StringArrayHaveItem(const std::vector<std::string>& array, const std::string& item);

private:
    static constexpr int c_attempts = 10;

    static Routine Exqute(std::string path, std::string version, RuntimePlatform platform,
                          std::string channel, CompleteCallBack OnSelectServerComplete);
    static bool Serves(const SelectNetworkData& server, const std::string& version, RuntimePlatform platform,
                       const std::string& channel);
};
