/*
 * Fills the goods side of the store and carries a purchase from the button to the server's reply.
 * Rows are sorted by type into classifyGoodsData; changing the tab folds the board, refills the
 * same six slots from one of those lists and selects the first slot. That selection, nowStoreItem,
 * decides the description, the price and what the buy button acts on. A confirmed purchase goes
 * out by its key, and the reply is handed to the waiting window. The rows must be sorted and the
 * slots made before a tab is shown.
 */
#include "game/meta/store/StoreWindow.h"

#include <algorithm>
#include <array>

#include "engine/ui/layout/Layout.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/widgets/ScrollArrows.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/ScreenOpener.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/Purse.h"
#include "game/meta/store/StoreItem.h"
#include "game/model/player/Player.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/StoreRows.h"
#include "game/model/shop/GeneralGameShopController.h"

namespace {

struct Tab {
    ProductsType type;
    const char* button;  // its highlight has "Light" appended
    const char* sprite;
};
constexpr std::array<Tab, 3> c_tabs{{{ProductsType::Coin, "Btn_Type_Coin", "CLT_Coin_1"},
                                     {ProductsType::CardBag, "Btn_Type_Package", "CLT_CardBag_1"},
                                     {ProductsType::Gift, "Btn_Type_Gift", "CLT_Gift_1"}}};

constexpr size_t c_slotCount = 6;
// RevealSlots grows each background from this size to {0, 0}, and HideSlots puts it back.
constexpr Vector2 c_StoreItemHideSize{0, -300};
constexpr float c_foldTime = 0.3f;
constexpr float c_revealDelay = 0.1f;
// The six slots start at 0.10, 0.15, 0.20, 0.25, 0.30 and 0.35 seconds after the board begins to
// unfold, so the last one is done at 0.65.
constexpr float c_slotDelay = 0.05f;

}  // namespace

// --- Opening and closing

void StoreWindow::OpenTab(ProductsType tab) {
    const Ref<StoreWindow> store = UIManager::GetUI<StoreWindow>();
    // A request that comes while a pack is being opened is dropped, so the opening is not
    // disturbed.
    if (store && store->isOpeningPackage) return;
    // Without a store in front there is no board to turn, so the tab is left in firstTab, where
    // InitGoods picks it up.
    if (!store || ScreenOpener::IsCovered(store))
        return ScreenOpener::Open<StoreWindow>([tab] { firstTab = tab; });
    if (store->isOpenPackagePlank) store->OpenPackagePlank(false, true);
    // Asking for the tab that is already shown would move the selection back to the first slot,
    // hence the comparison.
    if (store->nowProductsType != tab) store->PlayChangBluePlankAnim(tab, true);
}

void StoreWindow::OnOpen() {
    isOpen = true;
    mainMenuWindow = ApplicationStatusManager::GetCurrentAppStatus()->GetUI<MainMenuWindow>();
    if (mainMenuWindow) mainMenuWindow->GetGameObject()->SetActive(false);
    // An exception in InitGoods also skips InitPacks. The player then sees the error text, and the
    // window closes itself a moment later instead of staying half filled.
    try {
        InitGoods();
        InitPacks();
    } catch (const std::exception& error) {
        Logger::Error(Concat("界面初始化出错", error.what()));
        NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Error"), std::string(error.what()),
                                       {Localize("UI/Public/Ok")});
        // The status only knows the window once this call has returned.
        Timer::DelayCallBack(this, 0, [this] { Close(); });
    }
    if (Player::showProbability)
        GeneralDialogWindow::OpenWindow(Localize("UI/StoreWindow/showProbability"),
                                        Localize("UI/StoreWindow/probability"), {Localize("UI/Public/Ok")});
    ScrollArrows::Bob(*this, "Image_arrowDown", {155, 10, 0}, {154, 20, 0});
    ScrollArrows::Bob(*this, "Image_arrowUp", {155, -15, 0}, {154, -25, 0});
}

