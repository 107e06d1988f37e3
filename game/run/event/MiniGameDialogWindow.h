#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/run/event/ShowDetailButtonControl.h"

struct DialogContainer;
struct DialogContentItem;

// A story event, page by page: a picture, a text and some options. The server says which page is shown and
// which of its options are offered or locked. A page without any option gets a button that leaves the room.
class MiniGameDialogWindow : public UIWindowBase {
public:
    // From the template
    Ref<GameObject> button_Item_Obj;
    Ref<ShowDetailButtonControl> Image_ShowDetailButtons;

    // Shows the page that the run has stored.
    void InitData(const Ptr<DialogContainer>& container);
    // Page -1 ends the event. The lists have an entry for each shown option: its lock, and its index in the
    // page.
    void JumpToPage(int id, const std::vector<bool>& itemStates, const std::vector<int>& randomOptionIndex);

    void OnOpen() override;
    void OnClose() override;

private:
    std::string FindInherited(int id, std::string DialogContentItem::*field) const;
    void ShowStory(int id);
    void ShowOptions(const DialogContentItem& page, const std::vector<bool>& itemStates,
                     const std::vector<int>& indexes);

    Ptr<DialogContainer> dialogContainer;
};
BOOST_DESCRIBE_STRUCT(MiniGameDialogWindow, (UIWindowBase), (button_Item_Obj, Image_ShowDetailButtons))
