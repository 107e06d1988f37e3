#pragma once

#include <map>

#include "game/model/map/MapNode.h"

// Walks a run's map at random, again and again, and logs what a player meets on the way: so a developer sees
// whether the maps are fair. The counts go on from map to map.
class MapWalkStatistics {
public:
    void Walk(const MapLayers& map);

private:
    static constexpr int c_walks = 100;

    void WalkOnce(const MapLayers& map);

    std::map<MapItemType, int> visits;
};
