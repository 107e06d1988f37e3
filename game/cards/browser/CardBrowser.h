#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Ref.h"
#include "base/Vectors.h"
#include "game/model/Enumerations.h"

class CardContainer;
class CardItem;
class GameObject;
class TextMesh;
struct FightCardInfo;
struct GameCardInfo;

// A row of cards that another screen lets the player choose from or turn over, with its background, its
// ribbon and its buttons. Screens reach it through CardContainer, whose functions of the same names explain
// what it does; the cards themselves are in CardContainer::allCardItems.
class CardBrowser {
public:
    enum class ManyCardType {
        Normal,
        Bookmarks,
        OpenPackage,
        Shop,
        ShopLevelUp,
        Deck,
        CardAward,
        SelectInFight,
        MiniGame
    };
    using Cards = std::vector<Ptr<GameCardInfo>>;
    using ChooseCallBack = CallBack<bool, const Cards&>;

    // Finds its parts below the stage; before that it can't be used.
    void FindParts(CardContainer& cardStage, const std::vector<Ref<GameObject>>& filterButtons);
    // Brings the row to the middle of the screen, with the background and the buttons around it.
    void Place();

    void InitManyCard(const Cards& cardList, const ChooseCallBack& onChosen, int maxChosen, bool isFaceUp,
                      PriceType price, ManyCardType mode);
    void InitManyCard(const std::vector<Ptr<FightCardInfo>>& cardList, const ChooseCallBack& onChosen,
                      int maxChosen);
    void ReceiveManyItems();
    void NameOffer(GameServiceType kind);
    bool ChangeQualityFilter(CardQualityType quality);
    void ShowBtns(bool isShown);

    void ChooseCard(const Ref<CardItem>& card);
    bool ChooseCardEnd() const;
    bool CanConfirmChoice() const;
    const Cards& GetChooseCards();
    void OnChooseComplete(bool result);

    int GetIsBackCardNum() const { return isBackCardNum; }
    void SetIsBackCardNum(int count);

private:
    // A chosen card by its place in the list: the filter may take its object away.
    struct Choice {
        int entry;
        Ptr<GameCardInfo> card;
    };

    void Open(const ChooseCallBack& onChosen, int maxChosen, const Vector3& contentPlace);
    void CreatManyCard();
    void AddManyCard(int entry);
    void ResetManyCardPos();
    void ShowChoice();
    bool HasSeveralQualities() const;

    CardContainer* stage = nullptr;
    Ref<GameObject> go_rootAll;
    Ref<GameObject> go_allContent;
    Ref<GameObject> go_Btns;
    Ref<GameObject> tr_bg;
    Ref<GameObject> tr_bg_OpenPackage;
    Ref<TextMesh> TMP_OK;
    Ref<TextMesh> TMP_Close;
    Ref<TextMesh> ribbon;
    std::vector<Ref<GameObject>> cardButton_Filters;

    Cards manyCardList;
    std::vector<Ptr<FightCardInfo>> manyCardList_fight;
    bool isShow = true;
    PriceType cardPrice = PriceType::None;
    std::vector<CardQualityType> qualityFilter;  // the hidden ones
    int isBackCardNum = 0;

    ChooseCallBack cardChoose;
    int maxChooseNum = 0;
    std::string offer;                // the key of the ribbon's text
    std::vector<Choice> chooseItems;  // oldest first
    Cards cardInfos;
};
