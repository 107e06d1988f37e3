/*
 * Fills a run's map with nodes and answers where a node stands and whether it may be entered. The
 * questions search the layers of mapNodes, so CreateMapNodes has to run first; in an empty map
 * nothing is found. The layer index that GetMapItemLayer returns is what the entry rule compares.
 */
#include "game/model/map/MapDataUtils.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/ModelHooks.h"
#include "game/model/map/MapRandomCreator.h"
#include "game/model/player/Player.h"
#include "game/model/rows/FightRows.h"

namespace {

// Null both without a run and in a run without a map, so callers need just one check.
Ptr<MapRuntimeData> CurrentMap() {
    return Player::GetGameData() ? Player::GetGameData()->mapRuntimeData : nullptr;
}

// The boss is met at the end of the level: its template is made once now, so that the fight starts smoothly.
void WarmBoss(const std::string& levelBossKey) {
    if (levelBossKey.empty()) {
        Logger::Error("地图Boss key is null");
        return;
    }
    if (!ModelHooks::WarmTemplate) return;
    auto group = DataGenerateManager<RandomMonsterDataGenerate>::GetData(levelBossKey);
    // Only the first monster of the group is warmed; at() throws when the group is empty.
    auto boss = DataGenerateManager<MonsterDataGenerate>::GetData(group->m_mosterArray.at(0));
    ModelHooks::WarmTemplate(boss->m_PerfabName);
}

}  // namespace

void MapDataUtils::CreateMapNodes() {
    if (Ptr<MapRuntimeData> map = CurrentMap()) CreateMapNodes(*map);
}

void MapDataUtils::CreateMapNodes(MapRuntimeData& map) {
    // The nodes are assigned after the creator returns, so when it throws, the map keeps its old
    // ones.
    map.mapNodes = MapRandomCreator::RandomCreateMap(map.mapSettingFile, map.randomSeed);
    // Writing the whole map as JSON is costly, so the conditions come before the text is made.
    if (Logger::GetEnabled() && ApplicationCallbacks::GetAppMode() != AppMode::Release)
        Logger::Log("地图数据：" + JsonUtils::ToJson(map.mapNodes));
    Guard("boss template: ", [&] { WarmBoss(map.levelBossKey); });
}

Ptr<MapNode> MapDataUtils::GetMapNode(int id) {
    if (Ptr<MapRuntimeData> map = CurrentMap())
        for (const auto& layer : map->mapNodes)
            for (const auto& node : layer)
                if (node->id == id) return node;
    return nullptr;
}

int MapDataUtils::GetMapItemLayer(const MapRuntimeData& map, int id) {
    if (id == -1) return -1;
    for (size_t i = 0; i < map.mapNodes.size(); ++i)
        for (const auto& node : map.mapNodes[i])
            if (node->id == id) return int(i);
    return -1;
}

// Call this only during a run that has a map.
bool MapDataUtils::CanPlayerEnterMapNode(const MapNode& node, int topPassNodeID) {
    const Ptr<GameData>& run = Player::GetGameData();
    bool freePath = run->gameSettingData && run->gameSettingData->mapSelectWithFreePath;
    return CanEnterMapNode(*run->mapRuntimeData, node, topPassNodeID, freePath);
}

bool MapDataUtils::CanEnterMapNode(const MapRuntimeData& map, const MapNode& node, int topPassNodeID,
                                   bool freePath) {
    auto contains = [](const std::vector<int>& ids, int id) {
        return std::find(ids.begin(), ids.end(), id) != ids.end();
    };
    if (contains(map.passNodeIDs, node.id)) return false;
    int passed = GetMapItemLayer(map, topPassNodeID);
    // With nothing passed the layer is -1, so layer 0 is open as a whole. With free path and a
    // node passed in layer 3, layer 4 is open. An id that isn't in the map counts as nothing
    // passed.
    if (passed < 0 || freePath) return GetMapItemLayer(map, node.id) == passed + 1;
    // Otherwise a link must lead here from the node passed last.
    return contains(node.fromIDs, topPassNodeID);
}

bool MapDataUtils::IsMapItemFinalItem() {
    Ptr<MapRuntimeData> map = CurrentMap();
    return map && IsMapItemFinalItemByID(map->currentPlayNode);
}

bool MapDataUtils::IsMapItemFinalItemByID(int id) {
    Ptr<MapRuntimeData> map = CurrentMap();
    // The boss stands alone in the last layer, so its last node is the boss.
    return map && !map->mapNodes.empty() && !map->mapNodes.back().empty() &&
           map->mapNodes.back().back()->id == id;
}
