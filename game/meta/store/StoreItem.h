#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class StoreWindow;
struct GameShopInfoData;
struct ShopGoodsInfoDetails;
struct StoreDataGenerate;

// One of the store's six slots. It merges a row of the goods table with the player's personal price and the
// server's details of those goods, and keeps the price that results.
class StoreItem : public UIBase {
public:
    static constexpr float c_glowSize = 1.05f;

    void InitListener();
    // A null row hides the slot.
    void InitItem(const Ptr<StoreDataGenerate>& row, const Ref<StoreWindow>& window);
    void RefreshShow();
    void SelectOrCancel(bool select);
    void ShowLoopLight(bool show);
    void ClearEFX();
    void OnUIDestroy() override;

    bool CanBuy() const;
    std::string GetGoodsName() const;
    std::string DescribeQuantity() const;
    int GetAddition() const;  // free coins on top

    Ptr<StoreDataGenerate> storeDataGenerate;
    Ptr<ShopGoodsInfoDetails> shopGoodsInfoDetails;  // may be null
    float price = 0;

private:
    void CreateGlows();
    void ShowPrice();
    void OnShopUpdate(const Ptr<GameShopInfoData>& shop);

    Ref<StoreWindow> storeWindow;
    Ptr<UIModelShowTool::UIModelShowData> EFX_Light;
    Ptr<UIModelShowTool::UIModelShowData> EFX_LoopLight;
};
BOOST_DESCRIBE_STRUCT(StoreItem, (UIBase), ())
