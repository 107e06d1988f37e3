#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "framework/data/config/TextResources.h"
#include "game/model/fight/FightMirror.h"
#include "game/model/records/ResultCodes.h"
#include "localserver/play/ScriptedPlayer.h"
#include "tests/localserver/TestRules.h"

namespace {

std::vector<int> Ids(const std::vector<Ptr<FightCardInfo>>& pile) {
    std::vector<int> ids;
    for (const auto& card : pile)
        ids.push_back(card->id);
    std::sort(ids.begin(), ids.end());
    return ids;
}

std::string Describe(const FightData& fight) {
    std::string text = Concat("points ", fight.actionPoints);
    for (auto [name, pile] :
         {std::pair{"deck", &fight.deck}, std::pair{"hand", &fight.hand},
          std::pair{"discarded", &fight.cemetery}, std::pair{"consumed", &fight.except}}) {
        text += Concat("\n", name);
        for (int id : Ids(*pile))
            text += Concat(" ", id);
    }
    for (const auto& character : fight.characters) {
        text += Concat("\n", character->id, " ", character->key, " ", character->currentHp, "/",
                       character->maxHp, " armor ", character->armor, " baits");
        for (const auto& trap : character->trapInfos)
            text += Concat(" ", trap->bait);
        std::vector<std::string> buffs;
        for (const auto& buff : character->buffInfos)
            buffs.push_back(Concat(" ", buff->key, buff->count, "/", buff->time));
        std::sort(buffs.begin(), buffs.end());
        for (const std::string& buff : buffs)
            text += buff;
    }
    return text;
}

// What a client knows of a fight: the record that opened it and the events since.
class Mirror {
public:
    void Hear(const Outbox::Letter& letter) {
        if (letter.As<FightStart2Client>()) {
            fight = JsonUtils::FromJson<FightStart2Client>(letter.GetContent())->fightData;
            fight->Init();
            lastGroup = -1;
        }
        auto* event = letter.As<FightAnimEvent>();
        if (!event) return;
        EXPECT_GT(event->animGroup, lastGroup) << "an event of a closed group: " << letter.GetType();
        Apply<CharacterAnimEvent, BuffAnimEvent, PetAnimEvent, CardAnimEvent, NumberChangeAnimEvent,
              TrapAnimEvent, RelicAnimEvent, TurnAnimEvent, SelectCardAnimEvent>(letter);
        if (letter.As<AnimControlEvent>()) lastGroup = event->animGroup;
    }

    Ptr<FightData> fight;
    int lastGroup = -1;

private:
    template <class... Events>
    void Apply(const Outbox::Letter& letter) {
        (ApplyAs<Events>(letter), ...);
    }
    template <class Event>
    void ApplyAs(const Outbox::Letter& letter) {
        if (!letter.As<Event>()) return;
        Event e = *JsonUtils::FromJson<Event>(letter.GetContent());
        FightMirror::Resolve(*fight, e);
        FightMirror::Apply(*fight, e);
    }
};

}  // namespace

// The client computes nothing in a fight: its events alone must lead it to where the server stands.
TEST(Runs, EventsTellTheWholeFight) {
    TextResources::SetFolder(ContentFolder() + "/Texts");
    World world(Tables(), "", 5);
    ScriptedPlayer player(world, "mirror");
    player.GetSession().GetAccount()->data->coin = 1000;
    player.GetSession().Receive(BuyPets2Server{"Pet_01"});
    Mirror mirror;
    int compared = 0;
    player.OnHear = [&](const Outbox::Letter& letter) {
        mirror.Hear(letter);
        const Ptr<::Run>& run = player.GetSession().GetAccount()->run;
        if (!letter.As<AnimControlEvent>() || testing::Test::HasFailure()) return;
        ASSERT_EQ(Describe(*mirror.fight), Describe(*run->fight.GetFight()->GetData()));
        ++compared;
    };
    for (ProfessionType profession : {ProfessionType::Hunter, ProfessionType::Mage, ProfessionType::Hunter,
                                      ProfessionType::Mage, ProfessionType::Hunter, ProfessionType::Mage})
        player.PlayRun(profession);
    EXPECT_GT(compared, 1000);
}

