/*
 * Fills a store slot from three sources and keeps the resulting price in one field. InitItem looks
 * up the server's details and calls RefreshShow, which works out the price before it writes the
 * texts that quote it. A shop update swaps the details and runs the same refresh, then selects the
 * slot again if it was selected. The two glows are made on demand and must exist before a
 * selection lights them.
 */
#include "game/meta/store/StoreItem.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "framework/ui/Window.h"
#include "game/meta/store/Purse.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/Player.h"
#include "game/model/rows/StoreRows.h"
#include "game/model/shop/GeneralGameShopController.h"

namespace {

bool IsEnglish() {
    return LanguageManager::GetCurrentLanguage() == AppLanguage::English;
}

// Between a number and a word.
const char* Gap() {
    return IsEnglish() ? " " : "";
}

// Chinese names the tenths that are left to pay, English the percentage that is taken off.
std::string DescribeDiscount(float off) {
    const std::string word = Localize("UI/SelectCardWindow/Discount");
    if (IsEnglish()) return Concat(int(std::lround((1 - off) * 100)), "% ", word);
    // The small addition keeps a float just under a whole tenth from being cut down: 0.8 gives 8.4
    // and shows 8, while 0.75 gives 7.9 and shows 7. English rounds instead, so 0.8 reads 20%.
    return Concat(int((off + 0.04f) * 10), word);
}

bool IsSoldOut(const Ptr<ShopGoodsInfoDetails>& details) {
    const Ptr<GoodsBuyNumOfTimeLimitInfo> limit = details ? details->numOfTimeLimitInfo : nullptr;
    // A limit of zero or less means there is no limit, and so do missing details.
    return limit && limit->buyTimesLimit > 0 && limit->alreadyBuyTimes >= limit->buyTimesLimit;
}

}  // namespace

void StoreItem::InitListener() {
    // The window is read at the tap and not now, so the listener may be set up before InitItem has
    // stored it.
    AddOnClickListener("Btn", [this] { storeWindow->SelectStoreItem(this); });
    ListenTo(GeneralGameShopController::OnGeneralShopInfoUpdate, {this, &StoreItem::OnShopUpdate});
    GetRectTransform("BG")->SetSizeDelta({0, 0});
    CreateGlows();
}

void StoreItem::CreateGlows() {
    // Both glows are made and dropped together, so one pointer answers for the two.
    if (EFX_Light) return;
    const ModelShowOptions view{.orthographicSize = c_glowSize};
    EFX_Light = SetRawImageByModelShowCamera("Light", "EFX_Chest_Dianji_01", view);
    EFX_LoopLight = SetRawImageByModelShowCamera("LoopLight", "EFX_Store_Light", view);
}

void StoreItem::ClearEFX() {
    CleanModelShowCameraList();
    // With the pointers cleared, the next CreateGlows builds new models instead of using the
    // removed ones.
    EFX_Light = EFX_LoopLight = nullptr;
}

void StoreItem::OnUIDestroy() {
    ClearEFX();
}

void StoreItem::InitItem(const Ptr<StoreDataGenerate>& row, const Ref<StoreWindow>& window) {
    storeDataGenerate = row;
    storeWindow = window;
    GetGameObject()->SetActive(bool(row));
    if (!row) return;
    const auto shop = GeneralGameShopController::GetShopInfo(EnumName(row->m_ProductsType));
    // Without a shop the details stay null, and the slot works from the table row alone.
    shopGoodsInfoDetails = shop ? shop->GetGoodsInfo(row->m_key) : nullptr;
    RefreshShow();
}

void StoreItem::RefreshShow() {
    if (!storeDataGenerate) return;
    const StoreDataGenerate& row = *storeDataGenerate;
    // Must run before DescribeQuantity, which prints the price that is set here.
    ShowPrice();
    SetActive("Buyed", IsSoldOut(shopGoodsInfoDetails));
    SetText("Name", GetGoodsName());
    SetImageSprite("Image", row.m_Icon);
    SetText("Price", DescribeQuantity());
    SetText("Addition",
            Localize("UI/ShopWindow/Presented") + Purse::Describe(PriceType::Coin, float(GetAddition())));
    SetActive("Addition", GetAddition() > 0);
}