// The order matters: the rows are sorted first, then the slots are made, and the tab comes last
// because showing it reads both.
void StoreWindow::InitGoods() {
    InitButtons();
    AddEventListener<StoreBuyCardPakage2Client>({this, &StoreWindow::OnBuyCardPackage});
    AddEventListener<UserShopDiscount2Client>({this, &StoreWindow::UpdateGoodsItem});
    ListenTo(GeneralGameShopController::OnPlayerBuyGoodsResult, {this, &StoreWindow::OnBuyGoodsResult});
    ListenTo(GeneralGameShopController::OnGeneralShopInfoUpdate,
             {this, &StoreWindow::OnGeneralShopInfoUpdate});
    InitAllStoreData();
    CreateSlots();
    // The exchange puts firstTab back to Coin, so a requested tab counts for one opening. No
    // animation runs here, so the slots are filled before this call returns.
    PlayChangBluePlankAnim(std::exchange(firstTab, ProductsType::Coin), false);
}

void StoreWindow::InitButtons() {
    mat_Gray = ResourceManager::Load<Material>("MAT_Gray");
    for (const Tab& tab : c_tabs) {
        SetImageSprite(tab.button, tab.sprite);
        AddOnClickListener(tab.button, [this, tab] { PlayChangBluePlankAnim(tab.type, true); });
        SetRawImageByModelShowCamera(Concat(tab.button, "Light"), "EFX_Chest_Dianji_02",
                                     {.orthographicSize = StoreItem::c_glowSize});
    }
    AddOnClickListener("Btn_Close", [this] {
        // The window stays while a pack is being opened, until the cards have been taken.
        if (!isOpeningPackage) Close();
    });
    AddOnClickListener("Btn_Buy", {this, &StoreWindow::Btn_Buy});
    AddOnClickListener("Btn_info", {this, &StoreWindow::Btn_info});
    advert.Attach(*this, Player::GetUserData()->storeADPlayData);
}

void StoreWindow::InitAllStoreData() {
    const Ptr<Goods> sent = GeneralGameShopController::GetShopTableData<StoreDataGenerate>();
    if (!sent) Logger::Error("===InitAllStoreData from server is null");
    // The built-in table stands in only when the server has sent no list at all; a list that is
    // present but empty is kept as it is.
    allGoodsData = sent ? *sent : DataGenerateManager<StoreDataGenerate>::GetAllDataList();
    // The loop below reads m_ProductsType from each row, so null rows have to go first.
    std::erase(allGoodsData, nullptr);  // unreadable rows
    // A shop update runs this method again, and without clearing, each row would be listed twice.
    // Rows keep their order within a type, which decides their slot.
    classifyGoodsData.clear();
    for (const Ptr<StoreDataGenerate>& goods : allGoodsData)
        classifyGoodsData[goods->m_ProductsType].push_back(goods);
}

void StoreWindow::CreateSlots() {
    // Only missing slots are made, so a second call with six present adds none. They start without
    // goods, and ChangeBluePlank fills them.
    while (allStoreItems.size() < c_slotCount) {
        const Ref<StoreItem> slot = CreateItem<StoreItem>("StoreItem", "AllGoods");
        allStoreItems.push_back(slot);
        slot->InitListener();
        slot->InitItem(nullptr, this);
        slot->SelectOrCancel(false);
    }
}

void StoreWindow::OnCompleteEnterAnim() {
    Layout::RebuildNow(*GetGameObject("AllGoods"));
}