TEST(Runs, AThousandRunsAreNeitherLostNorWon) {
    World world(Tables(), "", 7);
    ScriptedPlayer player(world, "thousand");
    ErrorWatch watch;
    std::set<MapItemType> rooms;
    int hunters = 0, mages = 0;  // that won
    for (int i = 0; i < 1000; ++i) {
        const bool isMage = i % 2;
        ScriptedPlayer::Result result =
            player.PlayRun(isMage ? ProfessionType::Mage : ProfessionType::Hunter);
        (isMage ? mages : hunters) += result.isVictory;
        rooms.insert(result.rooms.begin(), result.rooms.end());
    }
    EXPECT_EQ(watch.errors, std::vector<std::string>{});
    EXPECT_EQ(rooms.size(), 7u);
    EXPECT_GT(hunters + mages, 333);
    EXPECT_LT(hunters + mages, 667);
    EXPECT_LT(std::abs(hunters - mages), 75) << "one hero is much stronger than the other";
}

// Who comes back in the middle of a fight finds it as it was, and can go on.
TEST(Runs, AFightGoesOnAfterALostConnection) {
    World world(Tables(), "", 11);
    UserLogin2Client login;
    Ptr<FightData> before;
    {
        Session session(world, [&](const Outbox::Letter& letter) {
            if (auto* answer = letter.As<UserLogin2Client>()) login = *answer;
        });
        UserLogin2Server request;
        request.typeKey = "eve";
        session.Receive(request);
        session.Receive(NewGameStart2Server());
        session.Receive(StartPresentSelectItem2Server{0});
        session.Receive(GameEnterMapNode2Server{0});
        session.Receive(ClientFightStart2Server());
        before = session.GetAccount()->run->Data().fightData;
        session.Receive(OperationPutCard2Server{before->hand.front()->id, 1});
    }
    std::string seen;
    int lastGroup = 0, firstGroup = -1;
    Session session(world, [&](const Outbox::Letter& letter) {
        if (auto* data = letter.As<GameData2Client>()) seen = Describe(*data->gameData->fightData);
        if (auto* event = letter.As<FightAnimEvent>()) {
            if (firstGroup < 0) firstGroup = event->animGroup;
            lastGroup = event->animGroup;
        }
    });
    UserLogin2Server request;
    request.typeKey = login.user->typeKey;
    request.reloginState = true;
    session.Receive(request);
    EXPECT_EQ(seen, Describe(*before));
    session.Receive(ClientFightStart2Server());
    EXPECT_GT(firstGroup, 1);
    EXPECT_EQ(seen, Describe(*before)) << "the cards were dealt again";
    session.Receive(OperationTurnEnd2Server());
    EXPECT_GT(lastGroup, firstGroup);
}

TEST(Runs, MonstersAnnounceWhatTheyWillDo) {
    World world(Tables(), "", 19);
    ScriptedPlayer player(world, "watcher");
    Session& session = player.GetSession();
    std::set<IntentionType> seen;
    player.OnHear = [&](const Outbox::Letter& letter) {
        if (auto* intention = letter.As<IntentionAnimEvent>()) seen.insert(intention->intentionType);
    };
    world.script.nextMonsters = "Snow_1";
    session.Receive(NewGameStart2Server());
    session.Receive(StartPresentSelectItem2Server{0});
    session.Receive(GameEnterMapNode2Server{0});
    session.Receive(ClientFightStart2Server());
    session.Receive(OperationTurnEnd2Server());
    session.Receive(OperationTurnEnd2Server());
    EXPECT_EQ(seen, (std::set{IntentionType::Attack_Middle, IntentionType::Attack_Middles,
                              IntentionType::Skill_Buff}));
}

