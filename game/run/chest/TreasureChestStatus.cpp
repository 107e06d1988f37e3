/*
 * Opens the chest window on entry, and again one second after each new chest message. The pending
 * timer is kept in `reopening`; leaving the status or another message cancels it, so at most one
 * reopening is due and none outlives the status.
 */
#include "game/run/chest/TreasureChestStatus.h"

#include "framework/ui/Window.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/model/player/Player.h"
#include "game/model/run/RoomData.h"
#include "game/run/chest/TreasureChestWindow.h"

static constexpr float c_reopenDelay = 1;

void TreasureChestStatus::OnEnterStatus() {
    Logger::Log("OnEnterStatus. TreasureChestStatus");
    // Returns before the chest is opened or the listener added.
    if (MapNodeIntoRoomSystem::LeavePassedRoom()) return;
    OpenChest();
    GlobalEvent::AddTypeEvent<TreasureChestStart2Client>({this, &TreasureChestStatus::OnNewChest});
}

void TreasureChestStatus::OnExitStatus() {
    GlobalEvent::RemoveTypeEvent<TreasureChestStart2Client>({this, &TreasureChestStatus::OnNewChest});
    CancelReopening();
}

void TreasureChestStatus::OnNewChest() {
    if (const auto window = GetUI<TreasureChestWindow>()) CloseUI(window);
    CancelReopening();
    reopening = Timer::DelayCallBack(c_reopenDelay, {this, &TreasureChestStatus::OpenChest});
}

void TreasureChestStatus::OpenChest() {
    // The timer has done its work, so CancelReopening must not find it any more.
    reopening = nullptr;
    // The answer to a pick can arrive during the fade after a relogin; the map follows then.
    const Ptr<GameData> run = Player::GetGameData();
    if (run && run->treasureChestData) OpenUI<TreasureChestWindow>();
}

void TreasureChestStatus::CancelReopening() {
    if (reopening) Timer::DestroyTimer(std::exchange(reopening, nullptr));
}
