#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIBase.h"

class CardPicker;
class CardTypeUIItem;
class ShopWindow;
struct CardLongPressEvent;
struct FightCardInfo;
struct GameCardInfo;
struct GoodsInfo;

// The flat card that every window shows. Its face is 396 x 580 and scales to fit the item's rectangle, so an
// owner may set either the size or the scale. A shop price hangs 100 units below the face.
//
//     CreateItem<CardUIItem>("CardUIItem", "Content")->InitCard(card, nullptr, nullptr);
class CardUIItem : public UIBase {
public:
    using SelectCallBack = CallBack<const Ptr<GameCardInfo>&, const Ref<CardUIItem>&>;

    inline static const std::string c_CardTagLanguageRoot = "CardType/";
    inline static const std::string c_Mat_GrayBlue = "MAT_GrayBlue";
    inline static const std::string c_Mat_GrayYellow = "MAT_GrayYellow";
    // Of a price that the player can pay, and of one that is too dear
    static constexpr Color c_priceColor{1, 1, 1, 1};
    static constexpr Color c_tooDearColor{1, 0.3f, 0.25f, 1};
    // While set, collection cards are only drawn once they scroll into view.
    inline static bool isFirstLoadCollectCard = true;

    Ptr<FightCardInfo> fightCardInfo;  // the copy that is displayed
    Ptr<GameCardInfo> gameCardInfo;    // the card as the owner passed it
    Ptr<GoodsInfo> goodsInfo;
    Ref<CardPicker> selectCardWindow;
    Ref<ShopWindow> shopWindow;
    int shop_price = -1;  // -1 shows no price
    bool canLongPress = true;
    SelectCallBack selectCompleteCallBack;
    bool EatCard = false;  // the level-up being confirmed is paid with spare copies

    // --- Drawing. A tap calls the callback; without one it opens the card's details.
    void InitCard(const Ptr<GameCardInfo>& card, const Ref<CardPicker>& picker,
                  const SelectCallBack& callBack);
    void InitCard(const Ptr<FightCardInfo>& card, const Ref<CardPicker>& picker);
    // In the run's shop: the callback belongs to the buy button.
    void InitCard(const Ptr<GameCardInfo>& card, int price, int allPrice, const Ref<ShopWindow>& shop,
                  const SelectCallBack& callBack);
    // In the collection.
    void InitCard(const Ptr<GameCardInfo>& card, bool isLongPressOn, int index,
                  const SelectCallBack& callBack);
    void PrestoreCollectCard(const Ptr<GameCardInfo>& card, int index, const SelectCallBack& callBack);
    void InitCollectShow(int index, const Ptr<GameCardInfo>& card, const SelectCallBack& callBack);

    // Creates a card that fills the holder and lives as long as it does. The text size is in the holder's
    // units.
    static Ref<CardUIItem> CreateInHolder(UIBase& owner, const std::string& holder, int id, int describeSize);
    static std::vector<Ptr<GameCardInfo>> FightCardListToGame(const std::vector<Ptr<FightCardInfo>>& cards);
    // Stretches it over its parent.
    void ResetSizePos();

    // --- Updates of a card that is already drawn
    void ChangeRootActive(bool active);
    void ChangeLevel();
    void ChangeShopPrice();
    void ChangeLock(int level);
    void ChangeNew(bool isNew);
    void ChangeDiscount(bool isDiscount, int off);  // off: the tenths of the full price that are asked
    void ChangeLevelUp(bool isUp);
    void ChangeCardNum(bool show);
    void ChangeCardOnlyNum();
    // Shows whether the player can pay for unlocking or levelling this collection card.
    void ChangeAffordable();
    // Toggles the card in its picker; true if it is picked now.
    bool SelectThisCard();

    // --- Input
    void SelectCard();
    void SeeCardInfo(const Ptr<InputUILongPressEvent>& event);
    void OpenCardInfoWindow();

    void OnInit() override;
    void OnUIDestroy() override;

private:
    void LateFrame() override;
    void FitFace();
    bool IsOnScreen() const;
    void DrawCollectCard();

    void InitSelect();
    void ChangeBorder();
    void ChangePicture();
    void ChangeTexts();
    void ChangeTags();
    void ChangeCost();
    void ShowTip(const std::string& plate, bool show, const std::string& text);

    Ref<GameObject> root;
    Vector2 fittedSize{0, 0};
    Ptr<CardLongPressEvent> cardLongPressEvent;
    bool isCollectInit = false;  // waits to become visible
    Ptr<GameCardInfo> collect_cardInfo;
    SelectCallBack collect_callback;
    std::vector<Ref<CardTypeUIItem>> cardTypeUIItems;
};
BOOST_DESCRIBE_STRUCT(CardUIItem, (UIBase), ())