TEST(Runs, TheCardGameGivesWhatWasPickedOnce) {
    World world(Tables(), "", 23);
    ScriptedPlayer player(world, "gambler");
    Session& session = player.GetSession();
    world.script.nextRoom = MapItemType::Event;
    world.script.nextEvent = "Event_CardTrick";
    session.Receive(NewGameStart2Server());
    session.Receive(StartPresentSelectItem2Server{0});
    session.Receive(GameEnterMapNode2Server{0});
    session.Receive(DialogGameSelectItem2Server{});
    GameData& run = session.GetAccount()->run->Data();
    size_t cards = run.roleInfo->cardInfos.size();
    session.Receive(MiniGamePlayerOperate2Server{"3|99"});  // no such card is on the table
    session.Receive(MiniGamePlayerOperate2Server{"3|4"});   // one may be picked
    session.Receive(MiniGamePlayerOperate2Server{"4"});
    EXPECT_EQ(run.roleInfo->cardInfos.size(), cards + 1);
    // Who comes back finds the game as it was left.
    const auto& bytes = run.eventData->eventRuntimeData->miniGameDataBytes;
    auto game =
        JsonUtils::FromJson<MiniGame_LuckyChooseCardRuntimeData>(std::string(bytes.begin(), bytes.end()));
    EXPECT_EQ(game->selectedCardIDs, std::vector<int>{3});
    EXPECT_EQ(game->nowSelectNum, 1);
    session.Receive(MiniGameLeave2Server());
    EXPECT_EQ(run.eventData->eventRuntimeData->currentPageIndex, 1);
}

// Requests that don't fit the moment change nothing.
TEST(Runs, WildRequestsAreRefused) {
    World world(Tables(), "", 13);
    ScriptedPlayer player(world, "wild");
    Session& session = player.GetSession();
    session.Receive(OperationTurnEnd2Server());
    NewGameStart2Server nowhere;
    nowhere.chapter = 99;
    session.Receive(nowhere);
    EXPECT_FALSE(session.GetAccount()->run);
    session.Receive(NewGameStart2Server());
    session.Receive(StartPresentSelectItem2Server{1000});
    session.Receive(GameEnterMapNode2Server{0});
    Ptr<::Run> run = session.GetAccount()->run;
    EXPECT_EQ(run->Data().mapRuntimeData->currentPlayNode, -1) << "the present comes first";
    session.Receive(StartPresentSelectItem2Server{0});
    for (int node : {-1, 40, 1000000})
        session.Receive(GameEnterMapNode2Server{node});
    EXPECT_EQ(run->Data().mapRuntimeData->currentPlayNode, -1);
    session.Receive(GameEnterMapNode2Server{0});
    std::string state = Describe(*run->Data().fightData);
    int money = run->Data().roleInfo->money;
    session.Receive(OperationPutCard2Server{1, 1});  // before the fight has begun
    session.Receive(OperationUsePet2Server{1, 7});
    session.Receive(OperationSelectCard2Server{{1, 2}, false});
    session.Receive(RewardComplete2Server());
    session.Receive(SelectRewardItemsData2Server());
    session.Receive(BuyGoodsData2Server());
    session.Receive(TreasureChestSelect2Server{{"DragonHeart"}});
    session.Receive(DialogGameSelectItem2Server{});
    session.Receive(MiniGamePlayerOperate2Server{"True"});
    session.Receive(ResurgencePlayer2Server{true});
    EXPECT_EQ(Describe(*run->Data().fightData), state);
    EXPECT_EQ(run->Data().roleInfo->money, money);
    EXPECT_TRUE(run->Data().roleInfo->relicInfos.size() == 1);
}

