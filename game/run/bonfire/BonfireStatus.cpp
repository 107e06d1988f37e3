/*
 * Opens the bonfire window on entry and tells it when the server's completion record arrives.
 */
#include "game/run/bonfire/BonfireStatus.h"

#include "framework/ui/Window.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/model/records/RoomRecords.h"
#include "game/run/bonfire/BonfireWindow.h"

void BonfireStatus::OnEnterStatus() {
    // No listener is added on this path, so OnComplete isn't called without a window.
    if (MapNodeIntoRoomSystem::LeavePassedRoom()) return;
    GlobalEvent::AddTypeEvent<Bonfire_Complete2Client>({this, &BonfireStatus::OnComplete});
    win = OpenUI<BonfireWindow>();
}

void BonfireStatus::OnExitStatus() {
    GlobalEvent::RemoveTypeEvent<Bonfire_Complete2Client>({this, &BonfireStatus::OnComplete});
}

void BonfireStatus::OnComplete() {
    win->BonfireActionComplete();
}
