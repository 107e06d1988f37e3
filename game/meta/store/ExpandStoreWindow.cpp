/*
 * Drives the mystery shop by server answers: each query result rebuilds the tabs and goods, and
 * choosing a tab replaces the goods and shelves. The bought keys in mysterys are the shared state.
 * A query replaces them, while purchases and gifts append to them and redraw the matching item.
 * The items read them through IsBuyed, so the list has to change before an item is updated.
 */
#include "game/meta/store/ExpandStoreWindow.h"

#include <algorithm>

#include "framework/ui/Window.h"
#include "game/meta/store/ExpandStoreItem.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/StoreChapterItem.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ShopRecords.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/RunRows.h"
#include "game/model/rows/StoreRows.h"

void ExpandStoreWindow::OnOpen() {
    isOpened = true;
    reply.Attach(*this);
    AddEventListener<QueryMysteryShopUnLock2Client>({this, &ExpandStoreWindow::OnQueryUnlock});
    AddEventListener<BuyMysteryGoods2Client>({this, &ExpandStoreWindow::OnBuyGoods});
    // The answer to a purchase may have been lost with the connection.
    AddEventListener<UserData2Client>({this, &ExpandStoreWindow::Query});
    AddEventListener<GeneralShopBuyGoods2Client>({this, &ExpandStoreWindow::OnGiftBought});
    AddOnClickListener("Btn_Return", [this] { Close(); });
    Query();
}

void ExpandStoreWindow::Query() {
    // The wait starts before the request goes out and ends in OnQueryUnlock.
    reply.Start();
    QueryMysteryShopUnLock2Service::SendMessage();
}

void ExpandStoreWindow::OnClose() {
    isOpened = false;
    Clear();
}

void ExpandStoreWindow::Clear() {
    CleanUp();
    storeChapterItems.clear();
    expandStoreItems.clear();
    expandStoreBGItems.clear();
    // This also runs before a rebuild. Without the reset, ChangeChapter would deselect a tab of
    // the previous build.
    nowSelectChapter = nullptr;
    lastExpandStoreItem = nullptr;
}

bool ExpandStoreWindow::GoodIsUnlocked(int chapter, GameDifficulty difficulty) {
    // Chapter, difficulty and mode must match within one record; the same chapter unlocked in
    // another mode isn't enough.
    return std::ranges::any_of(Player::GetUserData()->unlockDatas, [&](const Ptr<GameUnlockData>& unlock) {
        return unlock && unlock->chapter == chapter && unlock->levelDifficuly == difficulty &&
               unlock->playModeType == GamePlayModeType::Endless;
    });
}

bool ExpandStoreWindow::IsBuyed(const std::string& key) const {
    // Duplicates do no harm here, which lets MarkBought append without looking.
    return std::ranges::count(mysterys, key) > 0;
}

// --- Tabs and goods

void ExpandStoreWindow::OnQueryUnlock(const Ptr<QueryMysteryShopUnLock2Client>& e) {
    reply.Stop();
    // The list is set before the tabs are built, because the goods of the first tab read it when
    // they are created.
    mysterys = e->mysterys;
    Clear();
    CreateTabs();
    // There is always a first tab, since CreateTabs adds the one without a chapter even to an
    // empty table. Every new query result returns the player to it.
    ChangeChapter(storeChapterItems.front());
}

// The first chapter is the introduction and sells nothing. The last tab promises more.
void ExpandStoreWindow::CreateTabs() {
    std::vector<Ptr<ChapterGenerate>> chapters = DataGenerateManager<ChapterGenerate>::GetAllDataList();
    // Three chapters give tabs for the second and third, plus the last one with a null chapter.
    if (!chapters.empty()) chapters.erase(chapters.begin());
    chapters.push_back(nullptr);
    for (const Ptr<ChapterGenerate>& chapter : chapters) {
        storeChapterItems.push_back(CreateItem<StoreChapterItem>("StoreChapterItem", "Content_Chapter"));
        storeChapterItems.back()->InitItem(chapter, this);
    }
}

