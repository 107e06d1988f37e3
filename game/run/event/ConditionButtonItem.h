#pragma once

#include <vector>

#include "framework/ui/UIBase.h"
#include "game/run/event/KeywordInfo.h"

class ShowDetailButtonControl;
struct ConditionContentItem;

// One option of an event's page. A tap sends the choice, after asking for cards if the option needs some. If
// its text names a card, a relic or an attribute, it has a button that explains them.
class ConditionButtonItem : public UIBase {
public:
    // optionIndex counts in the page's list of options, not on the screen.
    void Init(int page, const Ptr<ConditionContentItem>& option, int optionIndex,
              const Ref<ShowDetailButtonControl>& keywordList);
    using UIBase::Init;

    static std::vector<KeywordInfo> FindKeyword(const std::string& content,
                                                const std::vector<InsertLangusgeText>& insertLangusgeTexts) {
        return KeywordInfo::FindAll(content, insertLangusgeTexts);
    }

    void OnButtonClick();
    void OnButton_ShowItemExplain();
    void OnUIDestroy() override;

private:
    Ref<Image> button_Image;
    Color oldColor;
    Ptr<ConditionContentItem> itemData;
    int pageID = 0;
    int index = 0;
    std::vector<KeywordInfo> infoList;
    Ref<ShowDetailButtonControl> Image_ShowDetailButtons;
};
BOOST_DESCRIBE_STRUCT(ConditionButtonItem, (UIBase), ())
