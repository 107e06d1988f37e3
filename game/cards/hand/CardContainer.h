#pragma once

#include <deque>
#include <string>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Vectors.h"
#include "engine/scene/Component.h"
#include "game/cards/browser/CardBrowser.h"
#include "game/model/Enumerations.h"

class AllCardBg;
class Camera;
class CardItem;
class SelectCardWindow;
class ShopWindow;
struct FightCardInfo;
struct GameCardInfo;
struct GoodsInfo;
struct PutCardEvent;

// The stage of the 3D cards, with its own camera; there is one for the life of the process. In a fight it
// holds the hand, and paces the cards that the show tells it to draw, create, show and take away. Other
// screens open its browser to let the player choose from a row of cards, or turn them over.
//
// The hand is in CardContainer.cpp and HandLayout.cpp; CardBrowser and FixedRows.cpp are in cards/browser/.
class CardContainer : public Component {
public:
    using ManyCardType = CardBrowser::ManyCardType;
    using Cards = CardBrowser::Cards;
    using ChooseCallBack = CardBrowser::ChooseCallBack;

    static constexpr const char* c_cardItemName = "CardItem";
    static constexpr float c_cardWidth = 3.25f;

    // Makes the one stage, unless it is there already.
    static void Create();
    // Null, with a logged error, when the scene has none.
    static Ref<CardContainer> GetInstance();
    // The name of a currency in the player's language; empty for no currency.
    static std::string GetPriceText(PriceType type);

    Ref<Camera> cardCamera;
    Ref<GameObject> tr_rootFight;  // the parent of the hand

    // --- Input
    // Whether any 3D card reacts to the pointer.
    bool GetCanDrawCard() const { return canDrawCard; }
    void SetCanDrawCard(bool isOn) { canDrawCard = isOn; }
    // Whether a dragged card may be played.
    bool GetCanPutCard() const { return canPutCard; }
    void SetCanPutCard(bool isOn) { canPutCard = isOn; }
    // Sets CanDrawCard and remembers its value for ReSetDrawCard.
    void StopDrawCard(bool stop);
    void ReSetDrawCard() { canDrawCard = l_canDrawCard; }

    // --- Around a fight
    void Init();
    void Relese();
    void ShowHandRoot(bool isShown);

    // --- What the show reports. Cards are found by their id; a null or unknown card is ignored.
    void DrawCard(const Ptr<FightCardInfo>& card);
    void CreatCard(const Ptr<FightCardInfo>& card, CreateCardPosition position);
    void ShowCard(const Ptr<FightCardInfo>& card);
    void LevelUp(const Ptr<FightCardInfo>& card);
    void UseCard(const Ptr<FightCardInfo>& card, bool isConsume);
    void WillUseCard(const Ptr<FightCardInfo>& card);
    void UsedFail(const Ptr<FightCardInfo>& card);
    void NeutralizeCard(const Ptr<FightCardInfo>& card, const std::string& effectID);
    void DisCard(const Ptr<FightCardInfo>& card);
    void ConsumeCard(const Ptr<FightCardInfo>& card);
    void TriggerCard(const Ptr<FightCardInfo>& card);
    void RefreshData(const Ptr<FightCardInfo>& card);
    void FinishAnim();

    // --- The hand
    const std::vector<Ref<CardItem>>& GetHandCards() const { return cardHandItems; }
    // Null when the hand has no card with that id.
    Ref<CardItem> FindHandCard(int id) const;
    bool HaveTheCardInHand(int id) const;
    bool IsOnHandInFightData(int id) const;
    int GetWillDrawCardNum() const { return int(waitDrawCardInfos.size()); }
    void AllBackToHand();
    // Cards played in this turn.
    int GetUsedCardNum() const { return usedCardNum; }
    void SetUsedCardNum(int count) { usedCardNum = count; }
    void PutCardEventListener(const Ptr<PutCardEvent>& event);

    // --- For the cards themselves
    void ChangeDragingCardItem(const Ref<CardItem>& card);
    void AddToHandCardList(const Ref<CardItem>& card);
    // With isDelay the card stays while the fight's data still has it in the hand.
    void RemoveHandItem(int id, const std::string& tag, bool isDelay);
    void RemoveCreatCardList(const Ref<CardItem>& card);
    void RemoveShowCardList(const Ref<CardItem>& card);
    // For a card that is back in the pool, where anybody may take it next.
    void ForgetCard(const Ref<CardItem>& card);

    // --- Layout, in the space of tr_rootFight. Slots count from 1.
    int GetAllHandCardNum() const { return allHandCardNum; }
    void SetAllHandCardNum(int count);
    int GetAllCreatCardNum() const { return int(cardCreatItems.size()); }
    int GetAllShowCardNum() const { return allShowCardNum; }
    void SetAllShowCardNum(int count);
    // The slot of the held card, from which the others move away; -1 for none.
    int GetNowClickCardIndex() const { return nowClickCardIndex; }
    void SetNowClickCardIndex(int index);
    float CalculateCardCenter() const;
    Vector3 CalculateCardPosInHand(int index) const;
    float CalculateCardTilt(int index) const;
    float CalculateCreatCardCenter() const;
    Vector3 CalculateCardPosInCreat(int index, int handNum) const;
    static float GetNowWidthBase(int n);
    static float GetNowYStepBase(int n);
    static float GetNowRotateBase(int n);

