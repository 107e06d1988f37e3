#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"

struct GoodsInfo;

// The shop of a run.
class ShopWindow : public UIWindowBase {
public:
    inline static const Color monyColor{1, 1, 1, 1};

    void BuyGood(const Ptr<GoodsInfo>& /*goods*/) {}
    Vector3 GetRelicItemPos(const std::string& /*icon*/) { return {}; }
    Vector3 GetCarItemPos(const std::string& /*cardKey*/) { return {}; }
};
BOOST_DESCRIBE_STRUCT(ShopWindow, (UIWindowBase), ())
