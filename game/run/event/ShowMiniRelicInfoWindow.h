#pragma once

#include <string>

#include "framework/ui/PopUpWindow.h"

// A small pop-up that explains a relic or an attribute with an icon, a name and a text. Any tap closes it.
class ShowMiniRelicInfoWindow : public PopUpWindow {
public:
    // The name and the description are language keys.
    void Init(const std::string& iconName, const std::string& titleName, const std::string& description);
    using UIBase::Init;

    void OnOpen() override;
    void OnButton_ShowDescriptionClose() { Close(); }
};
BOOST_DESCRIBE_STRUCT(ShowMiniRelicInfoWindow, (PopUpWindow), ())
