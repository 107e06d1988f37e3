/*
 * Works out from the stored run which target the flow should have, and moves there or out of a
 * room. IntoRoom starts from the node's type, IntoEvent from what the event has turned into, and
 * both end in SetRoomTarget or FightNode for ordinary rooms. The run is read through Player, so
 * records must be stored in it before these methods are called.
 */
#include "game/flow/run/MapNodeIntoRoomSystem.h"

#include "framework/core/ApplicationStatusManager.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/GameStatus.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/player/Player.h"
#include "game/run/end/AskResurgenceWindow.h"

// The value that currentPlayNode gets when a node is passed.
static constexpr int c_noNode = -1;

void MapNodeIntoRoomSystem::IntoRoom(const Ptr<MapNode>& mapNode) {
    if (!mapNode)
        GameFlowController::SetTaget(GameFlowTargetType::Map);
    else if (mapNode->mapItemType == MapItemType::Event)
        IntoEvent();
    else
        SetRoomTarget(mapNode->mapItemType);
    GameFlowController::GoToTaget(true);

    // The room comes first and the offer second, each with its own move, because the flow holds
    // one target and the offer's replaces the room's.
    const Ptr<GameData>& run = Player::GetGameData();
    // An offer that is still shown has been answered, and the answer was lost with the connection.
    if (!run || !run->resurgenceStateData->resurgenceNowData) return AskResurgenceWindow::CloseWindow();
    GameFlowController::SetTaget(GameFlowTargetType::AskResurgence);
    GameFlowController::GoToTaget();
}

// While the chest of a boss is open, the node still has the type of a fight, so the type alone
// would lead back into it. The flag decides. A run must exist.
void MapNodeIntoRoomSystem::FightNode() {
    GameFlowController::SetTaget(Player::GetGameData()->inBossTreasureChestReward
                                     ? GameFlowTargetType::TreasureChest
                                     : GameFlowTargetType::Fight);
}

// An event that became a shop, for example, gets the shop's target, and its inserted game is not
// looked at. Any inserted game other than a fight counts as a mini game.
void MapNodeIntoRoomSystem::IntoEvent() {
    const EventRuntimeData& event = *Player::GetGameData()->eventData->eventRuntimeData;
    if (event.eventMapItemType != MapItemType::Event)
        SetRoomTarget(event.eventMapItemType);
    else if (event.insertGameType == DialogInsertGameType::None)
        GameFlowController::SetTaget(GameFlowTargetType::Event);
    else if (event.insertGameType == DialogInsertGameType::Fight)
        FightNode();
    else
        GameFlowController::SetTaget(GameFlowTargetType::MiniGame);
}

bool MapNodeIntoRoomSystem::LeavePassedRoom() {
    const Ptr<GameData>& run = Player::GetGameData();
    // False also when there is no run, so LeaveRoom then goes on to the main menu.
    if (!run || run->mapRuntimeData->currentPlayNode != c_noNode) return false;
    ApplicationStatusManager::EnterStatus<GameStatus>();
    return true;
}

void MapNodeIntoRoomSystem::LeaveRoom() {
    if (LeavePassedRoom()) return;
    Logger::Warning("The room can't be played, and the server has not ended it.");
    ApplicationStatusManager::EnterStatus<MainStatus>();
}

void MapNodeIntoRoomSystem::SetRoomTarget(MapItemType room) {
    switch (room) {
        case MapItemType::LittleMonsters:
        case MapItemType::LittleBoss:
        case MapItemType::Boss:
            return FightNode();
        case MapItemType::Bonfire:
            return GameFlowController::SetTaget(GameFlowTargetType::Bonfire);
        case MapItemType::Shop:
            return GameFlowController::SetTaget(GameFlowTargetType::Shop);
        case MapItemType::TreasureChest:
            return GameFlowController::SetTaget(GameFlowTargetType::TreasureChest);
        // Leaves the target as it was. Events don't come this way, as both callers sort them out
        // first.
        default:
            return;
    }
}
