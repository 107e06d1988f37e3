/*
 * Plays fights on the client's windows and checks what the player can read there, such as armour,
 * buffs, intentions, traps, relics and speed. A test starts a fight with chosen enemies, cards or
 * relics, then acts by tapping and playing cards or by sending events from the server's side, and
 * reads texts and visible parts by their names. What is animated needs Run, RunUntil or
 * WaitUntilIdle before it is read, since the show may lag behind the client's model. The time
 * scale is global, so some tests check that it is 1 again after the fight.
 */
#include "base/GameTime.h"
#include "engine/anim/SkeletonPlayer.h"
#include "engine/input/PointerInput.h"
#include "framework/data/records/RecordManager.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/cards/lists/DeckWindow.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/hud/PetItem.h"
#include "game/fight/hud/PetUseWindow.h"
#include "game/fight/hud/RelicItem.h"
#include "game/fight/hud/RelicsInfoWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/fight/status/BuffItem.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/fight/status/TrapItem.h"
#include "game/model/rows/FightRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "tests/play/support/FightFixture.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class Hud : public FightFixture {
protected:
    // Asks the client's fight on each call and keeps nothing, so it gives the current window after
    // a relogin and an empty reference once a dead enemy's window is gone. The character itself
    // must still be in the fight, because the result of the lookup is used unchecked. Id 0 is the
    // player.
    static Ref<CharacterStatusWindow> StatusOf(int id) {
        return ClientFight().GetCharacter(id)->characterStatusWindow;
    }
    static std::string Read(const Ref<UIBase>& element, const std::string& text) {
        return element->GetText(text)->GetText();
    }
    static bool Shows(const Ref<UIBase>& element, const std::string& part) {
        return element->GetGameObject(part)->IsActive();
    }

    // Tests index the result, as in skills[0] or relics[1], so they rely on the order in which the
    // search meets the items.
    template <class Item>
    static std::vector<Ref<Item>> ItemsOf(const Ref<UIBase>& window) {
        return window->GetGameObject()->GetComponentsBelow<Item>();
    }

    static std::vector<int> Baits() {
        std::vector<int> baits;
        for (const Ref<TrapItem>& trap : ItemsOf<TrapItem>(StatusOf(0)))
            baits.push_back(std::stoi(Read(trap, "Num")));
        return baits;
    }

    // Presses the object and returns the text that is shown until the release.
    static std::string Explain(const Ref<GameObject>& object, const Ref<UIBase>& window,
                               const std::string& text) {
        PointerInput::Press(ScreenPoint(object));
        Run(0.1f);
        // An empty string stands for a text that did not appear, so the caller's comparison fails
        // instead of matching an old text in a hidden object.
        const std::string shown = Shows(window, text) ? Read(window, text) : "";
        SavePicture(text + ".png");
        PointerInput::Release();
        Run(0.1f);
        EXPECT_FALSE(Shows(window, text));
        return shown;
    }

    static Ref<PetUseWindow> TapPet() {
        PointerInput::Tap(ScreenPoint(ShowManager::fightScene->petView->GetEffectPoint()));
        return WaitFor<PetUseWindow>();
    }

    // Leaves the kind of number and the target at the event's defaults, which the warning test
    // counts on to mean the player's life.
    void PushLife(int change) {
        NumberChangeAnimEvent event;
        event.effectType = EffectType::NumberChange;
        event.changeNumber = change;
        PushEvent(event);
    }
};

TEST_F(Hud, NumbersFollowTheServerThroughAWholeFight) {
    StartFight({.group = "Jungle_Elite2", .life = 300, .prepare = [](ServerRun& run) {
                    run.Data().roleInfo->strength = 3;
                }});
    SavePicture("three_enemies.png");
    PlayToEnd();
    ASSERT_TRUE(RunUntil([] { return !GetFightWindow(); }));
    // The time scale would stay in force outside the fight if its end did not put it back to 1.
    EXPECT_EQ(GameTime::GetTimeScale(), 1);
}

