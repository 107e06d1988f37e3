#pragma once

#include <string>

#include "framework/util/random/RandomService.h"
#include "game/model/map/MapNode.h"
#include "game/model/map/MapSettingData.h"

// Builds maps from a setting file and a seed, and keeps the files it has read. The map screen goes on
// drawing from the random source that the last map left behind. Main thread only; who needs a map elsewhere
// uses MapBuilder.
class MapRandomCreator {
public:
    // Throws, and changes nothing, when the file gives no map.
    static MapLayers RandomCreateMap(const std::string& fileName, int randomSeed);
    static RandomService::FixRandom& GetFixRandom();
    // Null for a file that can't be used; the fault is logged once.
    static Ptr<MapRandomCreateSettingData> LoadMapSettingData(const std::string& fileName);
};
