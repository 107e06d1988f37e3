// Events that the local server has no rule for, and events that no server should send.

#include "engine/anim/SkeletonPlayer.h"
#include "engine/render/TextMesh.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/status/BuffItem.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/fight/status/StatusChangeItem.h"
#include "game/model/records/FightRecords.h"
#include "game/run/picker/SelectCardWindow.h"
#include "tests/play/fight/stage/StageFixture.h"

namespace {

// The effect type has to fit the event's class, so the helpers set it with the rest. Values such
// as cost and describe stay at their defaults, for the tests to fill in on the returned copy.
CardAnimEvent CardEventOf(CardEventType type, int id, const std::string& key = "") {
    CardAnimEvent e;
    e.effectType = EffectType::Card;
    e.cardEventType = type;
    e.cardID = id;
    e.cardKey = key;
    e.canPut = true;
    return e;
}

// Target 0 is the player. The injurer is left at its default, so a test that needs an event
// without one sets it itself.
NumberChangeAnimEvent NumberEventOf(NumberChangeType type, int change, int targetID = 0) {
    NumberChangeAnimEvent e;
    e.effectType = EffectType::NumberChange;
    e.numberChangeType = type;
    e.changeNumber = change;
    e.targetID = targetID;
    return e;
}

// The count is a change, not a total: the tests take a buff away with -1. The time of 2 is the
// same for each of these events.
BuffAnimEvent BuffEventOf(BuffChangeType type, const std::string& buff, int count, int targetID) {
    BuffAnimEvent e;
    e.effectType = EffectType::BuffChange;
    e.changeType = type;
    e.buffID = buff;
    e.count = count;
    e.buffTime = 2;
    e.targetID = targetID;
    return e;
}

// Starts each test in a fight against two monsters, ids 1 and 2, with four cards that all fit into
// the hand. So a test can ask for a card by name right away, while cards and summons that it adds
// take other ids, such as 500 or 3.
class PushedEvents : public StageFixture {
protected:
    void SetUp() override {
        StageFixture::SetUp();
        StartFight({.group = "Jungle_6", .deck = {"Slashing", "Roll", "QuickShot", "Bandage"}, .life = 300});
    }
    static std::string Shown(const char* name) { return GetFightWindow()->GetText(name)->GetText(); }
};

// The small deck is drawn again as a whole, so the server accepts the card long before the show gets there.
TEST_F(PushedEvents, ACardPlayedAheadOfTheShowDoesNotComeBack) {
    const int slashing = FindInHand("Slashing")->cardID;
    // Neither record waits for the show. The id was read before, while the card was still in the
    // hand, and it stays the same when the card is drawn again.
    SendRecord(OperationTurnEnd2Server{});
    SendRecord(OperationPutCard2Server{.cardID = slashing, .targetID = TargetID()});
    WaitUntilIdle();
    EXPECT_FALSE(FindInHand("Slashing"));
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(PushedEvents, ChangeCardsAndNumbers) {
    const int slashing = FindInHand("Slashing")->cardID;
    for (const CardEventType type :
         {CardEventType::Shuffle, CardEventType::Trigger, CardEventType::PutFail, CardEventType::Show})
        PushEvent(CardEventOf(type, slashing, "Slashing"));
    Run(3);
    EXPECT_TRUE(ScreenMatchesServer());

    CardAnimEvent text = CardEventOf(CardEventType::ChangeDescription, slashing);
    text.describeKey = "Game/CardDescribe/Roll";
    const std::string before = ClientFight().GetCard(slashing)->GetDescribe();
    PushEvent(text);
    EXPECT_NE(ClientFight().GetCard(slashing)->GetDescribe(), before);

    CardAnimEvent dearer = CardEventOf(CardEventType::Refresh, slashing);
    // A cost of 9 is more than the 3 action points, so playing the card must fail and leave it in
    // the hand.
    dearer.cost = 9;
    dearer.costChange = 8;
    dearer.describe = {"Damage", "6"};
    PushEvent(dearer);
    PlayCard("Slashing");
    EXPECT_TRUE(FindInHand("Slashing"));

    PushEvent(CardEventOf(CardEventType::Create, 500, "Wound"));
    Run(3);
    EXPECT_TRUE(FindInHand("Wound"));
    PushEvent(CardEventOf(CardEventType::Neutralize, 500));
    PushEvent(CardEventOf(CardEventType::Consume, 500));
    Run(3);
    EXPECT_FALSE(FindInHand("Wound"));

    PushEvent(NumberEventOf(NumberChangeType::MaxActionPoint, 2));
    // The maximum grows from 3 to 5 and the points at hand stay 3. In the same way 300 life stays
    // 300 when its maximum becomes 307.
    EXPECT_EQ(Shown("ActionNum"), "3/5");
    PushEvent(NumberEventOf(NumberChangeType::MaxHp, 7));
    EXPECT_EQ(CharacterStatusWindow::playerWindow->GetText("life")->GetText(), "300/307");
    PushEvent(NumberEventOf(NumberChangeType::Strength, 1));
    PushEvent(NumberEventOf(NumberChangeType::Hp, -4, 1));
    // The raised maximum must also reach the run's data. The loss of 4 was aimed at enemy 1 and
    // must not show in the player's 300.
    EXPECT_EQ(ClientRun().roleInfo->maxHp, 307);
    EXPECT_EQ(ClientRun().roleInfo->currentHp, 300);
}

TEST_F(PushedEvents, ReachACreatedCardOnItsWayToTheHand) {
    CardAnimEvent card = CardEventOf(CardEventType::Create, 500, "Slashing");
    card.describe = {"Damage", "6"};
    PushEvent(card);
    // Turns the same event into a refresh, so the description stays and the new cost of 9 arrives
    // while the card is still on its way.
    card.cardEventType = CardEventType::Refresh;
    card.cost = 9;
    PushEvent(card);
    // Proves that the refresh came before the card's arrival; otherwise the test would say nothing
    // about a card that is still moving.
    ASSERT_FALSE(CardContainer::GetInstance()->HaveTheCardInHand(500));
    ASSERT_TRUE(RunUntil([] { return CardContainer::GetInstance()->HaveTheCardInHand(500); }));
    const auto texts =
        CardContainer::GetInstance()->FindHandCard(500)->go_root->GetComponentsBelow<TextMesh>();
    EXPECT_TRUE(std::ranges::any_of(texts, [](const auto& text) { return text->GetText() == "9"; }));
}

TEST_F(PushedEvents, ThatArriveTogetherWithASummonCountOnce) {
    constexpr int hurt = 3, killed = 4;
    OnServer([&](ServerRun& run) {
        Fight& fight = *run.fight.GetFight();
        fight.Tell(CardEventOf(CardEventType::Trigger, FindInHand("Roll")->cardID));  // holds the show up
        // The summons and the hits are told in one go behind that first event, so the model can
        // have the hits before the new figures are on the scene.
        for (const int id : {hurt, killed}) {
            CharacterAnimEvent summon;
            summon.characterAnimType = CharacterAnimType::Create;
            summon.character = MakePtr<FightCharacterBase>();
            summon.character->camp = Camp::Enemy;
            summon.character->key = "Mushroom";
            summon.character->id = summon.targetID = id;
            summon.character->currentHp = summon.character->maxHp = 10;
            fight.Tell(summon);
        }
        fight.Tell(NumberEventOf(NumberChangeType::Hp, -6, hurt));
        fight.Tell(BuffEventOf(BuffChangeType::Add, "Poison", 2, hurt));
        fight.Tell(NumberEventOf(NumberChangeType::Hp, -10, killed));
    });
    WaitUntilIdle();
    const Ref<CharacterStatusWindow> status = ClientFight().GetCharacter(hurt)->characterStatusWindow;
    // 10 less 6 is 4. A window built from the changed model that then applied the hit again would
    // show -2, and the poison would count 4 instead of 2.
    EXPECT_EQ(status->GetText("life")->GetText(), "4/10");
    EXPECT_EQ(status->GetGameObject()->GetComponentBelow<BuffItem>()->count, 2);
    EXPECT_EQ(ShowManager::fightScene->characterList.size(), 4u);  // the player, two monsters and one summon
}

TEST_F(PushedEvents, ChangeBuffsAndTraps) {
    PushEvent(BuffEventOf(BuffChangeType::Add, "StoneCurse", 1, 1));
    PushEvent(BuffEventOf(BuffChangeType::Add, "Poison", 4, 2));
    PushEvent(BuffEventOf(BuffChangeType::Add, "Intertwine", 1, 2));
    PushEvent(BuffEventOf(BuffChangeType::Add, "BarrierBuff", 1, 0));
    PushEvent(BuffEventOf(BuffChangeType::Add, "BurnBuff", 1, 0));
    // These three come with a count of 0 and take nothing away, so the stone must still be on the
    // figure after them and vanish with the removal.
    for (const BuffChangeType type :
         {BuffChangeType::Change, BuffChangeType::TimeChange, BuffChangeType::Trigger})
        PushEvent(BuffEventOf(type, "StoneCurse", 0, 1));
    Run(3);
    SavePicture("buffs.png");
    EXPECT_TRUE(HasEffect(1, "EFX_Buff_Stone"));
    PushEvent(BuffEventOf(BuffChangeType::Remove, "StoneCurse", -1, 1));
    EXPECT_FALSE(HasEffect(1, "EFX_Buff_Stone"));

    TrapAnimEvent trap;
    trap.effectType = EffectType::TrapChange;
    trap.trapKey = "SpikeTrap";
    trap.bait = 5;
    PushEvent(trap);
    EXPECT_EQ(CharacterStatusWindow::playerWindow->GetText("armor")->GetText(), "5");
    // The same trap object is used again: when added, its bait of 5 counts as armour; when broken,
    // the -5 brings the armour back to 0.
    trap.trapChangeType = TrapChangeType::Break;
    trap.bait = -5;
    PushEvent(trap);
    EXPECT_EQ(CharacterStatusWindow::playerWindow->GetText("armor")->GetText(), "0");
}

TEST_F(PushedEvents, ArmorAddsToTheBaitAndLapsesQuietly) {
    const auto window = CharacterStatusWindow::playerWindow;
    const auto shield = [&] { return window->GetText("armor")->GetText(); };
    const auto numbers = [&] {
        return window->GetGameObject()->GetComponentsBelow<StatusChangeItem>().size();
    };
    TrapAnimEvent trap;
    trap.effectType = EffectType::TrapChange;
    trap.trapKey = "SpikeTrap";
    trap.bait = 5;
    PushEvent(trap);
    PushEvent(NumberEventOf(NumberChangeType::Armor, 6));
    // The bait of 5 and the armour of 6 add up to 11 on the shield, yet just one number floats
    // there.
    EXPECT_EQ(numbers(), 1u);
    EXPECT_EQ(shield(), "11");
    Run(2);

    NumberChangeAnimEvent lapse = NumberEventOf(NumberChangeType::Armor, -6);
    // An injurer of -1 lets the armour lapse by itself: 11 falls to 5, but no number floats and
    // the figure keeps its idle clip. The shield stays, as the trap's bait is still there.
    lapse.injurerID = -1;
    PushEvent(lapse);
    EXPECT_EQ(numbers(), 0u);
    EXPECT_EQ(shield(), "5");
    EXPECT_EQ(ClientFight().GetPlayer()->characterViewBase->GetFigure()->GetClipName(), "idle01");
    EXPECT_TRUE(window->GetGameObject("ShieldBg")->IsActive());
}

TEST_F(PushedEvents, NumbersThatComeTogetherAreAllReadable) {
    OnServer([&](ServerRun& run) {
        for (int hit = 0; hit < 8; ++hit)
            run.fight.GetFight()->Tell(NumberEventOf(NumberChangeType::Hp, -1, 1 + hit % 2));
        run.fight.GetFight()->Tell(NumberEventOf(NumberChangeType::Armor, 12, 1));
    });
    // On their way they may cross the others.
    const auto findLanded = [] {
        std::vector<Rect> areas;
        for (const int id : {1, 2}) {
            const Ref<CharacterStatusWindow> status = ClientFight().GetCharacter(id)->characterStatusWindow;
            for (const auto& item : status->GetGameObject()->GetComponentsBelow<StatusChangeItem>()) {
                const Ref<GameObject> number = item->GetGameObject();
                // A number below full scale is still on its way and is left out; at full scale it
                // has landed.
                if (number->GetLocalScale().x < 1) continue;
                const Vector2 place = ScreenPoint(number);
                const float width = number->GetComponentBelow<Text>()->GetLayoutSize(0).preferred;
                // The place is the middle of the number: at (100, 200) with a width of 30 the area
                // spans 85 to 115 across and 180 to 220 upwards.
                areas.push_back({place.x - width / 2, place.y - 20, width, 40});
            }
        }
        return areas;
    };
    size_t most = 0;
    // The condition does the checking each time it is asked. It ends after something has landed
    // and everything is gone again; without most > 0 it could stop at once, before the first
    // number.
    ASSERT_TRUE(RunUntil([&] {
        const std::vector<Rect> areas = findLanded();
        most = std::max(most, areas.size());
        for (size_t i = 0; i < areas.size(); ++i)
            for (size_t j = 0; j < i; ++j)
                EXPECT_TRUE(areas[i].x >= areas[j].Right() || areas[j].x >= areas[i].Right() ||
                            areas[i].y >= areas[j].Top() || areas[j].y >= areas[i].Top());
        return most > 0 && areas.empty();  // all are gone
    }));
    EXPECT_GE(most, 4u);
}

// The killing number lies over a bar that fades, and is used again by whoever is hit next.
TEST_F(PushedEvents, NumbersAreSeenAfterAKill) {
    PushEvent(NumberEventOf(NumberChangeType::Hp, -ClientFight().GetCharacter(2)->currentHp, 2));
    Run(2);
    OnServer([](ServerRun& run) { run.fight.GetFight()->Tell(NumberEventOf(NumberChangeType::Hp, -1, 1)); });
    Ref<StatusChangeItem> number;
    ASSERT_TRUE(RunUntil([&] {
        number = ClientFight()
                     .GetCharacter(1)
                     ->characterStatusWindow->GetGameObject()
                     ->GetComponentBelow<StatusChangeItem>();
        return bool(number);
    }));
    // A number that kept the fading of the dead enemy's bar would be transparent here.
    EXPECT_EQ(number->GetGameObject()->GetComponentBelow<Text>()->GetColor().a, 1);
}

TEST_F(PushedEvents, MoveAFigureOfTheArmatureFormatLikeAnyOther) {
    const Ref<MonsterViewBase> wolf = Monster(1);
    const Ref<SkeletonPlayer> figure = wolf->GetAnim();
    // Gives the wolf a figure of the other format: a copy named Armature takes the place of the
    // first figure, and the flag is cleared. The first figure is destroyed, so from here on the
    // copy's player has to be asked.
    const Ref<GameObject> armature =
        GameObjectManager::CreateGameObject(figure->GetGameObject(), wolf->GetGameObject());
    armature->SetName("Armature");
    GameObjectManager::DestroyGameObject(figure->GetGameObject());
    wolf->isRenderSkeleton = false;
    const Ref<SkeletonPlayer> player = armature->GetComponent<SkeletonPlayer>();

    // Unlike the other format, it lets a hit cut an attack short.
    wolf->PlayAnimOnce("attack01", false);
    wolf->PlayAnimOnce("hit01", true);
    EXPECT_EQ(player->GetClipName(), "hit01");
    Run(1);
    EXPECT_EQ(player->GetClipName(), "idle01");
    wolf->StopAnim();
    EXPECT_FALSE(player->IsPlaying());
    wolf->PlayAnimNoClear("idle01", false);  // the clip's own looping counts
    Run(5);
    EXPECT_TRUE(player->IsPlaying());

    PushEvent(BuffEventOf(BuffChangeType::Add, "FrozenBuff", 1, 1));
    EXPECT_EQ(player->GetSpeed(), 0);
    PushEvent(BuffEventOf(BuffChangeType::Remove, "FrozenBuff", -1, 1));
    Run(0.5f);
    EXPECT_EQ(player->GetSpeed(), 1);
    wolf->ShowHidden(true);
    EXPECT_LT(player->GetAlpha(), 1);

    PushEvent(NumberEventOf(NumberChangeType::Hp, -wolf->characterData->currentHp, 1));
    EXPECT_EQ(player->GetClipName(), "death01");
}

TEST_F(PushedEvents, WaitUntilTheirGroupIsClosed) {
    NumberChangeAnimEvent points = NumberEventOf(NumberChangeType::ActionPoint, 1);
    // Points and control share group 500. The points are held back until the control closes the
    // group, and then 3 becomes 4.
    AnimControlEvent control;
    points.animGroup = control.animGroup = 500;  // the groups before it never come
    server->Push(points);
    WaitUntilIdle();
    EXPECT_EQ(Shown("ActionNum"), "3/3");
    server->Push(control);
    WaitUntilIdle();
    EXPECT_EQ(Shown("ActionNum"), "4/3");

    server->Push(points);  // too late for its group
    WaitUntilIdle();
    EXPECT_EQ(Shown("ActionNum"), "4/3");
    // With jump set the event does not depend on its group, so 4 becomes 5 although the group is
    // closed. The maximum of 3 does not cap it.
    points.jump = true;
    server->Push(points);
    WaitUntilIdle();
    EXPECT_EQ(Shown("ActionNum"), "5/3");
}

TEST_F(PushedEvents, ThatNameUnknownThingsAreSkipped) {
    for (const char* error : {"NoSuch", "unknown character 77", "OnNumberChangeAnimEvent", "数值改变的目标",
                              "没有找到对应的角色", "impossible group", "Buff出错"})
        errors.Allow(error);
    PushEvent(BuffEventOf(BuffChangeType::Add, "NoSuchBuff", 1, 1));
    PushEvent(BuffEventOf(BuffChangeType::Remove, "Poison", -1, 1));
    PushEvent(BuffEventOf(BuffChangeType::Add, "Poison", 1, 77));
    PushEvent(NumberEventOf(NumberChangeType::Hp, -5, 77));
    PushEvent(NumberEventOf(NumberChangeType::Armor, 5, 77));
    PushEvent(CardEventOf(CardEventType::Create, 600, "NoSuchCard"));
    for (const CardEventType type :
         {CardEventType::Put, CardEventType::Discard, CardEventType::LevelUp, CardEventType::Trigger})
        PushEvent(CardEventOf(type, 777));
    CharacterAnimEvent attack;
    attack.effectID = "NoSuchEffect";
    PushEvent(attack);
    attack.effectID = "Shoot";
    attack.injurerID = attack.targetID = 77;
    PushEvent(attack);
    IntentionAnimEvent intention;
    intention.targetID = 77;
    PushEvent(intention);
    // A negative group, one far ahead and the largest int, to which nothing can be added without
    // overflow. Each must be refused once, which makes the three errors counted below.
    for (const int group : {-5, 2'000'000, std::numeric_limits<int>::max()}) {
        AnimControlEvent control;
        control.animGroup = group;
        server->Push(control);
    }
    WaitUntilIdle();
    EXPECT_EQ(errors.Count("impossible group"), 3);

    // The skipped events must leave the fight playable and equal to the server's.
    PlayCard("Slashing");
    EndTurn();
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(PushedEvents, ThatBreakTheShowEndInADialogAndTheFightCanBeResumed) {
    errors.Allow("动画队列出错");
    errors.Allow("NoSuchMonster");
    CharacterAnimEvent summon;
    summon.characterAnimType = CharacterAnimType::Create;
    summon.character = MakePtr<FightCharacterBase>();
    summon.character->camp = Camp::Enemy;
    summon.character->key = "NoSuchMonster";
    summon.character->id = 9;
    // No monster goes by this key, so the show itself fails. The client has to leave the fight,
    // open a dialog and log the broken queue exactly once.
    PushEvent(summon);
    ASSERT_TRUE(Reaches("MainStatus"));
    WaitFor<NetErrorCodeWindow>()->Close();
    EXPECT_EQ(errors.Count("动画队列出错"), 1);

    // The server still has the fight, and the bad summon was just an event, so continuing must
    // bring back a fight that can be played.
    Relogin();
    GoToMenuAndContinue();
    WaitUntilIdle();
    PlayCard("Slashing");
    EXPECT_FALSE(FindInHand("Slashing"));
    EXPECT_TRUE(ScreenMatchesServer());
}

}  // namespace
