/*
 * Sends random walks through a map and counts the type of each room they enter. WalkOnce puts a
 * made-up start room before layer 0. Step counts the current room, draws one of its exits and
 * looks for that room one layer up, until a room has no exits or a link finds no room.
 */
#include "game/flow/MapWalkStatistics.h"

#include "base/Logger.h"
#include "base/Value.h"
#include "framework/util/random/EffectRandom.h"

static constexpr int c_walks = 100;
// Must differ from the ids of the map's rooms, since both are keys in allWalkedMapNode.
static constexpr int c_startId = -1;

static Ptr<MapNode> FindInLayer(const MapLayers& map, size_t layer, int id) {
    if (layer < map.size())
        for (const Ptr<MapNode>& node : map[layer])
            if (node->id == id) return node;
    Logger::Warning(Concat(layer, "没找到节点", id));
    return nullptr;
}

void MapWalkStatistics::Walk(const MapLayers& map) {
    if (map.empty()) return;
    for (int i = 0; i < c_walks; ++i)
        WalkOnce(map);
    Logger::Warning(Concat("100次路径随机的统计结果\n小怪:", monsterNum, "\n小boss:", littleBossNum,
                           "\n商店：", shopNum, "\n故事：", storyNum, "\n营地：", camp));
}

void MapWalkStatistics::WalkOnce(const MapLayers& map) {
    // The way begins below the first layer, in a room that counts as one of little monsters.
    const auto start = MakePtr<MapNode>();
    start->id = c_startId;
    for (const Ptr<MapNode>& node : map.front())
        start->toIDs.push_back(node->id);
    // This destroys the rooms of the last walk, so nextNode has to be set anew right after it.
    allWalkedMapNode.clear();
    nextNode = &allWalkedMapNode[c_startId];
    nextNode->mapNode = start;
    // Step raises the level before it looks: from -1, the first exit is sought in layer 0.
    nextLevel = -1;

    WayType way = WayType::Continue;
    while (way == WayType::Continue)
        way = Step(map, *nextNode);
    if (way == WayType::End) ++index;
}

// Links only lead up, so a walk never meets a room twice and any exit will do.
MapWalkStatistics::WayType MapWalkStatistics::Step(const MapLayers& map, MapNodeEditor& node) {
    Count(node.mapNode->mapItemType);
    const std::vector<int>& exits = node.mapNode->toIDs;
    if (exits.empty()) return WayType::End;
    // The draw must leave out its upper bound: three exits allow the indices 0 to 2.
    const int id = exits[EffectRandom::Range(0, int(exits.size()))];
    const Ptr<MapNode> room = FindInLayer(map, ++nextLevel, id);
    if (!room) return WayType::NoWay;
    node.walked.push_back(id);
    // Adding to a std::map moves no other element, so the reference `node` is still valid on the
    // next lines.
    nextNode = &allWalkedMapNode[id];
    nextNode->from = node.mapNode->id;
    nextNode->mapNode = room;
    return WayType::Continue;
}

void MapWalkStatistics::Count(MapItemType type) {
    if (type == MapItemType::LittleMonsters) ++monsterNum;
    if (type == MapItemType::LittleBoss) ++littleBossNum;
    if (type == MapItemType::Boss) ++bossNum;
    if (type == MapItemType::Bonfire) ++camp;
    if (type == MapItemType::Event) ++storyNum;
    if (type == MapItemType::Shop) ++shopNum;
}