    // --- The browser. It stays open until ReceiveManyItems, also after the choice is complete.
    void InitManyCard(const Cards& cardList, const ChooseCallBack& onChosen, int maxChosen, bool isFaceUp,
                      PriceType price, ManyCardType mode) {
        browser.InitManyCard(cardList, onChosen, maxChosen, isFaceUp, price, mode);
    }
    void InitManyCard(const std::vector<Ptr<FightCardInfo>>& cardList, const ChooseCallBack& onChosen,
                      int maxChosen) {
        browser.InitManyCard(cardList, onChosen, maxChosen);
    }
    void ReceiveManyItems() { browser.ReceiveManyItems(); }
    // Tells on the ribbon what will happen to the chosen cards, until the browser closes.
    void NameOffer(GameServiceType kind) { browser.NameOffer(kind); }
    // True when the cards of that quality are hidden now.
    bool ChangeQualityFilter(CardQualityType quality) { return browser.ChangeQualityFilter(quality); }
    int GetManyCardCount() const { return int(allCardItems.size()); }
    void ShowBtns(bool isShown) { browser.ShowBtns(isShown); }
    void UpdateCardItemShow(const Ptr<GameCardInfo>& card);
    void UpdateAllCardItemShow();

    // Chooses the card, or drops it from the choice. A full choice gives up its oldest card.
    void ChooseCard(const Ref<CardItem>& card) { browser.ChooseCard(card); }
    // Whether the choice is full, and whether there is one that can be handed over.
    bool ChooseCardEnd() const { return browser.ChooseCardEnd(); }
    bool CanConfirmChoice() const { return browser.CanConfirmChoice(); }
    // Oldest first; valid until the next call.
    const Cards& GetChooseCards() { return browser.GetChooseCards(); }
    // Tells the screen that opened the browser; without a result it gets no cards.
    void OnChooseComplete(bool result) { browser.OnChooseComplete(result); }
    // Cards of a pack that are still face down.
    int GetIsBackCardNum() const { return browser.GetIsBackCardNum(); }
    void SetIsBackCardNum(int count) { browser.SetIsBackCardNum(count); }

    ManyCardType manyCardType = ManyCardType::Normal;
    std::vector<Ref<CardItem>> allCardItems;  // from left to right
    Ref<AllCardBg> allCardBg;
    // Called when the last card of a pack has turned: time for the pack's window to show its buttons.
    Delegate<void()> OnPackRevealed;

    // --- A fixed row of cards to choose from. Nothing in the game fills it: the picker shows flat cards.
    void InitSelectCard(SelectCardWindow* window);
    void CreatSelectCard(const Ptr<GameCardInfo>& card);
    void SelectCard(const Ptr<GameCardInfo>& /*card*/) {}
    void ResetSelectCardPos();
    void ReleaseSelectCard();

    // --- A fixed row of the run shop's cards. Nothing in the game fills it: the shop shows flat cards.
    void InitShopCard(const Ref<ShopWindow>& window);
    void UpdateShopCards();
    void CreatShopCard(const Ptr<GoodsInfo>& goods);
    void ResetShopCardPos();
    void BuyCard(const Ptr<GoodsInfo>& goods);
    void ReleaseShopCard();

private:
    using CardQueue = std::deque<Ptr<FightCardInfo>>;
    using CardItems = std::vector<Ref<CardItem>>;

    void WhenCreated() override;
    void EachFrame() override;

    Ref<CardItem> TakeFightCard(const Ptr<FightCardInfo>& card);
    void PlayDrawCardAnim(const Ptr<FightCardInfo>& card);
    void PlayCreatCardAnim(const Ptr<FightCardInfo>& card);
    void PlayShowCardAnim(const Ptr<FightCardInfo>& card);
    void PlayLevelUp();
    void PlayWaitDrawToDisCard(const Ptr<FightCardInfo>& card);
    void PlayWaitDrawToConsume(const Ptr<FightCardInfo>& card);
    void LeaveHandAsUsed(const Ref<CardItem>& card);
    void ClearQueues();
    void ClearOtherCard();

    void FitCamera();
    void ResetCard();
    void ResetCreatCard();
    void ReSetRoot();
    void MoveRoot();

    inline static Ref<CardContainer> cardContainer;

    bool canDrawCard = true;
    bool l_canDrawCard = true;
    bool canPutCard = false;
    CardItems cardHandItems;     // in slot order
    CardItems willUsedCardItem;  // played, and not yet back in the pool
    CardItems cardCreatItems;
    CardItems showCreatItems;
    Ref<CardItem> dragingCardItem;
    int allHandCardNum = 0;
    int allShowCardNum = 0;
    int usedCardNum = 0;
    int nowClickCardIndex = -1;
    float nowClickCardBackTimer = 0;
    float rootAim_eugleZ = 0;
    float rootAim_positionX = 0;
    float rootAim_positionY = 0;
    float rootAim_scale = 1;
    float rootRestHeight = 0;  // as the template sets them
    float rootRestScale = 1;

    CardQueue waitDrawCardInfos;
    CardQueue waitCreatCardInfos;
    CardQueue waitLevelUpCardInfos;
    CardQueue waitShowCardInfos;
    float drawCardTimer = 0;
    float creatCardTimer = 0;
    float levelUpCardTimer = 0;
    float showCardTimer = 0;
    // Cards that were discarded or consumed before they were drawn, and wait for their animation
    int waitDrawToDisCardIndex = 0;
    int waitDrawToConsumeIndex = 0;

    CardBrowser browser;
    std::vector<Ref<GameObject>> cardButton_Filters;

    Ref<GameObject> go_rootSelect;
    CardItems selectCardItems;
    Ref<GameObject> go_rootShop;
    CardItems shopCardItems;
    Ref<ShopWindow> shopWindow;
    std::vector<Ptr<GoodsInfo>> goodsInfos_card;

    BOOST_DESCRIBE_CLASS(CardContainer, (Component), (cardCamera), (), (cardButton_Filters))
};
