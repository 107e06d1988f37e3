/*
 * Goes through the windows that list cards: the picker, the preview of an upgrade, the deck and
 * the details of a card. Offer opens a picker over cards from Make and stores what its callback
 * says in reports, as the picks and a flag. The tests tap parts of the cards, found by name, and
 * compare the marks and the reports with what was tapped. The last test fills a single card face
 * directly to check its price and cost.
 */
#include "game/cards/lists/DeckWindow.h"
#include "game/meta/collection/CardInfoWindow.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/picker/SelectCardWindow.h"
#include "tests/play/support/RunFixture.h"

using Cards = SelectCardWindow::Cards;
using Mode = CardContainer::ManyCardType;
using testing::ElementsAre;
using testing::HasSubstr;

class CardLists : public RunFixture {
protected:
    // The level follows the place, counted before the card is added: 0, 1, 2, 3, then 0 again. Two
    // cards with the same key next to each other therefore differ in level.
    static Cards Make(const std::vector<std::string>& keys) {
        Cards cards;
        for (const std::string& key : keys)
            cards.push_back(MakePtr<GameCardInfo>(key, int(cards.size()) % 4, nullptr));
        return cards;
    }

    // The count is passed twice, so the choice is complete with exactly that many. Each call puts
    // the new picker in the place of the old one, which Part and Marked then no longer reach.
    void Offer(const Cards& cards, int count, bool canCancel, Mode mode,
               const Ptr<ADPlayData>& advert = nullptr) {
        picker = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<SelectCardWindow>();
        const auto report = [this](const Cards& picks, bool fewer) { reports.emplace_back(picks, fewer); };
        picker->Init(cards, count, count, canCancel, report, mode, "SelectCard", advert);
        Run(1);
    }

    Ref<GameObject> Part(size_t card, const std::string& name) {
        return picker->GetCardItems().at(card)->GetGameObject(name);
    }

    // Reads the mark's own switch and returns places in the list, in that order and not in the
    // order of the taps.
    std::vector<size_t> Marked() {
        std::vector<size_t> marked;
        for (size_t i = 0; i < picker->GetCardItems().size(); ++i)
            if (Part(i, "Select")->IsActiveSelf()) marked.push_back(i);
        return marked;
    }

    Ref<SelectCardWindow> picker;
    // A completed choice is stored with false, a cancelled one as no cards with true.
    std::vector<std::pair<Cards, bool>> reports;
};

TEST_F(CardLists, ThePickerKeepsTheLatestPicksAndReportsThemOnce) {
    StartRun();
    const Cards cards = Make({"Slashing", "Slashing", "Elixir", "TrapMaster", "Fatigue", "GoldPouch",
                              "Retreat", "Blizzard", "WoodenShield", "Wound", "Torch"});
    Offer(cards, 2, false, Mode::SelectInFight);
    Tap(Part(0, "Img_Border"));
    // With one of two chosen, the button that completes the choice is not there yet.
    EXPECT_FALSE(picker->GetGameObject("Btn_close")->IsActiveSelf());
    Tap(Part(1, "Img_Border"));
    // The third pick pushes out the first, so places 1 and 2 stay marked and the count still reads
    // 2/2.
    Tap(Part(2, "Img_Border"));
    EXPECT_THAT(Marked(), ElementsAre(1, 2));
    EXPECT_THAT(picker->GetText("Text_Select")->GetText(), HasSubstr("(2/2)"));
    SavePicture("picker_many.png");

    Tap(picker->GetGameObject("Btn_ShowHide"));
    EXPECT_FALSE(Part(0, "Img_Border")->IsActive());
    Tap(picker->GetGameObject("Btn_ShowHide"));
    Tap(picker->GetGameObject("Btn_close"));
    // A second tap before the window has gone must not report again; the list below allows a
    // single entry.
    Tap(picker->GetGameObject("Btn_close"));
    Run(2);
    EXPECT_THAT(reports, ElementsAre(std::pair(Cards{cards[1], cards[2]}, false)));
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>());

    reports.clear();
    Offer(Make({"Meteor", "Decoy", "Gamble"}), 1, true, Mode::CardAward,
          MakePtr<ADPlayData>(ADPlayData{"FightFinishSelectCard", 0, 1}));
    Tap(Part(1, "Img_Border"));
    SavePicture("picker_few.png");
    // The second tap on the same card takes the pick back, so the button now cancels and reports
    // no cards.
    Tap(Part(1, "Img_Border"));
    Tap(picker->GetGameObject("Btn_close"));
    EXPECT_THAT(reports, ElementsAre(std::pair(Cards{}, true)));
}