void StoreWindow::OnClose() {
    isOpen = false;
    // The menu has closed meanwhile if the store was opened while its door led into a run.
    if (mainMenuWindow && UIManager::GetIsExits(mainMenuWindow))
        mainMenuWindow->GetGameObject()->SetActive(true);
    mainMenuWindow = nullptr;
    ReleasePacks();
    // The fold's callback holds this window and works on its slots, so the animation is stopped
    // before they are dropped.
    AnimSystem::StopAnim(GetGameObject("BluePlank"));
    CleanUp();
    allStoreItems.clear();
    classifyGoodsData.clear();
    nowStoreItem = nullptr;
    // With None here, the first tab of the next opening counts as a change and is filled.
    nowProductsType = ProductsType::None;
    // The exchange gives the material back once, and not at all if InitButtons never loaded it.
    if (std::exchange(mat_Gray, nullptr)) ResourceManager::DestoryAssetsCounter("MAT_Gray");
}

void StoreWindow::EachFrame() {
    if (isOpen) ScrollArrows::Show(*this, "ScrollView_GoodsType");
}

// --- Tabs

void StoreWindow::PlayChangBluePlankAnim(ProductsType productsType, bool anim) {
    // Pressing the current tab again does not fold the board; it just returns to the first slot.
    if (productsType == nowProductsType) return SelectStoreItem(allStoreItems.at(0));
    // Set before the fold starts, so a second press on the same tab during the animation takes the
    // short way above.
    nowProductsType = productsType;
    if (productsType != ProductsType::None)
        for (const Tab& tab : c_tabs)
            SetActive(Concat(tab.button, "Light"), tab.type == productsType);

    const Ref<GameObject> plank = GetGameObject("BluePlank");
    AnimSystem::StopAnim(plank);
    if (!anim) {
        // A fold that was just stopped may have left the board partly flattened, so its full scale
        // is restored.
        plank->SetLocalScale(Vector3(1));
        return ChangeBluePlank(productsType);
    }
    // The goods are exchanged at the moment the board has no height, so the player does not see
    // them change. Folding and unfolding take 0.3 seconds each.
    AnimSystem::Scale(plank, {}, Vector3(1, 0, 1),
                      {.time = c_foldTime, .interp = InterpType::InExpo, .callBack = [this, productsType] {
                           HideSlots();
                           ChangeBluePlank(productsType);
                           RevealSlots();
                       }});
}

void StoreWindow::HideSlots() {
    for (const Ref<StoreItem>& slot : allStoreItems) {
        // A slot may still be growing from the previous change, and that animation would work
        // against the size set next.
        slot->CleanAnim();
        slot->GetRectTransform("BG")->SetSizeDelta(c_StoreItemHideSize);
        slot->ShowLoopLight(false);
    }
}

void StoreWindow::RevealSlots() {
    AnimSystem::Scale(GetGameObject("BluePlank"), {}, Vector3(1),
                      {.time = c_foldTime, .interp = InterpType::OutBack, .callBack = [this] {
                           // Activating an object that is already active changes nothing, so it is
                           // switched off first to make the effect play again.
                           SetActive("EFX_Shopping_Qiehuan_01", false);
                           SetActive("EFX_Shopping_Qiehuan_01", true);
                       }});
    float delay = c_revealDelay;
    for (const Ref<StoreItem>& slot : allStoreItems) {
        slot->AddAnimData(AnimSystem::TguiSizeDelta(
            slot->GetGameObject("BG"), c_StoreItemHideSize, {0, 0},
            {.time = c_foldTime, .delayTime = delay, .interp = InterpType::OutBack, .callBack = [slot] {
                 slot->ShowLoopLight(true);
             }}));
        delay += c_slotDelay;
    }
}

void StoreWindow::ChangeBluePlank(ProductsType productsType) {
    // The lookup uses find because operator[] would add an empty list for a type without goods.
    // Such a type leaves the slots and the selection untouched.
    const auto found = classifyGoodsData.find(productsType);
    if (found == classifyGoodsData.end()) return Logger::Warning("无商品" + EnumName(productsType));
    const Goods& goods = found->second;
    // With four goods, slots 0 to 3 get them and slots 4 and 5 are emptied with null. Goods past
    // the sixth get no slot.
    for (size_t i = 0; i < allStoreItems.size(); ++i)
        allStoreItems[i]->InitItem(i < goods.size() ? goods[i] : nullptr, this);
    SelectStoreItem(allStoreItems.at(0));
}

