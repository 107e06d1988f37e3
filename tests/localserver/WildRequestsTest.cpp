/*
 * Throws 40000 random requests at one session of the local server and checks in each round that
 * coins, debris and the run's money have not dropped below zero. WildPlayer builds a request from
 * the field descriptions of its class, so a new field is filled without any change here. The loop
 * starts a new run whenever there is none, and weakens enemies and chooses the next room so that
 * the requests reach late states, too. At the end no error may have been logged, and the same
 * player must still get through a run.
 */
#include <gtest/gtest.h>

#include <random>

#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"
#include "localserver/play/ScriptedPlayer.h"
#include "tests/localserver/TestRules.h"

namespace {

// Requests of all classes in any order, with values that often fit the moment.
class WildPlayer {
public:
    std::string Request(const std::string& name) {
        // The name must belong to a registered class, as the result is used unchecked. Tables()
        // does the registering, so it has to run before the first request.
        const ClassInfo& info = *Types::Find(name);
        std::shared_ptr<void> request = info.CreateShared();
        Fill(info, request.get());
        return JsonWriter::Write(ObjectTree::ClassOrStructToJsonObject(info, request.get(), TreeRules()));
    }
    // Gives 0 to count - 1; count must be above zero.
    int Draw(int count) { return int(random() % unsigned(count)); }

private:
    void Fill(const ClassInfo& info, void* object) {
        // About one field in twenty keeps the value that the new object gave it.
        for (const FieldInfo& field : info.GetFields())
            if (Draw(20) > 0) Fill(*field.type, field.In(object));
    }
    void Fill(const ValueType& type, void* value) {
        static const std::vector<std::string> texts = {
            "Slashing", "Meteor", "Wound", "CardBag", "CardBag_5", "Coin_100", "Gift", "Pet_01",
            "Pet_02",   "True",   "1|2",   "Store",   "WELCOME",   "",         "乱"};
        // Values near both ends of the int range, where careless sums and products overflow first.
        static const std::vector<int> wild = {-1, -2147483647, 2147483647, 100000};
        switch (type.kind) {
            case ValueKind::Bool:
                type.SetInteger(value, Draw(2));
                break;
            case ValueKind::Integer:
                // One draw in fifteen is wild. The others favour small numbers: the inner draw
                // sets a limit from 1 to 14 and the outer one stays below it, so 0 is the most
                // frequent and 13 the largest.
                type.SetInteger(value, Draw(15) ? Draw(Draw(14) + 1) : wild[size_t(Draw(4))]);
                break;
            case ValueKind::Enumeration: {
                const auto& members = type.GetEnum().GetMembers();
                type.SetInteger(value, members[random() % members.size()].number);
                break;
            }
            case ValueKind::Text:
                type.SetText(value, texts[random() % texts.size()]);
                break;
            case ValueKind::Object:
                Fill(type.GetClass(), value);
                break;
            case ValueKind::Optional:
                // Emplace makes the value exist before it is filled, so an optional or a pointer
                // that gets here is not left empty.
                Fill(type.GetElement(), type.Emplace(value));
                break;
            case ValueKind::Pointer:
                Fill(type.GetClass(), type.Emplace(value));
                break;
            case ValueKind::List:
                // Zero to three elements; the count is drawn once, before the loop.
                for (int i = Draw(4); i > 0; --i)
                    type.Append(value, [&](void* item) {
                        Fill(type.GetElement(), item);
                        return true;
                    });
                break;
            default:
                break;
        }
    }

    // The fixed seed gives the same requests on each run, so that a failure can be repeated.
    std::mt19937 random{3};
};

constexpr const char* c_requests[] = {
    "RequsetAreadyBindPlatform2Server", "ModifyNickname2Server", "RemeedCodeUse2Server",
    "GuideItemFinish2Server", "UserUnlockCard2Server", "LevelUpCard2Service", "UserReadCard2Server",
    "UserResolveCard2Service", "OpenPackage2Service", "StoreBuyCardPakage2Server", "BuyPets2Server",
    "PetLevelUp2Server", "PetUse2Server", "BuyMysteryGoods2Server", "GeneralShopBuyGoods2Server",
    "ADPlayData2Server", "DailyTaskReset2Server", "GetDaliyTaskAward2Service", "AchievementRewardGet2Server",
    "GetRankData2Server", "PlayerGiveUpGame2Server", "NewGameStart2Server",
    // The rest moves a run on.
    "StartPresentSelectItem2Server", "GameServiceSelectCards2Server", "GameEnterMapNode2Server",
    "ClientFightStart2Server", "OperationPutCard2Server", "OperationCanPut2Server",
    "OperationSelectCard2Server", "OperationUsePet2Server", "OperationTargetChange2Server",
    "OperationTurnEnd2Server", "ResurgencePlayer2Server", "SelectRewardItemsData2Server",
    "RewardComplete2Server", "BuyGoodsData2Server", "LeaveShop2Server", "BonfireSelectItem2Server",
    "TreasureChestSelect2Server", "DialogGameSelectItem2Server", "MiniGamePlayerOperate2Server",
    "MiniGameLeave2Server"};
// Index of StartPresentSelectItem2Server, which has 22 names before it. A name added or removed
// above it must change this number.
constexpr int c_firstOfRun = 22;

}  // namespace

TEST(WildRequests, LeaveTheServerSound) {
    World world(Tables(), "", 17);
    ScriptedPlayer player(world, "wild");
    Session& session = player.GetSession();
    // Listens only from here on, so errors logged while the world and the player are set up do not
    // count.
    ErrorWatch watch;
    WildPlayer wild;
    std::set<MapItemType> rooms;
    const int count = std::size(c_requests);
    for (int i = 0; i < 40000; ++i) {
        // Nineteen rounds in twenty draw from the names that move a run on, the rest from the
        // whole list. Requests such as PlayerGiveUpGame2Server thus come seldom enough for a run
        // to get somewhere.
        int from = wild.Draw(20) ? c_firstOfRun : 0;
        const char* name = c_requests[from + wild.Draw(count - from)];
        session.Receive(name, wild.Request(name));
        const Account& account = *session.GetAccount();
        ASSERT_GE(account.data->coin, 0) << name;
        ASSERT_GE(account.data->debris, 0) << name;
        // The checks below need a run, so one is started at once when the last request has ended
        // it.
        if (!account.run) {
            session.Receive(NewGameStart2Server());
            session.Receive(StartPresentSelectItem2Server{0});
        }
        GameData& run = account.run->Data();
        ASSERT_GE(run.roleInfo->money, 0) << name;
        if (run.mapRuntimeData->currentPlayNode >= 0) rooms.insert(account.run->Room());
        // Weak monsters and any kind of room next, so that wild runs get on, too.
        if (run.fightData)
            for (const auto& character : run.fightData->characters)
                if (character->camp == Camp::Enemy) character->currentHp = std::min(character->currentHp, 3);
        // Draws 0 to 6; the check after the loop expects all seven kinds to have been entered.
        world.script.nextRoom = static_cast<MapItemType>(wild.Draw(7));
        session.Receive(GameEnterMapNode2Server{wild.Draw(50)});
    }
    // Comparing with an empty list, instead of asking for its size, prints the logged texts on
    // failure.
    EXPECT_EQ(watch.errors, std::vector<std::string>{});
    EXPECT_EQ(rooms.size(), 7u);
    player.PlayRun(ProfessionType::Mage);
}
