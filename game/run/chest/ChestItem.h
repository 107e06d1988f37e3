#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class TreasureChestWindow;
struct RelicDataGenerate;

// A relic that a chest offers. It waits inside at scale 0, and flies to its place in the row when the lid
// opens.
class ChestItem : public UIBase {
public:
    Ptr<RelicDataGenerate> data;

    // pos is its index among the allCount relics.
    void InitItem(const std::string& key, const Ref<TreasureChestWindow>& window, int pos, int allCount);
    void PlayOpenAnim() { isOpen = true; }

private:
    void EachFrame() override;

    Ref<TreasureChestWindow> treasureChestWindow;
    bool isOpen = false;
    Vector3 aimPos{0, 0, 0};
};
BOOST_DESCRIBE_STRUCT(ChestItem, (UIBase), ())
