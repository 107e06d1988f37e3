/*
 * Shows an event's script one page at a time. InitData has to come first: it stores the script and
 * jumps to the page saved in the run. Each jump to a page writes the story text and picture, then
 * replaces the option rows with those that the two lists describe.
 */
#include "game/run/event/MiniGameDialogWindow.h"

#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/model/dialog/DialogContainer.h"
#include "game/model/player/Player.h"
#include "game/run/event/ConditionButtonItem.h"

namespace {

constexpr int c_endPage = -1;

const EventRuntimeData& GetEvent() {
    return *Player::GetGameData()->eventData->eventRuntimeData;
}

}  // namespace

void MiniGameDialogWindow::OnOpen() {
    button_Item_Obj->SetActive(false);
    Image_ShowDetailButtons->Close();
    SetText("Text_Title", "");
    SetText("Text_ShowContents", "");
    // There from the start, in case no page can be shown; ShowOptions decides anew for each page.
    SetActive("Button_Leave", true);
    AddOnClickListener("Button_Leave", &MapNodeIntoRoomSystem::LeaveRoom);
    AudioGroupSystem::Play("Map_Event", 0.6f);
}

void MiniGameDialogWindow::OnClose() {
    CleanUp();
    dialogContainer = nullptr;
}

void MiniGameDialogWindow::InitData(const Ptr<DialogContainer>& container) {
    dialogContainer = container;
    SetText("Text_Title", Localize(container->titleName));
    const EventRuntimeData& event = GetEvent();
    JumpToPage(event.currentPageIndex, event.currentItemState, event.randomOptionIndex);
}

void MiniGameDialogWindow::JumpToPage(int id, const std::vector<bool>& itemStates,
                                      const std::vector<int>& randomOptionIndex) {
    if (id == c_endPage) return ApplicationStatusManager::EnterStatus<GameStatus>();
    // The script is null before InitData and after OnClose; a jump at such a time is logged and
    // changes nothing.
    const Ptr<DialogContentItem> page = dialogContainer ? dialogContainer->GetContentItem(id) : nullptr;
    if (!page) return Logger::Error(Concat("The event ", GetEvent().dialogGameKey, " has no page ", id));
    ShowStory(id);
    ShowOptions(*page, itemStates, randomOptionIndex);
}

// A page that leaves the field empty takes it from the pages before it, as far as their ids have no gap.
std::string MiniGameDialogWindow::FindInherited(int id, std::string DialogContentItem::*field) const {
    // If pages 3 and 2 have no picture but page 1 has one, page 3 shows that of page 1. If page 2
    // doesn't exist, the search stops there and returns an empty string.
    for (; id >= 0; --id) {
        const Ptr<DialogContentItem> page = dialogContainer->GetContentItem(id);
        if (!page) break;
        if (!((*page).*field).empty()) return (*page).*field;
    }
    return "";
}

void MiniGameDialogWindow::ShowStory(int id) {
    const std::string textKey = FindInherited(id, &DialogContentItem::showContentText);
    SetText("Text_ShowContents", textKey.empty() ? "" : Localize(textKey));
    const std::string picture = FindInherited(id, &DialogContentItem::showTextureName);
    if (picture.empty())
        Logger::Error("事件对话未真确配置图片名字,事件名字：" + GetEvent().dialogGameKey);
    else
        SetImageSprite("Image_ShowTexture", picture);
}

void MiniGameDialogWindow::ShowOptions(const DialogContentItem& page, const std::vector<bool>& itemStates,
                                       const std::vector<int>& indexes) {
    Image_ShowDetailButtons->Close();
    CleanItem();
    const auto& options = page.conditionContentItems;
    // Entries at the same position belong together: indexes {2, 0} with states {false, true} show
    // option 2 open, then option 0 locked. An entry outside the page or without a state is
    // skipped, and the others still appear.
    for (size_t i = 0; i < indexes.size(); ++i) {
        const int index = indexes[i];
        if (index < 0 || index >= std::ssize(options) || i >= itemStates.size()) {
            Logger::Error(
                Concat("Page ", page.id, " of the event has no option or no lock for the index ", index));
            continue;
        }
        const Ptr<ConditionContentItem>& option = options[size_t(index)];
        // Must be set before Init, which reads it for the colour and the button.
        option->lockState = itemStates[i];
        CreateItem<ConditionButtonItem>(button_Item_Obj, "Items")
            ->Init(page.id, option, index, Image_ShowDetailButtons);
    }
    // Goes by the rows really made, so a page whose entries were all skipped can be left too.
    SetActive("Button_Leave", GetItems().empty());
}
