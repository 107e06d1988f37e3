#pragma once

#include "game/model/map/MapNode.h"

// Enters the room of a map node anew from the stored run, without asking the server: after a restart or a
// lost connection.
class MapNodeIntoRoomSystem {
public:
    static void IntoRoom(const Ptr<MapNode>& /*mapNode*/) {}
};
