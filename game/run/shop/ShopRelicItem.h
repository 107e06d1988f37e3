#pragma once

#include "framework/ui/UIBase.h"

class ShopWindow;
struct GoodsInfo;

// A place for a relic on the shop's counter. A tap on the relic toggles its description, one on the price
// buys it.
class ShopRelicItem : public UIBase {
public:
    Ptr<GoodsInfo> goodsInfo;  // null for an empty place; kept when the relic is sold

    void InitItem(const Ref<ShopWindow>& window, const Ptr<GoodsInfo>& goods);
    // Showing it closes the descriptions of the other relics.
    void ShowInfo(bool isShown);
    void ShowPrice();

private:
    Ref<ShopWindow> shopWindow;
};
BOOST_DESCRIBE_STRUCT(ShopRelicItem, (UIBase), ())
