#pragma once

#include "framework/ui/UIBase.h"
#include "game/run/event/KeywordInfo.h"

struct StartPresentContentDataItem;

// One present that a run can start with. A tap asks the server for it.
class ChoosePresentItem : public UIBase {
public:
    void Init(int presentIndex, const StartPresentContentDataItem& itemData);
    using UIBase::Init;

private:
    void Choose();

    int index = 0;  // in the file of all presents
    std::vector<KeywordInfo> infoList;
};
BOOST_DESCRIBE_STRUCT(ChoosePresentItem, (UIBase), ())
