/*
 * Fills one relic place from its goods and passes purchases on to the window. InitItem runs again
 * after each successful purchase, so it has to undo whatever the previous call set up.
 */
#include "game/run/shop/ShopRelicItem.h"

#include "framework/ui/Window.h"
#include "game/model/rows/FightRows.h"
#include "game/model/run/RoomData.h"
#include "game/run/shop/ShopWindow.h"

void ShopRelicItem::InitItem(const Ref<ShopWindow>& window, const Ptr<GoodsInfo>& goods) {
    shopWindow = window;
    goodsInfo = goods;
    // A sold relic keeps its goods, with no times left, and looks like an empty place.
    const bool isForSale = goods && goods->times > 0;
    for (const char* part : {"Icon", "Btn_price", "PriceBg"})
        SetActive(part, isForSale);
    ShowInfo(false);
    // Without this, a refilled place would have two listeners on the icon, and one tap would open
    // and close the description.
    RemoveAllListener();
    if (!isForSale) return;

    const RelicDataGenerate& relic = *goods->relic->GetData();
    SetImageSprite("Icon", relic.m_Icon);
    SetText("RelicName", Localize(relic.m_name));
    SetText("txt_Info", Localize(relic.m_name) + ": \n" + Localize(relic.m_explain));
    ShowPrice();
    AddOnClickListener("Icon", [this] { ShowInfo(!GetGameObject("InfoBg")->IsActiveSelf()); });
    AddOnClickListener("Btn_price", [this] { shopWindow->BuyRelic(goodsInfo); });
}

void ShopRelicItem::ShowInfo(bool isShown) {
    SetActive("InfoBg", isShown);
    SetActive("Light", isShown);
    if (isShown && goodsInfo) shopWindow->HideOtherRelicInfo(goodsInfo->relic->key);
}

void ShopRelicItem::ShowPrice() {
    if (!goodsInfo) return;
    SetText("num_Price", std::to_string(goodsInfo->money));
    SetTextColor("num_Price", shopWindow->GetPriceColor(goodsInfo->money));
}
