#pragma once

#include "framework/ui/UIBase.h"
#include "game/run/event/KeywordInfo.h"

class ShowDetailButtonControl;

// One row of the keyword list.
class Button_ShowDetailItem : public UIBase {
public:
    // The row at the end of the list has no separator line.
    void Init(const Ref<ShowDetailButtonControl>& list, const KeywordInfo& keyword, bool isEndOne);
    using UIBase::Init;

private:
    KeywordInfo info;
    Ref<ShowDetailButtonControl> control;
};
BOOST_DESCRIBE_STRUCT(Button_ShowDetailItem, (UIBase), ())
