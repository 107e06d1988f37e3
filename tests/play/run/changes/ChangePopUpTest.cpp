/*
 * Checks the pictures that pop up when something in the run or the account changes. One test feeds
 * records straight into the window's queue and counts the pictures; the other lets the server make
 * the changes and follows the pictures' flight. Both rely on the window being empty before the
 * next change, because pictures are counted and addressed by their index. The times passed to Run
 * choose the moment of a flight that is checked or saved as a picture.
 */
#include "engine/scene/FrameLoop.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/changes/FlightSource.h"
#include "game/run/changes/ShowEffectWindow.h"
#include "tests/play/support/RunFixture.h"

namespace {

constexpr auto c_event = GameCauseChangeType::Event;

// Builds a record in which one number is set and the rest keep their defaults. The record type is
// deduced from the member pointer, so the field must be declared in the record itself: for an
// inherited one the base class would be deduced and created.
template <class Record>
Ptr<MessageClassInterface> Change(int Record::*field, int value) {
    const auto record = MakePtr<Record>();
    *record.*field = value;
    return record;
}

Ptr<MessageClassInterface> Relic(const std::string& key, GameCauseChangeType cause) {
    const auto record = MakePtr<GeneralRelicChange2Client>();
    record->relicInfo = MakePtr<GameRelicInfo>();
    record->relicInfo->key = key;
    record->causeChangeType = cause;
    return record;
}

// Says that every relic lies in the lower left.
struct Counter : Component, FlightSource {
    std::optional<FlightStart> GetRelicFlightStart(const std::string&) override {
        return FlightStart{{-600, -300, 0}};
    }
};

}  // namespace

class ChangePopUps : public RunFixture {
protected:
    static Ref<ShowEffectWindow> Window() { return UIManager::GetUI<ShowEffectWindow>(); }
    static size_t Count() { return Window()->GetItems().size(); }
    static Ref<GameObject> Item(size_t index) { return Window()->GetItems().at(index)->GetGameObject(); }
    static Vector2 BarPoint(const std::string& part) {
        return ScreenPoint(GamePlayerStateWindow::Instance->GetGameObject(part));
    }
    // Waits for the earlier pictures to end before the change and for the first new one after it,
    // so that Item(0) belongs to this change. A failed ASSERT leaves this helper, not the test
    // that called it.
    void Show(const ServerChange& change) {
        ASSERT_TRUE(RunUntil([] { return Count() == 0; }));
        OnServer(change);
        ASSERT_TRUE(RunUntil([] { return Count() > 0; }));
    }
};

TEST_F(ChangePopUps, EachRecordShowsItsNumberOfPicturesAndAllOfThemEnd) {
    StartRun();
    const auto manyCards = MakePtr<GeneralCardsChange2Client>();
    // The same card twelve times; the table below expects nine pictures for it.
    manyCards->cardInfos.assign(12, ClientRun().roleInfo->cardInfos.front());
    const auto packs = MakePtr<UserCardPackage2Client>();
    packs->packageID = "CardBagRare";
    packs->changeValue = 2;
    const auto settled = MakePtr<UserCoinChange2Client>();
    settled->changeValue = 50;
    // The cause decides here: 50 coins from a settlement show no picture, while other coins do.
    settled->causeChangeType = UserCauseChangeType::Settlement;
    const auto afterFight = MakePtr<GeneralHPChange2Client>();
    afterFight->causeChangeType = GameCauseChangeType::FightFinish;

    struct Case {
        const char* name;
        Ptr<MessageClassInterface> record;
        size_t pictures;
    };
    // The number of pictures isn't the amount: 299 coins give 5 and 300 give 50, while 3 gold give
    // a single one. Losses such as spent gold or lost strength give none.
    const Case cases[] = {
        {"a little gold only shines", Change(&GeneralMoneyChange2Client::changeMoney, 3), 1},
        {"much gold", Change(&GeneralMoneyChange2Client::changeMoney, 5000), 101},
        {"gold spent", Change(&GeneralMoneyChange2Client::changeMoney, -50), 0},
        {"some coins", Change(&UserCoinChange2Client::changeValue, 299), 5},
        {"many coins", Change(&UserCoinChange2Client::changeValue, 300), 50},
        {"coins of a settlement", settled, 0},
        {"few fragments", Change(&UserDebrisChange2Client::changeValue, 2), 5},
        {"more fragments", Change(&UserDebrisChange2Client::changeValue, 60), 12},
        {"packs", packs, 2},
        {"pet uses", Change(&GeneralPetMaxRemainChange2Client::changeValue, 3), 3},
        {"wisdom", Change(&GeneralWisdomChange2Client::changeValue, 2), 2},
        {"strength lost", Change(&GeneralStrengthChange2Client::changeValue, -1), 0},
        {"more life", Change(&GeneralMaxHPChange2Client::changeHP, 5), 1},
        {"life after a fight", afterFight, 0},
        {"a rule in the form of a relic", Relic("HardEffect", c_event), 0},
        {"a relic without a cause", Relic("IronRing", GameCauseChangeType::None), 0},
        {"twelve cards", manyCards, 9},
        {"a record without a handler", MakePtr<UserCardRemove2Client>(), 0},
    };
    for (const Case& each : cases) {
        Window()->AddQueueData(each.record);
        // One short frame is enough for the queue to be taken up, and too short for a picture to
        // end.
        FrameLoop::Step(0.01f, false);
        EXPECT_EQ(Count(), each.pictures) << each.name;
        // Two seconds must outlast the longest show, or its leftovers would be counted in the next
        // case.
        Run(2);
        EXPECT_EQ(Count(), 0u) << each.name;
    }
}

