#include "game/flow/MapWalkStatistics.h"

#include "base/Logger.h"
#include "base/Value.h"
#include "framework/util/random/EffectRandom.h"

static const MapNode* FindInLayer(const MapLayers& map, std::size_t layer, int id) {
    if (layer < map.size())
        for (const Ptr<MapNode>& node : map[layer])
            if (node->id == id) return node.get();
    Logger::Warning(Concat(layer, "没找到节点", id));
    return nullptr;
}

void MapWalkStatistics::Walk(const MapLayers& map) {
    if (map.empty()) return;
    for (int i = 0; i < c_walks; ++i)
        WalkOnce(map);
    Logger::Warning(Concat("100次路径随机的统计结果\n小怪:", visits[MapItemType::LittleMonsters], "\n小boss:",
                           visits[MapItemType::LittleBoss], "\n商店：", visits[MapItemType::Shop], "\n故事：",
                           visits[MapItemType::Event], "\n营地：", visits[MapItemType::Bonfire]));
}

void MapWalkStatistics::WalkOnce(const MapLayers& map) {
    // The way begins below the first layer, in a room that counts as one of little monsters.
    MapNode start;
    for (const Ptr<MapNode>& node : map.front())
        start.toIDs.push_back(node->id);
    const MapNode* node = &start;
    for (std::size_t layer = 0; node; ++layer) {
        ++visits[node->mapItemType];
        const std::vector<int>& ways = node->toIDs;
        if (ways.empty()) return;
        node = FindInLayer(map, layer, ways[EffectRandom::Range(0, static_cast<int>(ways.size()))]);
    }
}
