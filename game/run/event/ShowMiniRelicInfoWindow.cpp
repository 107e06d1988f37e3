/*
 * Fills an information pop-up with a sprite and two localized texts, and closes it on a click on
 * either the close button or the background image.
 */
#include "game/run/event/ShowMiniRelicInfoWindow.h"

#include "framework/ui/Window.h"

void ShowMiniRelicInfoWindow::OnOpen() {
    for (const char* button : {"Button_ShowDescriptionClose", "Image_BG"})
        AddOnClickListener(button, {this, &ShowMiniRelicInfoWindow::OnButton_ShowDescriptionClose});
}

void ShowMiniRelicInfoWindow::Init(const std::string& iconName, const std::string& titleName,
                                   const std::string& description) {
    SetImageSprite("Image_CutlineIcon", iconName);
    SetText("Text_Name", Localize(titleName));
    SetText("Text_ShowDescription", Localize(description));
}
