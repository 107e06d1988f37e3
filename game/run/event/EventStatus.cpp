/*
 * Loads the script of the run's current event, hands it to the dialog window and passes the
 * server's page turns on to that window. The text is released on exit under the key that was
 * remembered at loading.
 */
#include "game/run/event/EventStatus.h"

#include "framework/data/config/TextResources.h"
#include "framework/ui/Window.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/dialog/DialogContainer.h"
#include "game/model/player/Player.h"
#include "game/model/records/RoomRecords.h"
#include "game/run/event/MiniGameDialogWindow.h"

void EventStatus::OnCreate() {
    GlobalEvent::AddTypeEvent<DialogGameToNextPage2Client>({this, &EventStatus::OnNextPage});
}

void EventStatus::OnEnterStatus() {
    win = OpenUI<MiniGameDialogWindow>();
    const std::string key = Player::GetGameData()->eventData->eventRuntimeData->dialogGameKey;
    if (!TextResources::Exists(key)) throw Error("There is no story event named " + key);
    const std::optional<DialogContainer> script =
        JsonUtils::FromJson<DialogContainer>(TextResources::Load(key));
    // Stored before the script is checked, so that OnExitStatus can release the text even if it
    // couldn't be read.
    dialogGameConfigFileName = key;
    if (!script) throw Error("The story event " + key + " can't be read.");
    win->InitData(MakePtr<DialogContainer>(*script));
}

void EventStatus::OnExitStatus() {
    win = nullptr;
    // The exchange empties the name, so a second exit releases nothing.
    if (!dialogGameConfigFileName.empty())
        TextResources::Release(std::exchange(dialogGameConfigFileName, ""));
}

void EventStatus::OnNextPage(const Ptr<DialogGameToNextPage2Client>& e) {
    if (Owns(win)) win->JumpToPage(e->nextPageIndex, e->pageItemState, e->randomOptionIndex);
}