TEST_F(CardLists, AnUpgradeIsPreviewedBeforeThePickerCompletes) {
    StartRun();
    const Cards cards = Make({"Slashing", "Roll", "Volley", "HeavyBlow"});
    Offer(cards, 1, true, Mode::ShopLevelUp);
    Tap(Part(0, "Img_Border"));
    // Leaving the preview has to undo the pick as well, or the picker would keep a card that
    // nobody confirmed.
    Tap(WaitFor<LevelUpCardWindow>()->GetGameObject("Btn_Cancal"));
    Run(1);
    EXPECT_THAT(Marked(), ElementsAre());

    // Fourth in the list, so Make gave it level 3, and the right-hand face shows it after the
    // upgrade, with the improved 22 in green.
    Tap(Part(3, "Img_Border"));
    const Ref<LevelUpCardWindow> window = WaitFor<LevelUpCardWindow>();
    SavePicture("run_upgrade.png");
    const Ref<CardUIItem> next = window->GetGameObject("CardUIItem2")->GetComponentBelow<CardUIItem>();
    EXPECT_THAT(next->GetText("Text_Describe")->GetText(), HasSubstr(GameCardInfo::c_colorGreen + "22"));
    Tap(window->GetGameObject("Btn_OK"));
    // Confirming in the preview also completes the picker: it reports the card by itself, and both
    // windows close.
    Run(4);
    EXPECT_THAT(reports, ElementsAre(std::pair(Cards{cards[3]}, false)));
    EXPECT_FALSE(UIManager::GetUI<LevelUpCardWindow>());
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>());
}

TEST_F(CardLists, TheDeckListsTheRunsCardsAndExplainsThem) {
    // Changed before the run reaches the client, so that the deck surely holds a card with two
    // keywords at place 1.
    StartRun([](ServerRun& run) { run.Data().roleInfo->cardInfos.at(1)->key = "PinDown"; });
    Tap(WaitFor<GamePlayerStateWindow>()->GetGameObject("Button_Cards"));
    const Ref<DeckWindow> deck = WaitFor<DeckWindow>();
    SavePicture("deck.png");
    ASSERT_EQ(deck->GetItems().size(), ClientRun().roleInfo->cardInfos.size());

    LongPress(deck->GetItems().at(1)->GetGameObject("Img_Border"), 1.5f);
    const Ref<CardInfoWindow> info = WaitFor<CardInfoWindow>();
    EXPECT_EQ(info->GetItems().size(), 2u) << "its keywords are Entangled and Limit";
    // The card has level 0, so there is no lower level to show.
    EXPECT_FALSE(info->GetGameObject("Button_Down")->IsActiveSelf());
    // One tap for each level up to the highest, after which the button for the next level has to
    // vanish.
    for (int level = 1; level <= GameCardInfo::CardMaxLevel; ++level)
        Tap(info->GetGameObject("Button_Up"));
    EXPECT_FALSE(info->GetGameObject("Button_Up")->IsActiveSelf());
    // Browsing the levels must not touch the card in the player's deck.
    EXPECT_EQ(ClientRun().roleInfo->cardInfos.at(1)->level, 0);
    Run(0.2f);
    SavePicture("card_info.png");
    Tap(info->GetGameObject("Button_ShowExplain"));
    SavePicture("card_legend.png");
    EXPECT_TRUE(info->GetGameObject("Cost")->IsActive());
    info->InitCard(MakePtr<GameCardInfo>("Doubt"));
    EXPECT_FALSE(info->GetGameObject("Cost")->IsActive()) << "a curse has no cost to point at";
    Tap(info->GetGameObject("Cross"));
    Run(1);
    EXPECT_FALSE(CardInfoWindow::isOpen);

    Tap(deck->GetGameObject("Btn_GoBack"));
    Run(1);
    EXPECT_FALSE(DeckWindow::isOpen);
}

TEST_F(CardLists, ACardShowsItsDiscountAndAChangedCost) {
    StartRun();
    Offer(Make({"HeavyBlow"}), 1, true, Mode::Normal);
    const Ref<CardUIItem> item = picker->GetCardItems().at(0);
    const Ptr<GameCardInfo> card = item->gameCardInfo;
    // 80000 instead of 100000 is a fifth less. Chinese names what is left to pay, in tenths, hence
    // the 8.
    item->InitCard(card, 80000, 100000, nullptr, nullptr);
    Run(0.1f);
    EXPECT_EQ(item->GetText("Text_Tip_2")->GetText(),
              LanguageManager::CurrentLanguageIsChinese() ? "8 折" : "20% Off");
    EXPECT_LT(item->GetText("Text_Price")->GetColor().g, 0.5f) << "too dear, so it is red";

    // A copy, so lowering its cost to 1 leaves the card's own cost of 2 alone. The cost has thus
    // risen, and the face shows the 2 in red.
    card->lastCardInfo = MakePtr<GameCardInfo>(*card);
    card->lastCardInfo->cost = 1;
    // Both prices are equal, so the discount tip of the earlier call has to be hidden again.
    item->InitCard(card, 100, 100, nullptr, nullptr);
    EXPECT_FALSE(item->GetGameObject("Img_Tip_Discount")->IsActiveSelf());
    EXPECT_THAT(item->GetText("Text_Phy")->GetText(), HasSubstr(GameCardInfo::c_colorRed + "2"));
}
