#pragma once

#include <map>
#include <vector>

#include "game/model/map/MapNode.h"

// Walks a run's map at random, again and again, and logs what a player meets on the way: so a developer sees
// whether the maps are fair. The counts go on from map to map.
class MapWalkStatistics {
public:
    void Walk(const MapLayers& map);

private:
    // A room on the current walk.
    struct MapNodeEditor {
        Ptr<MapNode> mapNode;
        int from = -1;
        std::vector<int> walked;  // the exits taken from here
    };
    enum class WayType { End, NoWay, Continue };

    void WalkOnce(const MapLayers& map);
    WayType Step(const MapLayers& map, MapNodeEditor& node);
    void Count(MapItemType type);

    std::map<int, MapNodeEditor> allWalkedMapNode;  // by the id of the room
    MapNodeEditor* nextNode = nullptr;
    int nextLevel = 0;
    int index = 0;  // walks that reached a last room
    int littleBossNum = 0, bossNum = 0, monsterNum = 0, shopNum = 0, storyNum = 0, camp = 0;
};
