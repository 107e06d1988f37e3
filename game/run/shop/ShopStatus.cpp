/*
 * Opens the shop window and waits for the server to acknowledge leaving, then enters the map's
 * status.
 */
#include "game/run/shop/ShopStatus.h"

#include "framework/ui/Window.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ResultCodes.h"
#include "game/run/shop/ShopWindow.h"

static void OnAcknowledged(const Ptr<GeneralReceiveMessage2Client>& e) {
    // Other requests are acknowledged by the same message, so the type has to match too.
    if (e->state && e->returnMsgType == GeneralReceiveMsgConstant::LeaveShop2Server)
        ApplicationStatusManager::EnterStatus<GameStatus>();
}

void ShopStatus::OnEnterStatus() {
    // Returning here leaves both listener and window out.
    if (MapNodeIntoRoomSystem::LeavePassedRoom()) return;
    GlobalEvent::AddTypeEvent<GeneralReceiveMessage2Client>(&OnAcknowledged);
    OpenUI<ShopWindow>();
}

void ShopStatus::OnExitStatus() {
    GlobalEvent::RemoveTypeEvent<GeneralReceiveMessage2Client>(&OnAcknowledged);
}