TEST(Runs, AnEliteIsWorthItAndNothingOfItIsLeftBehind) {
    World world(Tables(), "", 29);
    ScriptedPlayer player(world, "elite");
    Session& session = player.GetSession();
    world.script.nextMonsters = "Jungle_Elite2";  // a pack of small monsters
    session.Receive(NewGameStart2Server());
    session.Receive(StartPresentSelectItem2Server{0});
    GameData& run = session.GetAccount()->run->Data();
    run.roleInfo->relicInfos.push_back(MakePtr<GameRelicInfo>());
    run.roleInfo->relicInfos.back()->key = "Hourglass";
    session.Receive(GameEnterMapNode2Server{0});
    for (const auto& enemy : run.fightData->characters)
        if (enemy->camp == Camp::Enemy) enemy->currentHp = 1;
    session.Receive(ClientFightStart2Server());
    session.Receive(OperationTurnEnd2Server());
    EXPECT_EQ(run.settlementData->killLittleBossCount, 1);
    const int money = run.roleInfo->money, reward = run.rewardData->rewardItemsData->money;
    EXPECT_EQ(reward, 49);
    session.Receive(RewardComplete2Server());
    EXPECT_EQ(run.roleInfo->money, money + reward);
    EXPECT_EQ(run.roleInfo->relicInfos.size(), 3u);
}

TEST(Runs, OffersBringSomethingNew) {
    World world(Tables(), "", 31);
    ScriptedPlayer player(world, "collector");
    Session& session = player.GetSession();
    session.Receive(NewGameStart2Server());
    ::Run& run = *session.GetAccount()->run;
    std::set<std::string> known;
    for (int offer = 0; offer < 50; ++offer) {
        std::set<std::string> keys;
        for (const auto& card : run.Changes().DrawCards(3, {"White", "Blue"}, {60, 40}))
            keys.insert(card->key);
        EXPECT_EQ(keys.size(), 3u);
        for (const std::string& key : keys)
            EXPECT_FALSE(known.contains(key)) << key;
        known = keys;
        for (const std::string& key : Tables()->professionRules.Get("Hunter").m_Cards)
            known.insert(key);
    }

    // An advert at a chest brings other relics, and there is none when too few are left.
    run.chest.Open(false);
    const std::vector<std::string> first = run.Data().treasureChestData->goodsKeys;
    run.chest.Refill();
    for (const std::string& key : run.Data().treasureChestData->goodsKeys)
        EXPECT_EQ(std::ranges::count(first, key), 0) << key;
    run.chest.Open(true);
    EXPECT_EQ(run.Data().treasureChestData->goodsKeys.size(), 3u);
    EXPECT_FALSE(run.Data().treasureChestData->adPlayData);

    // Who has all relics of the bosses still finds something behind the next one.
    while (!run.Changes().DrawRelic({"Boss", "Rare"}, {1, 1}).empty())
        run.Changes().AddRelic(run.Changes().DrawRelic({"Boss", "Rare"}, {1, 1}),
                               GameCauseChangeType::TreasureChests);
    run.chest.Open(true);
    EXPECT_EQ(run.Data().treasureChestData->goodsKeys.size(), 3u);
    EXPECT_FALSE(run.Data().treasureChestData->adPlayData);
}

