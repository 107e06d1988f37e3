/*
 * Declares the window that lists a set of cards. Its owner opens it, then passes the cards and the
 * type that picks the title.
 */
#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/model/cards/GameCardInfo.h"

class CardUIItem;

// Lists cards, five to a row: those of the whole run, or a pile of the fight.
class DeckWindow : public UIWindowBase {
public:
    // The names are part of the title's text key, "UI/Titles/" plus the name, so renaming a value
    // also needs a matching text entry.
    enum class CardsType { Deck, Cemetery, AllCard };
    BOOST_DESCRIBE_NESTED_ENUM(CardsType, Deck, Cemetery, AllCard)

    inline static bool isOpen = false;

    void InitCards(const std::vector<Ptr<GameCardInfo>>& cards, CardsType type);
    void InitCardsInFight(const std::vector<Ptr<FightCardInfo>>& cards, CardsType type);
    void CloseWindow();
    void OpenSettingWindow();

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void EachFrame() override;

    CardsType cardsType = CardsType::Deck;
    // Held until the next InitCards or until the window closes.
    std::vector<Ptr<GameCardInfo>> gameCardList;
    std::vector<Ref<CardUIItem>> cardUIItems;
};
BOOST_DESCRIBE_STRUCT(DeckWindow, (UIWindowBase), ())