// --- The selected goods

Ptr<StoreDataGenerate> StoreWindow::GetSelectedGoods() const {
    return nowStoreItem ? nowStoreItem->storeDataGenerate : nullptr;
}

bool StoreWindow::IsSelected(const StoreItem& item) const {
    // Compares the slot itself, not its goods.
    return nowStoreItem.Get() == &item;
}

void StoreWindow::SelectStoreItem(const Ref<StoreItem>& item) {
    // An empty slot cannot be selected; the earlier selection stays.
    if (!item || !item->storeDataGenerate) return;
    // The old slot is cancelled before the new one is marked, so selecting the same slot again, as
    // UpdateGoodsItem does, leaves it marked.
    if (nowStoreItem) nowStoreItem->SelectOrCancel(false);
    // Must be set before ChangeTypeDescribe, which reads the goods through nowStoreItem.
    nowStoreItem = item;
    item->SelectOrCancel(true);
    const StoreDataGenerate& goods = *item->storeDataGenerate;
    SetText("Text_Buy", Localize(item->CanBuy() ? "UI/StoreWindow/Buy" : "UI/StoreWindow/Limit"));
    // Goods that cannot be bought turn the button gray but leave it clickable, so that Btn_Buy can
    // tell the reason.
    GetImage("Btn_Buy")->SetMaterial(item->CanBuy() ? nullptr : mat_Gray);
    SetText("GoldNum", Concat("  ", item->price));
    SetImageSprite("PriceType", Purse::GetIcon(goods.m_PriceType));
    SetImageSprite("Info_icon", goods.m_Icon);
    ChangeTypeDescribe(goods.m_ProductsType);
}

void StoreWindow::ChangeTypeDescribe(ProductsType productsType) {
    const Ptr<StoreDataGenerate> goods = GetSelectedGoods();
    SetActive("Btn_info", productsType == ProductsType::Gift);
    SetActive("Info_quantity", productsType == ProductsType::Coin);
    if (!goods) return;
    if (productsType == ProductsType::Coin) {
        SetText("Info_title", Localize("UI/Public/Coin") + Localize("UI/Public/Purpose"));
        SetText("Info_content", Localize(goods->m_explain));
        // The amount shown includes the addition: 100 coins with an addition of 20 read as 120.
        const int coins = goods->m_Num + nowStoreItem->GetAddition();
        SetText("Info_quantity", Purse::Describe(PriceType::Coin, float(coins)));
    } else if (productsType == ProductsType::CardBag) {
        SetText("Info_title", Localize("UI/StoreWindow/debrisGiftBag"));
        SetText("Info_content",
                Localize(Player::showProbability ? "UI/StoreWindow/probability" : goods->m_explain));
    } else if (productsType == ProductsType::Gift) {
        // Details from the shop bring their own explanation, followed by the purchase limit.
        // Without them the text is put together from the gift's contents.
        const Ptr<ShopGoodsInfoDetails> details = nowStoreItem->shopGoodsInfoDetails;
        SetText("Info_title", nowStoreItem->GetGoodsName());
        SetText("Info_content",
                details ? details->explain + GetLimitBuyInfo(details) : GetGiftContent(goods->m_key));
    }
}

void StoreWindow::Btn_info() {
    const Ptr<StoreDataGenerate> goods = GetSelectedGoods();
    if (!goods || goods->m_ProductsType != ProductsType::Gift) return;
    const std::string title = nowStoreItem->GetGoodsName();
    const std::vector<std::string> buttons{Localize("UI/Public/Ok")};
    // A privilege has no things to list.
    if (const auto rewards = GetGiftRewardData(goods->m_key); rewards.empty())
        NetErrorCodeWindow::OpenWindow(title, Localize(goods->m_explain), buttons);
    else
        NetErrorCodeWindow::OpenWindow(title, rewards, buttons);
}

