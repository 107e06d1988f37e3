/*
 * Shows one relic of the mystery shop and answers taps on it. UpdateItem works out whether it is
 * locked, bought or on sale from the player's unlocks and the window's list of bought keys. The
 * click handlers use those stored results, so UpdateItem must run again when either source
 * changes. A purchase passes a coin check and a confirming dialog before the window sends it.
 */
#include "game/meta/store/ExpandStoreItem.h"

#include "framework/resources/ResourcesConfigManager.h"
#include "framework/ui/Window.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/store/ExpandStoreWindow.h"
#include "game/meta/store/Purse.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/StoreRows.h"

void ExpandStoreItem::InitItem(const Ptr<MysteryShopDataGenerate>& row,
                               const Ref<ExpandStoreWindow>& window) {
    // Row and window must be set before UpdateItem, which reads both.
    mysteryShopDataGenerate = row;
    expandStoreWindow = window;
    AddOnClickListener("Btn_Buy", {this, &ExpandStoreItem::Btn_Buy});
    AddOnClickListener("Icon", {this, &ExpandStoreItem::OnIcon});
    UpdateItem();
}

void ExpandStoreItem::UpdateItem() {
    const MysteryShopDataGenerate& row = *mysteryShopDataGenerate;
    isUnlock = ExpandStoreWindow::GoodIsUnlocked(row.m_Chapter, row.m_Difficulty);
    // A gift may have brought the relic before its chapter was unlocked.
    const bool isBought = expandStoreWindow->IsBuyed(row.m_key);
    canBuy = isUnlock && !isBought;
    // Bought takes precedence over locked, here and in the two overlays below.
    errorCode = canBuy ? "" : Localize(isBought ? "UI/ExpandStore/Buyed" : "UI/ExpandStore/Locked");
    lockInfo = Localize("UI/ExpandStore/NeedPassChapter", {row.m_Chapter + 1}) +
               Localize("UI/SelectDifficultyWindow/" + EnumName(row.m_Difficulty)) +
               Localize("UI/ExpandStore/Difficult");
    SetActive("img_buyed", isBought);
    SetActive("img_Unlock", !isUnlock && !isBought);
    SetActive("Coin", canBuy);
    SetImageSprite("Btn_Buy", canBuy ? "UI_Button" : "Store_ButtonOff");
    SetText("Prices", canBuy ? Concat("    ", row.m_Price) : errorCode);
    // A refresh also closes an open description.
    ShowDec(false);
    ShowRelic();
}

void ExpandStoreItem::ShowRelic() {
    const auto relic = DataGenerateManager<RelicDataGenerate>::GetData(mysteryShopDataGenerate->m_key);
    const bool hasIcon = ResourcesConfigManager::GetIsExitRes(relic->m_Icon);
    SetImageSprite("Icon", hasIcon ? relic->m_Icon : "CLT_Intention_UnKnow");
    SetText("Name", Localize(relic->m_name));
    SetText("txt_Info", Localize(relic->m_name) + "\n" + Localize(relic->m_explain));
}

void ExpandStoreItem::ShowDec(bool show) {
    isShow = show;
    SetActive("InfoBg", show);
    SetActive("Light", show);
}

void ExpandStoreItem::OnIcon() {
    const bool show = !isShow;
    // The window comes first because it closes the last item's description, and that item may be
    // this one. In the other order, opening the same relic a second time would close it again at
    // once.
    expandStoreWindow->ShowItemInfo(this, show);
    // A locked relic never counts as shown, so each tap on it gives the hint.
    ShowDec(show && isUnlock);
    if (!isUnlock) MiniHintWindow::ShowHint2(lockInfo);
}

void ExpandStoreItem::Btn_Buy() {
    const MysteryShopDataGenerate& row = *mysteryShopDataGenerate;
    if (!canBuy)
        return MiniHintWindow::ShowHint2(expandStoreWindow->IsBuyed(row.m_key) ? errorCode : lockInfo);
    if (!Purse::CheckCoins(row.m_Price)) return;
    // The dialog belongs to no status, so it may outlast the shop.
    const NetErrorCodeWindow::ButtonCallBack buy = [shop = expandStoreWindow, key = row.m_key] {
        if (shop && ExpandStoreWindow::isOpened) shop->BuyGood(key);
    };
    NetErrorCodeWindow::OpenWindow(
        Localize("UI/ExpandStore/UnLock"),
        Localize("UI/ExpandStore/MakeSurePay", {row.m_Price, GetText("Name")->GetText()}),
        {Localize("UI/Public/Ok"), Localize("UI/Public/Cancel")}, {buy});
}