TEST_F(Hud, TheTurnEndsOnceAndTheButtonGlowsWhenNothingIsLeft) {
    StartFight({.group = "Jungle_1", .deck = {"WoodenShield"}});
    const Ref<FightWindow> window = GetFightWindow();
    Run(2);
    EXPECT_EQ(window->GetImage("TrunLight")->GetAlpha(), 0);
    PlayCard("WoodenShield");
    Run(1);
    EXPECT_EQ(window->GetImage("TrunLight")->GetAlpha(), 1);
    EXPECT_EQ(Read(StatusOf(0), "armor"), "7");
    SavePicture("nothing_left.png");

    Tap(window->GetGameObject("Discard"));
    const Ref<DeckWindow> pile = WaitFor<DeckWindow>();
    SavePicture("discard_pile.png");
    Tap(pile->GetGameObject("Btn_GoBack"));
    Run(1);

    TapEndTurn();
    EXPECT_TRUE(Shows(window, "Btn_EnemyTurn"));
    // Taps the place of the button a second time, now that the enemy's turn has begun. The
    // server's turn count further down shows whether this tap ended another turn.
    PointerInput::Tap(ScreenPoint(window->GetGameObject("Btn_TurnEnd")));
    Run(0.5f);
    SavePicture("enemy_turn.png");
    ASSERT_TRUE(RunUntil([&] { return Shows(window, "TurnBanner"); }));
    Run(0.4f);
    SavePicture("your_turn.png");
    EXPECT_FALSE(window->CanEndTurn());
    WaitUntilIdle();
    EXPECT_FALSE(Shows(window, "Btn_EnemyTurn"));
    OnServer([](ServerRun& run) { EXPECT_EQ(run.Data().fightData->GetPlayer()->turnCount, 2); });
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(Hud, BuffsAndIntentionsAreShownAndExplained) {
    StartFight({.group = "Jungle_Boss", .deck = {"PoisonArrow", "IceTomb", "WarCry"}});
    const Ref<CharacterStatusWindow> boss = StatusOf(1);
    const Ref<SkeletonPlayer> figure = ClientFight().GetCharacter(1)->characterViewBase->GetAnim();
    EXPECT_EQ(Read(boss, "active"), Localize("Game/IntentionName/DefenseSkill_Debuff"));
    EndTurn();
    EXPECT_EQ(Read(boss, "active"), "21");  // the player is fragile
    EXPECT_EQ(Explain(boss->GetGameObject("activeIcon"), boss, "intention_Txt"),
              Localize("Game/IntentionDescribe/Attack_High"));

    PlayCard("WarCry");
    EXPECT_EQ(Read(boss, "active"), "17");
    PlayCard("PoisonArrow");
    PlayCard("IceTomb");
    EXPECT_EQ(Read(boss, "active"), Localize("Game/IntentionName/Frost"));
    EXPECT_EQ(figure->GetSpeed(), 0);
    SavePicture("frozen.png");
    EXPECT_FLOAT_EQ(boss->GetImage("Filled_poison")->GetFillAmount(),
                    4.f / float(ClientFight().GetCharacter(1)->maxHp));
    // These references are used again after the turn, so buffs[1], the poison, must stay the same
    // object while its number drops from 4 to 3. The poison has no running time, which is why its
    // Time part is hidden.
    const std::vector<Ref<BuffItem>> buffs = ItemsOf<BuffItem>(boss);
    ASSERT_EQ(buffs.size(), 3u);
    EXPECT_TRUE(Shows(buffs[0], "Time"));
    EXPECT_FALSE(Shows(buffs[1], "Time"));
    EXPECT_THAT(Explain(buffs[1]->GetGameObject(), boss, "buffInfo_Txt"), HasSubstr("4"));

    EndTurn();
    ASSERT_EQ(ItemsOf<BuffItem>(boss).size(), 1u);
    EXPECT_EQ(Read(buffs[1], "Num"), "3");
    EXPECT_EQ(figure->GetSpeed(), 1);
    EXPECT_EQ(Read(boss, "active"), "5x3");
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(Hud, TrapsShowTheirBaitUntilItIsEaten) {
    StartFight({.group = "Jungle_Boss",
                .deck = {"SpikeTrap", "SnareTrap", "SpikeTrap"},
                .prepare = [](ServerRun& run) { run.Data().roleInfo->skill = 2; }});
    EndTurn();
    for (const char* key : {"SpikeTrap", "SnareTrap", "SpikeTrap"})
        PlayCard(key);
    // The baits of 7, 9 and 7 add up to 23, which is what the armour text must show.
    EXPECT_THAT(Baits(), ElementsAre(7, 9, 7));
    EXPECT_EQ(Read(StatusOf(0), "armor"), "23");
    SavePicture("traps.png");
    EndTurn();  // 21 damage
    // The damage eats the traps in order: 7 and 9 take 16 of the 21, the last 5 come off the third
    // trap's 7, and 2 are left. Emptied traps vanish instead of showing 0.
    EXPECT_THAT(Baits(), ElementsAre(2));
    // After a new login the 2 has to come from the server's state, not from the events that were
    // shown before.
    Relogin();
    WaitUntilIdle();
    EXPECT_THAT(Baits(), ElementsAre(2));

    TrapAnimEvent smash;
    smash.effectType = EffectType::TrapChange;
    smash.trapChangeType = TrapChangeType::Break;
    smash.trapKey = "SpikeTrap";
    smash.trapID = 3;
    smash.bait = -2;
    PushEvent(smash);
    EXPECT_THAT(Baits(), IsEmpty());
    EXPECT_FALSE(Shows(StatusOf(0), "ShieldBg"));
    // The same event again names a trap that is already gone, which is logged as an error, so it
    // has to be allowed before the push.
    errors.Allow("找不到陷阱3");
    PushEvent(smash);
}

TEST_F(Hud, ThePetsSkillIsUsedOnceATurn) {
    StartFight({.group = "Jungle_1", .life = 300, .pet = "Pet_01", .prepare = [](ServerRun& run) {
                    run.Data().roleInfo->pet->level = 2;
                    run.Data().roleInfo->pet->remainCount = 2;
                }});
    Ref<PetUseWindow> window = TapPet();
    SavePicture("pet.png");
    const std::vector<Ref<PetItem>> skills = ItemsOf<PetItem>(window);
    ASSERT_EQ(skills.size(), 2u);
    EXPECT_THAT(Read(skills[0], "Describe"), HasSubstr("10"));
    Tap(skills[0]->GetGameObject("Use"));
    WaitUntilIdle();
    EXPECT_FALSE(UIManager::GetUI<PetUseWindow>());
    EXPECT_EQ(Read(StatusOf(0), "armor"), "10");

    // The window is reused: the row that was locked must come back, though it can't be used.
    ChangeFight([](FightData& fight) { fight.pet->level = GamePetInfo::MaxPetLevel; });
    window = TapPet();
    SavePicture("pet_exhausted.png");
    // The highest level has three rows. The references in skills are from the first opening and
    // still serve here, because the window keeps its rows.
    ASSERT_EQ(ItemsOf<PetItem>(window).size(), 3u);
    EXPECT_EQ(Read(skills[0], "SkillType"), Localize("UI/FightWindow/PhysicallyInactive"));
    EXPECT_FALSE(skills[0]->GetButton("Use")->GetInteractable()) << "one use is left, but not in this turn";
    Tap(window->GetGameObject("Btn_Close"));
    Run(0.5f);
    EndTurn();
    window = TapPet();
    EXPECT_TRUE(skills[0]->GetButton("Use")->GetInteractable());
    Tap(window->GetGameObject("Btn_Close"));
    Run(0.5f);
    EXPECT_FALSE(UIManager::GetUI<PetUseWindow>());
}

TEST_F(Hud, ManyRelicsAtOnceLeaveReadableNames) {
    StartFight({.group = "Jungle_1"});
    for (const char* relic : {"TowerShield", "IronRing", "HunterAmulet", "ThornBracelet", "SharpStone",
                              "Compass", "ArchmageStaff", "WolfFang"})
        StatusOf(0)->TrigerRelic(relic);
    Run(0.8f);
    SavePicture("relics_at_once.png");
    std::vector<float> heights;
    for (const Ref<RelicItem>& relic : ItemsOf<RelicItem>(StatusOf(0)))
        if (Shows(relic, "Name")) heights.push_back(ScreenPoint(relic->GetGameObject("Name")).y);
    ASSERT_FALSE(heights.empty());
    // Once the heights are sorted, comparing neighbours is enough. Names at 100, 150 and 130
    // become 100, 130 and 150, and the gap of 30 fails.
    std::ranges::sort(heights);
    for (size_t i = 1; i < heights.size(); ++i)
        EXPECT_GT(heights[i] - heights[i - 1], 40) << "two names in one line";
}

TEST_F(Hud, RelicsPopUpCountAndAreExplained) {
    StartFight({.group = "Jungle_1",
                .relics = {"TowerShield", "IronRing", "HunterAmulet", "ThornBracelet", "SharpStone",
                           "Compass", "ArchmageStaff"}});
    // The first turn is played through; the second is just tapped to its end, so that a relic's
    // pop-up can be caught while the show still runs.
    EndTurn();
    TapEndTurn();
    ASSERT_TRUE(RunUntil([] { return !ItemsOf<RelicItem>(StatusOf(0)).empty(); }));
    EXPECT_EQ(ItemsOf<RelicItem>(StatusOf(0))[0]->data->m_key, "TowerShield");
    Run(0.6f);
    SavePicture("relic_trigger.png");
    WaitUntilIdle();
    EndTurn();
    EXPECT_THAT(ItemsOf<RelicItem>(StatusOf(0)), IsEmpty());

    Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Relics"));
    const Ref<RelicsInfoWindow> window = WaitFor<RelicsInfoWindow>();
    const std::vector<Ref<RelicItem>> relics = ItemsOf<RelicItem>(window);
    ASSERT_EQ(relics.size(), 7u);
    EXPECT_EQ(Read(relics[0], "Num"), "1");
    EXPECT_FALSE(Shows(relics[1], "Num"));
    Tap(relics[1]->GetGameObject("Img"));
    Tap(relics[0]->GetGameObject("Img"));
    EXPECT_THAT(Read(window, "RelicInfoInfo"), HasSubstr(Localize("Game/RelicDescribe/TowerShield")));
    EXPECT_FALSE(Shows(relics[1], "Select"));

    RelicAnimEvent counted;
    counted.key = "TowerShield";
    counted.countChange = 1;
    PushEvent(counted);
    EXPECT_EQ(Read(relics[0], "Num"), "2");
    SavePicture("relics.png");
    Tap(window->GetGameObject("Button_CloseSelectRelicInfo"));
    EXPECT_FALSE(Shows(window, "RelicInfoBg"));

    // The list may be opened while the show is behind.
    OnServer([&](ServerRun& run) { run.fight.GetFight()->Tell(counted); });
    // Waits for the model, not for the show, so the list is filled again while the event may still
    // be waiting there.
    ASSERT_TRUE(RunUntil([] { return ClientFight().GetRelic("TowerShield")->count == 3; }));
    window->InitRelics(ClientFight().relics, GetFightWindow());
    Run(1);
    // The refilled list already took 3 from the model. If the late event were added on top, it
    // would read 4.
    EXPECT_EQ(Read(ItemsOf<RelicItem>(window)[0], "Num"), "3");

    Tap(window->GetGameObject("Button_CloseRelics"));
    Run(0.5f);
    EXPECT_FALSE(RelicsInfoWindow::isOpened);

    for (const bool isOpen : {true, false}) {
        GetFightWindow()->ShowRelics();
        Run(0.5f);
        EXPECT_EQ(RelicsInfoWindow::isOpened, isOpen);
    }
}

TEST_F(Hud, TheDrawPileDoesNotTellTheNextCards) {
    StartFight({.deck = {"Slashing", "Roll", "Whetstone", "Elixir", "QuickShot", "Execute", "Meteor",
                         "Volley", "Wound", "Doubt", "HeavyBlow", "Transmute"}});
    Tap(GetFightWindow()->GetGameObject("CardGroupBg"));
    std::vector<std::string> keys;
    for (const auto& item : ItemsOf<CardUIItem>(WaitFor<DeckWindow>()))
        keys.push_back(item->gameCardInfo->key);
    EXPECT_EQ(keys.size(), 7u);
    // The seven keys differ, so cards in draw order would be sorted by chance just once in 5040
    // times. Sorted keys mean that the window hides the order.
    EXPECT_TRUE(std::ranges::is_sorted(keys));
}

TEST_F(Hud, TheSpeedIsStoredAndReturnsAfterTheLastKill) {
    // The stored 7 is not among the speeds the button goes through, so the fight must start at X1
    // instead.
    RecordManager::SaveRecord("GameSettingData", "FightTimeScale", 7.f);
    StartFight({.group = "Jungle_1", .deck = {"DoubleCut"}});
    EXPECT_EQ(Read(GetFightWindow(), "txt_TimeScale"), "X1");
    // Starting from 1, the button goes to 1.5, 2 and back to 1; the fourth tap leaves 1.5 for the
    // rest of the test.
    for (const float speed : {1.5f, 2.f, 1.f, 1.5f}) {
        Tap(GetFightWindow()->GetGameObject("Btn_TimeScale"));
        EXPECT_EQ(GameTime::GetTimeScale(), speed);
    }
    ChangeFight([](FightData& fight) { fight.GetCharacter(1)->currentHp = 1; });
    EXPECT_EQ(Read(GetFightWindow(), "txt_TimeScale"), "X1.5");

    DropCard(FindInHand("DoubleCut"));
    // The kill slows the game to 0.3. The value is compared exactly, so this works for a scale
    // that is set, not for one that slides past it.
    ASSERT_TRUE(RunUntil([] { return GameTime::GetTimeScale() == 0.3f; }));
    ASSERT_TRUE(RunUntil([] { return GameTime::GetTimeScale() != 0.3f; }));
    EXPECT_EQ(GameTime::GetTimeScale(), 1.5f);
    ASSERT_TRUE(RunUntil([] { return !GetFightWindow(); }));
    EXPECT_EQ(GameTime::GetTimeScale(), 1);
}

TEST_F(Hud, AFastFightLeavesTheTimeToRead) {
    RecordManager::SaveRecord("GameSettingData", "FightTimeScale", 2.f);
    StartFight({.group = "Jungle_Boss", .life = 300});
    const auto isTalking = [] { return bool(UIManager::GetUI<TalkWindow>()); };
    ASSERT_TRUE(RunUntil([&] { return !isTalking(); }));
    CharacterAnimEvent talk;
    talk.characterAnimType = CharacterAnimType::Talk;
    talk.effectID = "Treant_Start";
    talk.injurerID = 1;
    OnServer([&](ServerRun& run) { run.fight.GetFight()->Tell(talk); });
    ASSERT_TRUE(RunUntil(isTalking));
    // Measured on the unscaled clock, because the fight runs at speed 2: 1.6 real seconds are 3.2
    // on the scaled one.
    const double start = GameTime::GetUnscaledTime();
    ASSERT_TRUE(RunUntil([&] { return !isTalking(); }));
    EXPECT_GT(GameTime::GetUnscaledTime() - start, 1.6);
}

TEST_F(Hud, HeavyLossesAndLowLifeRaiseTheWarning) {
    StartFight({.group = "Jungle_1", .life = 100});
    // The life carries over from case to case, so their order matters: 100 becomes 85, 65, 25, 24
    // and 25. Warnings are expected at 65 and at 24, but not at 25, even though the loss of 40
    // leads there.
    const struct {
        int change;
        bool warns;
    } cases[] = {
        {-15, false}, {-20, true}, {-40, false /* exactly a quarter left */}, {-1, true}, {1, false}};
    for (const auto& [change, warns] : cases) {
        // Gives the last warning time to disappear, or the next case would still see it.
        Run(2);
        PushLife(change);
        EXPECT_EQ(Shows(GetFightWindow(), "Waring"), warns) << change;
        if (change == -20) SavePicture("warning.png");
    }
}

TEST_F(Hud, HitsOnADeadEnemyDoNotKillItAgain) {
    StartFight({.group = "Jungle_2"});
    NumberChangeAnimEvent hit;
    hit.effectType = EffectType::NumberChange;
    hit.targetID = 2;
    // Takes exactly the life that is left, so the first hit kills and the second one would push
    // the life below zero.
    hit.changeNumber = -ClientFight().GetCharacter(2)->currentHp;
    PushEvent(hit);
    ASSERT_TRUE(StatusOf(2));
    EXPECT_FALSE(Shows(StatusOf(2), "activeIcon"));
    errors.Allow("错误血量");
    PushEvent(hit);
    Run(2);
    EXPECT_FALSE(StatusOf(2));
}

TEST_F(Hud, TenCardsAndFourEnemiesLeaveAllNumbersFree) {
    StartFight({.group = "Lair_Boss",
                .deck = {"TrackPrey", "TrackPrey", "TrackPrey", "TrackPrey", "TrackPrey", "TrackPrey",
                         "TrackPrey", "TrackPrey", "TrackPrey", "TrackPrey", "TrackPrey", "TrackPrey"},
                .relics = {"AncientCrown", "TitanBelt", "ThornBracelet"},
                .life = 900,
                .pet = "Pet_02"});
    for (int bats = 0; bats < 3; ++bats) {
        ChangeFight([](FightData& fight) { fight.GetCharacter(1)->turnCount = 0; });  // it summons next
        EndTurn();
    }
    ChangeFight([](FightData& fight) {
        // Copies the last card of the deck to the hand, then the loop's step removes it from the
        // deck. An empty deck is swapped with the cemetery first. The twelve cards of the run
        // cover the ten needed, so back() finds a card.
        for (; fight.hand.size() < 10; fight.deck.pop_back()) {
            if (fight.deck.empty()) fight.deck.swap(fight.cemetery);
            fight.hand.push_back(fight.deck.back());
        }
        for (const Ptr<FightCharacterBase>& character : fight.characters) {
            character->armor = 12;
            for (const char* buff : {"Poison", "BurnBuff", "RegenBuff"})
                character->ChangeBuff(buff, 5, 0);
        }
    });
    Run(2);
    SavePicture("crowded.png");

    std::vector<std::pair<int, Rect>> areas;
    ASSERT_EQ(ClientFight().characters.size(), 5u);
    for (const Ptr<FightCharacterBase>& character : ClientFight().characters)
        for (const char* part : {"ImageBG", "ShieldBg", "buffBg", "Intention"}) {
            if (!Shows(StatusOf(character->id), part)) continue;
            const auto corners = StatusOf(character->id)->GetRectTransform(part)->GetWorldCorners();
            const Rect area{corners[0].x, corners[0].y, corners[2].x - corners[0].x,
                            corners[2].y - corners[0].y};
            // Two areas are free of each other if one lies wholly beside, above or below the
            // other; a shared edge is allowed. Parts of the same character may overlap. Comparing
            // with the earlier areas covers each pair once.
            for (const auto& [id, other] : areas)
                EXPECT_TRUE(id == character->id || area.x >= other.Right() || other.x >= area.Right() ||
                            area.y >= other.Top() || other.y >= area.Top())
                    << part << " of " << character->id << " covers " << id;
            areas.emplace_back(character->id, area);
        }
}