TEST_F(ChangePopUps, GainsFlyToTheBarAndLossesComeOutOfIt) {
    StartRun();
    Show([](ServerRun& run) { run.Changes().AddRelic("IronRing", c_event); });
    Run(1);
    SavePicture("relic.png");
    // 2.9 seconds after it appeared, the relic has reached its button but hasn't been removed yet.
    Run(1.9f);
    EXPECT_LT(glm::distance(ScreenPoint(Item(0)), BarPoint("Button_Relics")), 2);
    SavePicture("relic_landed.png");

    Show([](ServerRun& run) {
        run.Changes().AddCard("Bandage", 0, c_event);
        run.Changes().ChangeMoney(120);
        run.Changes().ChangeHP(-9, c_event);
    });
    Run(0.5f);
    SavePicture("card_and_gold.png");
    EXPECT_FALSE(CanTap(Item(0))) << "a flying card takes no taps";

    Show([](ServerRun& run) {
        run.Changes().RemoveCard(run.Data().roleInfo->cardInfos.front(), c_event);
        // The upgradable cards are asked for after the removal, so the card that burns can't be
        // picked for the upgrade.
        run.Changes().UpgradeCard(run.Changes().UpgradableCards().front(), c_event);
    });
    Run(0.45f);
    SavePicture("upgrade.png");
    Run(0.9f);
    SavePicture("burn.png");

    // Takes away the ring added at the start of the test, which is given again further down.
    Show([](ServerRun& run) { run.Changes().RemoveRelic("IronRing", c_event); });
    Run(0.45f);
    SavePicture("relic_lost.png");
    EXPECT_TRUE(IsInSync());

    // Side by side, so that the card doesn't cover what the relic does.
    Show([](ServerRun& run) {
        run.Changes().AddRelic("IronRing", c_event);
        run.Changes().AddCard("Bandage", 0, c_event);
    });
    Run(0.7f);
    SavePicture("relic_and_card.png");
    EXPECT_GT(glm::distance(ScreenPoint(Item(0)), ScreenPoint(Item(1))), 600);

    // From a window it starts where it lay, and doesn't wait.
    GamePlayerStateWindow::Instance->GetGameObject()->AddComponent<Counter>();
    Show([](ServerRun& run) { run.Changes().AddRelic("WolfFang", c_event); });
    FrameLoop::Step(0.01f, false);
    // Compared in local coordinates, like the starting point itself, with some slack for the
    // distance flown in the first frames.
    EXPECT_LT(glm::distance(Item(0)->GetLocalPosition(), Vector3(-600, -300, 0)), 100);
    Run(0.8f);
    // It lands after about 0.8 seconds, where the first relic of this test was given 2.9.
    EXPECT_LT(glm::distance(ScreenPoint(Item(0)), BarPoint("Button_Relics")), 2);
}