void StoreItem::ShowPrice() {
    const StoreDataGenerate& row = *storeDataGenerate;
    const auto& discounts = Player::GetUserData()->discountDatas;
    const auto personal =
        std::ranges::find_if(discounts, [&](const auto& one) { return one && one->goodsID == row.m_key; });
    // A personal price for these goods replaces the one in the table.
    price = personal == discounts.end() ? row.m_Price : (*personal)->newPrice;

    // The share still to be paid: 80 instead of 100 gives 0.8 and shows the tag and the old price.
    // A table price of zero counts as 1, which avoids the division and shows no tag.
    const float off = row.m_Price > 0 ? std::max(price / row.m_Price, 0.f) : 1;
    SetActive("discount", off < 1);
    SetActive("OldPrice", off < 1);
    if (off < 1) {
        SetText("txt_discount", DescribeDiscount(off));
        SetText("OldPrice", Concat(row.m_Price));
    }
    // The server's price has the last word on the cost. It is applied after the tag, which
    // compares just the table and personal prices. A negative value leaves the price as it was.
    if (shopGoodsInfoDetails && shopGoodsInfoDetails->nowPrice >= 0)
        price = float(shopGoodsInfoDetails->GetNowPriceInt());
    SetText("Cost", Concat(price));
    SetImageSprite("Currency", Purse::GetIcon(row.m_PriceType));
}

std::string StoreItem::DescribeQuantity() const {
    const StoreDataGenerate& row = *storeDataGenerate;
    // The price stands on its own tag.
    if (row.m_ProductsType == ProductsType::Coin) return Purse::Describe(PriceType::Coin, float(row.m_Num));
    const bool isGift = row.m_ProductsType == ProductsType::Gift;
    // A gift without rewards has no quantity worth naming, so it is described as a privilege.
    if (isGift && StoreWindow::GetGiftRewardData(row.m_key).empty())
        return Localize("UI/StoreWindow/Privilege");
    std::string text = std::to_string(row.m_Num) + Localize("UI/Public/" + EnumName(row.m_ProductsType));
    if (IsEnglish() && row.m_Num >= 2) text += "s";
    // Goods that cost coins show the quantity alone; other currencies get the price added after a
    // slash.
    if (row.m_PriceType == PriceType::Coin) return text;
    const std::string currency = Localize("UI/Public/" + EnumName(row.m_PriceType));
    const std::string priceString = IsEnglish() ? Concat(price, " ", currency) : Concat(currency, price);
    return Concat(text, Gap(), "/", Gap(), priceString);
}

int StoreItem::GetAddition() const {
    // Text that doesn't begin with a number gives 0, which hides the line about free coins.
    return int(std::strtol(storeDataGenerate->m_Addition.c_str(), nullptr, 10));
}

bool StoreItem::CanBuy() const {
    // Goods that the server has sent no details for count as available.
    return !shopGoodsInfoDetails || shopGoodsInfoDetails->getCanBuy();
}

std::string StoreItem::GetGoodsName() const {
    return shopGoodsInfoDetails ? shopGoodsInfoDetails->name : Localize(storeDataGenerate->m_name);
}

void StoreItem::SelectOrCancel(bool select) {
    // ClearEFX may have dropped the glows since the last selection, and the model is used below
    // without a check.
    CreateGlows();
    SetActive("Light", select);
    EFX_Light->model->SetActive(select);
}

void StoreItem::ShowLoopLight(bool show) {
    if (EFX_LoopLight) EFX_LoopLight->model->SetActive(show);
}

void StoreItem::OnShopUpdate(const Ptr<GameShopInfoData>& shop) {
    // The event is raised for shops in general, so one that doesn't list these goods is ignored.
    const auto details = storeDataGenerate ? shop->GetGoodsInfo(storeDataGenerate->m_key) : nullptr;
    if (!details) return;
    shopGoodsInfoDetails = details;
    RefreshShow();
    // Selecting again lets the window work from the new details and price.
    if (storeWindow->IsSelected(*this)) storeWindow->SelectStoreItem(this);
}
