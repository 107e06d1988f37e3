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
    static constexpr int c_walks = 100;
    enum class WayType { End, NoWay, Continue };

    struct MapNodeEditor {
        std::vector<int> walked;  // the ways tried from here
        Ptr<MapNode> mapNode;
        int from = -1;
    };

    void WalkOnce(const MapLayers& map);
    WayType Step(const MapLayers& map);
    MapNodeEditor& GetNode(const MapLayers& map, int id);
    static Ptr<MapNode> FindInLayer(const MapLayers& map, int layer, int id);

    std::map<int, MapNodeEditor> allWalkedMapNode;
    MapNodeEditor* nextNode = nullptr;
    int nextLevel = 0;
    int index = 0;  // walks that came to the end of the map
    std::map<MapItemType, int> visits;
};