void ExpandStoreWindow::ChangeChapter(const Ref<StoreChapterItem>& tab) {
    if (nowSelectChapter) nowSelectChapter->SelectItem(false);
    nowSelectChapter = tab;
    tab->SelectItem(true);
    // The goods are about to be destroyed, and ShowItemInfo would otherwise call the old item on
    // the next tap.
    lastExpandStoreItem = nullptr;
    // The list is already empty while its items are destroyed.
    for (const Ref<ExpandStoreItem>& item : std::exchange(expandStoreItems, {}))
        DestroyItem(item);
    for (const Ref<UIBase>& shelf : std::exchange(expandStoreBGItems, {}))
        DestroyItem(shelf);
    if (tab->chapterGenerate) CreateGoods(tab->chapterGenerate->m_key);
}

void ExpandStoreWindow::CreateGoods(const std::string& chapter) {
    constexpr size_t goodsAShelf = 5;
    for (const auto& row : DataGenerateManager<MysteryShopDataGenerate>::GetAllDataList()) {
        // Tabs carry the chapter as text, so the number is converted: 2 matches "2".
        if (std::to_string(row->m_Chapter) != chapter) continue;
        // The item reads the relic's row without a check, so a key without one must not get that
        // far.
        if (!DataGenerateManager<RelicDataGenerate>::GetExistKey(row->m_key)) {
            Logger::Error("the mystery shop sells the unknown relic " + row->m_key);
            continue;
        }
        // A shelf is added before goods 0, 5, 10 and so on, so seven goods get two. Skipped rows
        // don't count, as the size covers created items only.
        if (expandStoreItems.size() % goodsAShelf == 0)
            expandStoreBGItems.push_back(CreateItem("ExpandStoreBGItem", "Content_Bg"));
        expandStoreItems.push_back(CreateItem<ExpandStoreItem>("ExpandStoreItem", "Content_Goods"));
        expandStoreItems.back()->InitItem(row, this);
    }
}

void ExpandStoreWindow::ShowItemInfo(const Ref<ExpandStoreItem>& item, bool show) {
    if (show && lastExpandStoreItem) lastExpandStoreItem->ShowDec(false);
    // The item is remembered even when it closes; closing it once more later changes nothing.
    lastExpandStoreItem = item;
}

// --- Buying

void ExpandStoreWindow::BuyGood(const std::string& key) {
    // The waiting window opens before the request is sent, so that the answer can find it.
    payWaitingWindow = PayWaitingWindow::OpenWindow();
    BuyMysteryGoods2Server::SendMessage(key);
}

void ExpandStoreWindow::OnBuyGoods(const Ptr<BuyMysteryGoods2Client>& e) {
    if (payWaitingWindow) payWaitingWindow->SetResult(e->code, e->goodsID);
    // Code 0 is success. Any other leaves the goods as they were and shows only in the waiting
    // window.
    if (e->code == 0) MarkBought(e->goodsID);
}

// The bar opens the store above this window, and some of its gifts hold relics that are sold here.
void ExpandStoreWindow::OnGiftBought(const Ptr<GeneralShopBuyGoods2Client>& e) {
    const Ptr<GiftDataGenerate> gift = e->code == 0 ? StoreWindow::GetGiftDataByKey(e->goodsID) : nullptr;
    if (!gift) return;
    for (const std::string& relic : gift->m_Relic)
        MarkBought(relic);
}

void ExpandStoreWindow::MarkBought(const std::string& key) {
    mysterys.push_back(key);
    // The key must be in the list first, as the item looks it up there. A relic of another chapter
    // has no item now and reads the list when its tab is opened.
    UpdateOneGoods(key);
}

void ExpandStoreWindow::UpdateOneGoods(const std::string& key) {
    for (const Ref<ExpandStoreItem>& item : expandStoreItems)
        if (item->mysteryShopDataGenerate->m_key == key) item->UpdateItem();
}
