#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class ExpandStoreWindow;
struct MysteryShopDataGenerate;

// A relic in the mystery shop: locked, on sale or bought. A tap on its picture opens its description.
class ExpandStoreItem : public UIBase {
public:
    void InitItem(const Ptr<MysteryShopDataGenerate>& row, const Ref<ExpandStoreWindow>& window);
    void UpdateItem();
    void ShowDec(bool show);

    Ptr<MysteryShopDataGenerate> mysteryShopDataGenerate;

private:
    void ShowRelic();
    void OnIcon();
    void Btn_Buy();

    Ref<ExpandStoreWindow> expandStoreWindow;
    bool canBuy = false;
    bool isUnlock = false;
    bool isShow = false;    // the description is open
    std::string errorCode;  // shown in place of the price
    std::string lockInfo;   // how to unlock it
};
BOOST_DESCRIBE_STRUCT(ExpandStoreItem, (UIBase), ())