// An advert may have changed the offer since the player chose from it.
TEST(Runs, AChoiceOfWhatIsNotOnOfferLeavesTheOffer) {
    World world(Tables(), "", 41);
    ScriptedPlayer player(world, "late");
    Session& session = player.GetSession();
    std::vector<int> refusals;
    player.OnHear = [&](const Outbox::Letter& letter) {
        if (auto* refusal = letter.As<ErrorMessage>()) refusals.push_back(refusal->code);
    };
    session.Receive(NewGameStart2Server());
    session.Receive(StartPresentSelectItem2Server{0});
    ::Run& run = *session.GetAccount()->run;
    const GameRoleInfo& role = *run.Data().roleInfo;
    const size_t cards = role.cardInfos.size(), relics = role.relicInfos.size();

    const Ptr<RewardItemsData> reward = run.Data().rewardData->rewardItemsData = MakePtr<RewardItemsData>();
    reward->cardSelectNum = 1;
    run.fight.RefreshReward();
    const Ptr<GameCardInfo> oldCard = reward->cardIDs.at(0);
    run.fight.RefreshReward();
    for (const auto& card : {oldCard, Ptr<GameCardInfo>(), reward->cardIDs.at(0), oldCard})
        session.Receive(SelectRewardItemsData2Server{RewardItemsType::Card, {card}});
    EXPECT_EQ(role.cardInfos.size(), cards + 1);
    EXPECT_EQ(refusals, std::vector(2, int(MessageErrorCode::CardDataNoFound))) << "the last is a second tap";

    session.Receive(ADPlayData2Server{"FightFinishSelectRelic"});
    EXPECT_EQ(run.Data().GetADPlayData("FightFinishSelectRelic")->playTimes, 0) << "there is no chest";
    run.chest.Open(false);
    const std::string oldRelic = run.Data().treasureChestData->goodsKeys.at(0);
    run.chest.Refill();
    const std::vector<std::string> offered = run.Data().treasureChestData->goodsKeys;
    session.Receive(TreasureChestSelect2Server{{oldRelic}});
    EXPECT_EQ(refusals.back(), MessageErrorCode::NoRelicInTreasureChest);
    EXPECT_EQ(run.Data().treasureChestData->goodsKeys, offered);
    session.Receive(TreasureChestSelect2Server{{offered.at(0)}});
    EXPECT_EQ(role.relicInfos.size(), relics + 1);

    run.Changes().OfferCards("White", 3);
    const Ptr<GameCardInfo> gift = run.Data().serviceData->cardInfos.at(0);
    session.Receive(GameServiceSelectCards2Server{{run.Changes().MakeCard("Wound", 0)}});
    ASSERT_TRUE(run.Data().serviceData);
    session.Receive(GameServiceSelectCards2Server{{gift}});
    EXPECT_FALSE(run.Data().serviceData);
    EXPECT_EQ(role.cardInfos.size(), cards + 2);
}

TEST(Runs, GoldTakesThePlaceOfRelicsThatAreAllTaken) {
    World world(Tables(), "", 37);
    ScriptedPlayer player(world, "hoarder");
    Session& session = player.GetSession();
    session.Receive(NewGameStart2Server());
    ::Run& run = *session.GetAccount()->run;
    run.Data().level = 2;  // whose chests let the player take two relics
    const auto draw = [&](int count) {
        return run.Changes().DrawRelics(count, {"General", "Advanced", "Rare"}, {1, 1, 1});
    };
    while (draw(2).size() == 2)
        run.Changes().AddRelic(draw(1).front(), GameCauseChangeType::Event);
    run.chest.Open(false);
    EXPECT_EQ(run.Data().treasureChestData->selectTimes, 1) << "it asks for more than it holds";
    session.Receive(TreasureChestSelect2Server{draw(1)});
    EXPECT_TRUE(draw(1).empty());

    const int money = run.Data().roleInfo->money = 5000;
    run.chest.Open(false);
    session.Receive(TreasureChestSelect2Server());
    EXPECT_EQ(run.Data().roleInfo->money, money + 50);
    run.Changes().Do(ParseRule("AddRandomRelic General", "", ""), {}, GameCauseChangeType::Event);
    EXPECT_EQ(run.Data().roleInfo->money, money + 100);

    // The wheel stops at nothing that the player wouldn't get.
    for (int spin = 0; spin < 40; ++spin) {
        world.script.nextEvent = "Event_Gambler";
        run.event.Open();
        session.Receive(DialogGameSelectItem2Server{});
        session.Receive(MiniGamePlayerOperate2Server());
        const auto& bytes = run.Data().eventData->eventRuntimeData->miniGameDataBytes;
        const std::string prize(bytes.begin(), bytes.end());
        EXPECT_NE(JsonUtils::FromJson<TheLuckyRollerRuntimeData>(prize)->itemType, ItemType::Relic);
    }
}
