#pragma once

#include "framework/util/random/RandomService.h"
#include "game/model/map/MapNode.h"
#include "game/model/map/MapSettingData.h"

// Builds the map of a level. Client and server build it apart from the same seed and must get the same
// nodes, so the order and the bounds of the draws are the protocol: change none of them.
class MapBuilder {
public:
    // Both must outlive the builder. The setting has passed its Check.
    MapBuilder(const MapRandomCreateSettingData& setting, RandomService::FixRandom& random)
        : setting(setting), random(random) {}

    MapLayers Build();

private:
    using Layer = std::vector<Ptr<MapNode>>;

    Ptr<MapNode> CreateMapNode();
    static void Link(MapNode& from, MapNode& to);

    Layer GetRandomMapNodeList(int min, int max);
    Layer CreateNextMap(const Layer& previous);
    std::vector<int> DrawBranches(int previousCount, int width);
    void CreateMapItemType(const MapLayers& layers);
    void RandomMapItem(const MapItemNumberData& detail, const MapLayers& layers);
    bool Fits(const MapNode& node, MapItemType type, const MapLayers& layers) const;

    const MapRandomCreateSettingData& setting;
    RandomService::FixRandom& random;
    int nodeCount = 0;
    std::vector<bool> typed;  // by node id: has got its kind from the setting
};