void StoreWindow::UpdateGoodsItem() {
    for (const Ref<StoreItem>& slot : allStoreItems)
        slot->RefreshShow();
    // Selecting the same slot again brings the price, button and description in line with the
    // refreshed slot.
    SelectStoreItem(nowStoreItem);
}

void StoreWindow::OnGeneralShopInfoUpdate() {
    InitAllStoreData();
    // The goods board comes back without animation, unless a pack is being opened at the counter.
    if (!isOpeningPackage) OpenPackagePlank(false, false);
    SelectStoreItem(nowStoreItem);
}

// --- Buying

void StoreWindow::Btn_Buy() {
    const Ptr<StoreDataGenerate> goods = GetSelectedGoods();
    if (!goods) return;
    Logger::Warning("购买商品" + goods->m_key);
    if (!nowStoreItem->CanBuy()) {
        // The state code picks the message: code 7 looks for "ErrorCodeMessage/7" and falls back
        // to "ErrorCodeMessage/1" if the language table has no such key.
        const std::string key =
            Concat("ErrorCodeMessage/", nowStoreItem->shopGoodsInfoDetails->goodsCanBuyStateCode);
        return MiniHintWindow::ShowHint(LanguageManager::ContainsFullKeyName(key) ? key
                                                                                  : "ErrorCodeMessage/1");
    }
    if (!Purse::Check(goods->m_PriceType, nowStoreItem->price)) return;
    // The key goes along with the question and comes back in BuyCallback, so the answer does not
    // depend on what is selected by then.
    Purse::AskToBuy(nowStoreItem->GetGoodsName(), goods->m_PriceType, nowStoreItem->price,
                    {this, &StoreWindow::BuyCallback}, goods->m_key);
}

void StoreWindow::BuyCallback(const std::string& key, bool isBuy) {
    if (isBuy) SendBuyMessage(key);
}

void StoreWindow::SendBuyMessage(const std::string& key) {
    // The list may have been replaced while the question was open, so the key is looked up again.
    // If it is gone, the player gets a hint and nothing is sent.
    const auto goods = std::ranges::find_if(allGoodsData, [&](const auto& row) { return row->m_key == key; });
    if (goods == allGoodsData.end()) return MiniHintWindow::ShowHint("ErrorCodeMessage/1");
    // Opened before anything is sent, so that the reply handlers have a window to give the result
    // to.
    payWaitingWindow = PayWaitingWindow::OpenWindow();
    // Card packs have a record of their own; coins and gifts go through the general shop, which
    // takes the type by name.
    if ((*goods)->m_ProductsType == ProductsType::CardBag)
        SendRecord(StoreBuyCardPakage2Server{key, 1});
    else
        GeneralGameShopController::Buy(EnumName((*goods)->m_ProductsType), key, 1);
}

void StoreWindow::OnBuyCardPackage(const Ptr<StoreBuyCardPakage2Client>& e) {
    // The waiting window gets failures as well as successes; code 0 means success.
    if (payWaitingWindow) payWaitingWindow->SetResult(e->code, e->id);
    if (e->code != 0)
        Logger::Error(Concat("购买失败：code", e->code));
    else
        Logger::Warning(Concat("购买成功", e->id, " num ", e->number));
    ShowLatePurchase();
}

// Once the cover has stopped waiting, no flying icons refresh the shelf.
void StoreWindow::ShowLatePurchase() {
    // The UI manager is asked because payWaitingWindow is not cleared here when the cover goes
    // away.
    if (!UIManager::GetUI<PayWaitingWindow>()) InitUserData();
}

// Answers purchases of coins and gifts, as OnBuyCardPackage does for packs.
void StoreWindow::OnBuyGoodsResult(const Ptr<GeneralShopBuyGoods2Client>& e) {
    if (payWaitingWindow) payWaitingWindow->SetResult(e->code, e->goodsID);
    ShowLatePurchase();
}
