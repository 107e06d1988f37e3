#pragma once

#include "game/model/map/MapRuntimeData.h"

// Answers questions about the map of the player's current run.
class MapDataUtils {
public:
    // Builds the run's map from its seed; nothing without a run.
    static void CreateMapNodes();
    static void CreateMapNodes(MapRuntimeData& map);

    static Ptr<MapNode> GetMapNode(int id);
    // The layer that holds the node; -1 when none does.
    static int GetMapItemLayer(const MapRuntimeData& map, int id);
    static bool CanPlayerEnterMapNode(const MapNode& node, int topPassNodeID);
    // The same for any map; with `freePath` every node of the next layer is open.
    static bool CanEnterMapNode(const MapRuntimeData& map, const MapNode& node, int topPassNodeID,
                                bool freePath);
    // Whether the node being played is the boss's.
    static bool IsMapItemFinalItem();
    static bool IsMapItemFinalItemByID(int id);
};
