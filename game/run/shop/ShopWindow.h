#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/flow/services/AdvertOffer.h"
#include "game/model/Enumerations.h"
#include "game/run/changes/FlightSource.h"

class ShopRelicItem;
struct BuyGoodsResult2Client;
struct GameCardInfo;
struct GeneralReceiveMessage2Client;
struct GoodsInfo;

// The shop of a run: cards, three relics, an upgrade and a removal of a deck card, and gold for an advert.
// The window refuses what the player can't pay for; everything else is a request, and only the answer changes
// what it shows.
class ShopWindow : public UIWindowBase, public FlightSource {
public:
    static constexpr Color monyColor = CardUIItem::c_priceColor;

    // The gold that is shown.
    int GetMoney() const { return money; }
    void SetMoney(int value);
    Color GetPriceColor(int price) const;

    // BuyGood leaves it to the caller to check the price.
    void BuyGood(const Ptr<GoodsInfo>& goods);
    void BuyRelic(const Ptr<GoodsInfo>& goods);
    // Closes the descriptions of all relics but this one.
    void HideOtherRelicInfo(const std::string& key = "");
    void OnScrollViewChange(Vector2 position);

    // Where the goods lie, in UI units; zero if the shop doesn't have them.
    Vector3 GetRelicItemPos(const std::string& icon);
    Vector3 GetCarItemPos(const std::string& cardKey);
    std::optional<FlightStart> GetCardFlightStart(const std::string& cardKey) override;
    std::optional<FlightStart> GetRelicFlightStart(const std::string& icon) override;

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void AddButtonListeners();
    void CreateCard(const Ptr<GoodsInfo>& goods);
    void ShowRelics();
    void ShowPrices();
    void ShowServices();

    // Shows a hint if the player can't.
    bool CanPay(int price) const;
    bool CanUseService(GoodsType type) const;
    void OnButton_BuyCard(const Ptr<GameCardInfo>& card, const Ref<CardUIItem>& item);
    void OnButton_Up();
    void OnButton_Remove();
    void BuyService(GoodsType type, const Ptr<GameCardInfo>& card);

    void OnBuyResult(const Ptr<BuyGoodsResult2Client>& e);
    void OnMoneyChange();
    void OnAcknowledged(const Ptr<GeneralReceiveMessage2Client>& e);

    void PlayGoblinAnim();

    std::vector<Ref<CardUIItem>> cardUIItems;
    std::vector<Ref<ShopRelicItem>> shopRelicItems;
    AdvertOffer advert{"getgolds", "AD_GoblinStore", "UI/ShopWindow/AD"};
    float lastScrollViewPos = 0;
    int money = 0;
    int levelUpPrice = 0;
    int removePrice = 0;
};
BOOST_DESCRIBE_STRUCT(ShopWindow, (UIWindowBase), ())
