#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class LayoutElement;
class RelicsInfoWindow;
struct RelicAnimEvent;
struct RelicDataGenerate;

// A relic's picture, name and count. It is an entry of the relic list, or stands alone and glows when a relic
// triggers in a fight.
class RelicItem : public UIBase {
public:
    Ptr<RelicDataGenerate> data;

    // A stand-alone one.
    void InitItem(const std::string& key);
    void InitItem(const Ptr<RelicDataGenerate>& row, int newCount, const Ref<RelicsInfoWindow>& window);
    void UpdateInFight(const RelicAnimEvent& event);
    void SelectState(bool isSelected) { SetActive("Select", isSelected); }
    // Has no effect; SelectState shows the selection.
    void SelectOrNot(bool /*isSelected*/) {}

private:
    void OnUIDestroy() override;
    void EachFrame() override;
    void UpdateItem(int newCount, const std::string& name);

    Ref<RelicsInfoWindow> relicsInfoWindow;  // null for a stand-alone item
    int count = 0;
    Ref<LayoutElement> layoutElement;
};
BOOST_DESCRIBE_STRUCT(RelicItem, (UIBase), ())

// Lets a template mark a part as belonging to a relic item.
class RelicClickTool : public Component {
public:
    Ref<RelicItem> relicItem;
};
BOOST_DESCRIBE_STRUCT(RelicClickTool, (Component), (relicItem))
