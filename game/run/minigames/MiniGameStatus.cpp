/*
 * Opens the mini-game that the current event names and cleans up when the player leaves it.
 * Entering loads the setting file, reads its content as the class named inside it, then opens the
 * window and creates the prefab that it asks for. If that fails, the server is asked to end the
 * game, and its answer leads back to the event status.
 */
#include "game/run/minigames/MiniGameStatus.h"

#include <algorithm>

#include "framework/data/config/TextResources.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/model/player/Player.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/event/EventStatus.h"

namespace {

// Setting files come with updates, so they may open these and no others.
const std::string c_gameWindows[] = {"ClickGameWindow", "LuckyChooseCardWindow", "TheLuckyRollerWindow"};

void OnLeave(const Ptr<MiniGameLeave2Client>&) {
    ApplicationStatusManager::EnterStatus<EventStatus>();
}

}  // namespace

void MiniGameStatus::OnEnterStatus() {
    // Subscribed before the loading, so that the answer to a leave request sent after a failure is
    // heard too.
    GlobalEvent::AddTypeEvent<MiniGameLeave2Client>(&OnLeave);
    const EventRuntimeData& event = *Player::GetGameData()->eventData->eventRuntimeData;
    // The server may have ended the game while the screen was fading.
    if (event.insertGameType == DialogInsertGameType::None)
        return ApplicationStatusManager::EnterStatus<EventStatus>();
    try {
        LoadSetting(event.instertGameKey);
        StartGame();
    } catch (const Error&) {
        SendRecord(MiniGameLeave2Server());  // the story goes on without the game
        throw;
    }
}

void MiniGameStatus::OnExitStatus() {
    GlobalEvent::RemoveTypeEvent<MiniGameLeave2Client>(&OnLeave);
    if (gameObject) GameObjectManager::DestroyGameObjectByPool(std::exchange(gameObject, nullptr));
    if (!instertGameConfigFileName.empty())
        TextResources::Release(std::exchange(instertGameConfigFileName, ""));
}

void MiniGameStatus::LoadSetting(const std::string& fileName) {
    Logger::Log("fileName ;" + fileName);
    content = nullptr;
    if (!TextResources::Exists(fileName)) throw Error("There is no mini-game named " + fileName);
    const auto setting = JsonUtils::FromJson<MiniGameSettingData>(TextResources::Load(fileName));
    // Noted before the check, so that OnExitStatus releases the text even if it couldn't be read.
    instertGameConfigFileName = fileName;
    if (!setting) throw Error("The mini-game " + fileName + " can't be read.");
    settingData = *setting;
    Logger::Log("settingData ;" + JsonUtils::ToJson(settingData));

    // The class name comes from the file. An unknown one leaves content null, as cleared above, so
    // the check below can't pass on the content of an earlier game.
    if (const ClassInfo* type = Types::Find<MiniGameContent>(settingData.className))
        content = JsonUtils::FromJson<MiniGameContent>(*type, settingData.content);
    if (!content) throw Error("The mini-game " + fileName + " has no valid " + settingData.className);
}

void MiniGameStatus::StartGame() {
    if (!settingData.windowName.empty()) {
        if (std::ranges::find(c_gameWindows, settingData.windowName) == std::end(c_gameWindows))
            throw Error(settingData.windowName + " is not the window of a mini-game.");
        OpenUI(settingData.windowName);
    }
    if (!settingData.prefabName.empty())
        gameObject = GameObjectManager::CreateGameObjectByPool(settingData.prefabName);
}
