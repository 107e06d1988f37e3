#pragma once

#include "game/model/map/MapNode.h"

// Enters the room of a map node again from the stored run, without asking the server: after "continue", a
// relogin, or a fight inside a story event.
class MapNodeIntoRoomSystem {
public:
    // Rebuilds the room even if its status is the current one, and repeats a pending revive offer. Null
    // stands for the map.
    static void IntoRoom(const Ptr<MapNode>& mapNode);

    // These two only set the flow's target.
    static void FightNode();
    static void IntoEvent();

    // For a room that opens: the server may have ended it while the screen was fading. The map opens then.
    static bool LeavePassedRoom();
    // For a room without a choice. No request could end it, so it leads to the main menu, where the run can
    // be given up.
    static void LeaveRoom();

private:
    static void SetRoomTarget(MapItemType room);
};
