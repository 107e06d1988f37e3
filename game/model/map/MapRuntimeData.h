#pragma once

#include <string>
#include <vector>

#include "game/model/map/MapNode.h"
#include "game/model/records/MessageClassInterface.h"

// The map of the run's current level. The server sends the seed and the way gone so far; the nodes are
// always built here from the seed. The server can also push it as a record of its own.
struct MapRuntimeData : Published<MapRuntimeData> {
    MapLayers mapNodes;
    int topPassNode = -1;      // the node passed last, -1 when none
    int currentPlayNode = -1;  // the node being played, -1 when none
    int randomSeed = 0;
    std::string mapSettingFile;
    std::vector<int> passNodeIDs;
    std::string levelBossKey;  // the boss's row in the table of monster groups
};
BOOST_DESCRIBE_STRUCT(MapRuntimeData, (MessageClassInterface),
                      (mapNodes, topPassNode, currentPlayNode, randomSeed, mapSettingFile, passNodeIDs,
                       levelBossKey))
