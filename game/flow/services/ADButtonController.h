#pragma once

#include <string>

#include "base/Types.h"
#include "engine/scene/Component.h"
#include "engine/ui/graphics/Text.h"

// Keeps the texts of an advert button up to date: its label gives way to the countdown during the cooldown,
// and a counter shows the plays made and allowed. The button's window handles the click.
//
//     ADButtonController: {adType: Store, Text_Content: Label, Text_CoolingTimer: Timer, Text_Times: Times}
class ADButtonController : public Component {
public:
    std::string adType;  // one of AdTypeDefine
    Ref<Text> Text_Content;
    Ref<Text> Text_CoolingTimer;
    Ref<Text> Text_Times;  // optional

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void ShowCooling(bool isFinishCooling, const std::string& timeText);
    void ShowTimes();
};
BOOST_DESCRIBE_STRUCT(ADButtonController, (Component), (adType, Text_Content, Text_CoolingTimer, Text_Times))
