#pragma once

#include <vector>

#include <boost/describe/class.hpp>

#include "base/Ptr.h"
#include "game/model/Enumerations.h"

// A room of the run's map. Ids count up from 0 in the order the generator makes the nodes; every link is
// known to both of its ends.
struct MapNode {
    int id = 0;
    MapItemType mapItemType = MapItemType::LittleMonsters;
    std::vector<int> fromIDs;
    std::vector<int> toIDs;
};
BOOST_DESCRIBE_STRUCT(MapNode, (), (id, mapItemType, fromIDs, toIDs))

// The map, layer by layer. Links lead from one layer to the next; the last layer is the boss alone.
using MapLayers = std::vector<std::vector<Ptr<MapNode>>>;
