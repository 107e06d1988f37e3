#include "game/flow/MapWalkStatistics.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/Value.h"
#include "framework/util/EffectRandom.h"

void MapWalkStatistics::Walk(const MapLayers& map) {
    if (map.empty()) return;
    for (int i = 0; i < c_walks; ++i)
        WalkOnce(map);
    Logger::Warning(Concat("100次路径随机的统计结果\n小怪:", visits[MapItemType::LittleMonsters], "\n小boss:",
                           visits[MapItemType::LittleBoss], "\n商店：", visits[MapItemType::Shop], "\n故事：",
                           visits[MapItemType::Event], "\n营地：", visits[MapItemType::Bonfire]));
}

void MapWalkStatistics::WalkOnce(const MapLayers& map) {
    allWalkedMapNode.clear();
    auto start = MakePtr<MapNode>();
    start->id = -1;
    for (const Ptr<MapNode>& node : map.front())
        start->toIDs.push_back(node->id);
    nextNode = &(allWalkedMapNode[start->id] = {{}, start});
    nextLevel = -1;
    WayType way = WayType::Continue;
    while (way == WayType::Continue)
        way = Step(map);
    if (way == WayType::End) ++index;
}

MapWalkStatistics::WayType MapWalkStatistics::Step(const MapLayers& map) {
    MapNodeEditor& node = *nextNode;
    ++visits[node.mapNode->mapItemType];
    const std::vector<int>& ways = node.mapNode->toIDs;
    if (ways.empty()) return WayType::End;
    for (std::size_t attempt = 0; attempt < ways.size(); ++attempt) {
        const int id = ways[EffectRandom::Range(0, static_cast<int>(ways.size()))];
        if (std::ranges::find(node.walked, id) != node.walked.end()) continue;
        node.walked.push_back(id);
        ++nextLevel;
        nextNode = &GetNode(map, id);
        nextNode->from = node.mapNode->id;
        return nextNode->mapNode ? WayType::Continue : WayType::NoWay;
    }
    return WayType::NoWay;
}

MapWalkStatistics::MapNodeEditor& MapWalkStatistics::GetNode(const MapLayers& map, int id) {
    const auto [entry, isNew] = allWalkedMapNode.try_emplace(id);
    if (isNew) entry->second.mapNode = FindInLayer(map, nextLevel, id);
    return entry->second;
}

Ptr<MapNode> MapWalkStatistics::FindInLayer(const MapLayers& map, int layer, int id) {
    if (layer < static_cast<int>(map.size()))
        for (const Ptr<MapNode>& node : map[layer])
            if (node->id == id) return node;
    Logger::Warning(Concat(layer, "没找到节点", id));
    return nullptr;
}
