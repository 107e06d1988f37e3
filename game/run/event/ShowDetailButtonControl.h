#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "game/run/event/KeywordInfo.h"

class Button_ShowDetailItem;

// The short list of keywords that opens at an explain button. A tap on a row opens that keyword's pop-up, a
// tap anywhere else closes the list. A window includes it with `from: KeywordList`, as its last child.
class ShowDetailButtonControl : public UIBase {
public:
    // What an explain button does: a single keyword opens its pop-up at once, several open the list.
    void Explain(const Ref<RectTransform>& buttonItem, const std::vector<KeywordInfo>& infoList);

    void Init(const Ref<RectTransform>& buttonItem, const std::vector<KeywordInfo>& infoList);
    using UIBase::Init;
    void ClickButtonItem(KeywordInfo info);
    void Close();

private:
    void RemoveRows();

    Ref<RectTransform> Details_Items;
    Ref<GameObject> button_ShowDetailItem;
    std::vector<Ref<Button_ShowDetailItem>> items;
};
BOOST_DESCRIBE_STRUCT(ShowDetailButtonControl, (UIBase), ())
