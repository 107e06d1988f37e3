#pragma once

#include <string>
#include <vector>

#include "framework/ui/SlidingWindow.h"
#include "game/dialogs/ReplyTimeOut.h"
#include "game/model/Enumerations.h"

class ExpandStoreItem;
class PayWaitingWindow;
class StoreChapterItem;
struct BuyMysteryGoods2Client;
struct GeneralShopBuyGoods2Client;
struct QueryMysteryShopUnLock2Client;

// The mystery shop sells relics for coins, once each; they then turn up in runs. Its goods are sorted by
// chapter and go on sale as the player unlocks chapters and difficulties. The server knows which are bought.
class ExpandStoreWindow : public SlidingWindow {
public:
    inline static bool isOpened = false;

    static bool GoodIsUnlocked(int chapter, GameDifficulty difficulty);
    bool IsBuyed(const std::string& key) const;
    void ChangeChapter(const Ref<StoreChapterItem>& tab);
    // Keeps at most one description open.
    void ShowItemInfo(const Ref<ExpandStoreItem>& item, bool show);
    void BuyGood(const std::string& key);
    void UpdateOneGoods(const std::string& key);

    void OnOpen() override;
    void OnClose() override;

private:
    void Query();
    void OnQueryUnlock(const Ptr<QueryMysteryShopUnLock2Client>& e);
    void OnBuyGoods(const Ptr<BuyMysteryGoods2Client>& e);
    void OnGiftBought(const Ptr<GeneralShopBuyGoods2Client>& e);
    void MarkBought(const std::string& key);
    void CreateTabs();
    void CreateGoods(const std::string& chapter);
    void Clear();

    ReplyTimeOut reply;
    std::vector<std::string> mysterys;  // bought
    std::vector<Ref<StoreChapterItem>> storeChapterItems;
    std::vector<Ref<ExpandStoreItem>> expandStoreItems;
    std::vector<Ref<UIBase>> expandStoreBGItems;
    Ref<StoreChapterItem> nowSelectChapter;
    Ref<ExpandStoreItem> lastExpandStoreItem;
    Ref<PayWaitingWindow> payWaitingWindow;
};
BOOST_DESCRIBE_STRUCT(ExpandStoreWindow, (SlidingWindow), ())
