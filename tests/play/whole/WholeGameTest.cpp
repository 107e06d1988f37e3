#include <GLES3/gl3.h>

#include <iostream>
#include <set>

#include "base/MemoryReserve.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "game/meta/start/LoginWindow.h"
#include "localserver/account/AccountChanges.h"
#include "network/NetworkManager.h"
#include "tests/play/support/RunFixture.h"
#include "tests/play/support/TappingPlayer.h"
#include "tests/play/whole/Census.h"

// Whole runs, from the main menu back to it. TAP_SEED and TAP_RUNS in the environment choose others and more;
// from ten runs on, the plain test also checks that the client doesn't grow. TAP_TUTORIAL=1 starts as a new
// player.
namespace {

constexpr float c_longestStandstill = 120;  // random taps can browse the cards of a shop for a minute
constexpr float c_calmFrom = 10;            // a player who gets nowhere is left in peace
constexpr float c_timeInTheMenu = 120;
constexpr int c_fewestRooms = 3;       // a run that is given up sooner doesn't count
constexpr int c_comparableRooms = 10;  // runs that have seen less say nothing about growth
constexpr int c_mostRooms = 50;        // an endless run has to end too
constexpr float c_betweenDrawings = 4;
// Milliseconds. The game's clock runs some twenty times as fast here, so this is up to two seconds of it.
constexpr int c_longestDelay = 100;

// The ways out of a run, as a player taps them.
const std::vector<std::string> c_toTheMenu = {"GamePlayerStateWindow/Button_Option", "OptionWindow/Btn_save"};
const std::vector<std::string> c_toTheLogin = {"GamePlayerStateWindow/Button_Option", "OptionWindow/Btn_save",
                                               "OptionWindow/Button_AccountBind",
                                               "BindLoginPlatformWindow/Button_Logout"};

int Setting(const char* name, int standard) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : standard;
}

// Waits for the picture, as a display would make it. The software renderer otherwise queues the frames, and
// keeps each queue's memory.
void Draw() {
    FrameLoop::Step(0);
    glFinish();
}

const std::string& Status() {
    return ApplicationStatusManager::GetCurrentAppStatusName();
}

std::string DescribeScreen() {
    std::string text = Status() + ":";
    for (const Ref<UIWindowBase>& window : Scene::FindComponents<UIWindowBase>())
        if (UIManager::GetIsExits(window)) text += " " + window->GetGameObject()->GetName();
    return text;
}

std::string DescribeRoom() {
    const Ptr<GameData> run = Player::GetGameData();
    return run ? Concat(run->level, "/", run->endlessLevel, "/", run->mapRuntimeData->passNodeIDs.size())
               : "";
}

// Any state that was not there before counts as progress.
std::string DescribeState() {
    std::string text = DescribeScreen() + DescribeRoom();
    const Ptr<GameData> run = Player::GetGameData();
    if (!run) return text;
    text += Concat(" ", run->roleInfo->money, " ", run->roleInfo->currentHp, " ",
                   run->roleInfo->cardInfos.size());
    if (run->fightData && Status() == "FightStatus") {
        for (const auto& character : run->fightData->characters)
            text += Concat(" ", character->currentHp, "+", character->armor);
        for (const auto& card : run->fightData->hand)
            text += Concat(" ", card->id);
    }
    return text;
}

class WholeGame : public RunFixture {
protected:
    WholeGame() {
        MemoryReserve::KeepFreed();  // as for players
        serverOptions.seed = seed;
        serverOptions.hasTutorial = Setting("TAP_TUTORIAL", 0) != 0;
    }

    void PlayRuns() {
        SignIn();
        for (int number = 0; number < Setting("TAP_RUNS", 1) && !HasFailure(); ++number) {
            if (hasWildFinger) GoShopping();
            // A hero as the rules make him seldom gets far with these choices.
            do
                PlayRun(checksGrowth || number % 2 == 0);
            while (rooms < (checksGrowth ? c_comparableRooms : c_fewestRooms) && !HasFailure());
            player.Wait(1);
            if (checksGrowth) Draw();  // the menu has faded in
            player.Wait(4);
            if (checksGrowth) ComeToRest();
            censuses.push_back(Census::Take());
            std::cout << "run " << number + 1 << ": " << rooms << " rooms, " << cuts << " cuts, "
                      << int(player.GetTime() / 60) << " min so far; " << censuses.back().ToText()
                      << std::endl;
        }
    }

    const unsigned seed = unsigned(Setting("TAP_SEED", 1));
    bool hasBadLine = false;
    bool hasWildFinger = false;
    bool isRestless = false;  // leaves at any moment, and comes back
    bool checksGrowth = false;
    std::vector<Census> censuses;

private:
    // Without savings the stores would refuse everything.
    void GoShopping() {
        server->Change([](World& world) {
            AccountChanges changes(*world.tables, GetAccount(world));
            changes.ChangeCoin(3000, UserCauseChangeType::Settlement);
            changes.ChangeDebris(1000, UserCauseChangeType::Settlement);
        });
        player.RoamTheMenu(c_timeInTheMenu);
    }

    void PlayRun(bool isMighty) {
        std::set<std::string> states;
        std::string checkedRoom;
        float lastProgress = player.GetTime();
        rooms = cuts = 0;
        while (checkedRoom.empty() || Player::GetGameData() || Status() != "MainStatus") {
            if (states.insert(DescribeState()).second) lastProgress = player.GetTime();
            const float standstill = player.GetTime() - lastProgress;
            ASSERT_LT(standstill, c_longestStandstill) << "nothing leads on" << Report();
            ASSERT_THAT(errors.GetUnexpected(), testing::IsEmpty()) << Report();
            if (Status() == "GameStatus" && Player::GetGameData() && DescribeRoom() != checkedRoom) {
                if (checkedRoom.empty() && isMighty) Strengthen();
                if (rooms >= c_mostRooms) Weaken();
                ASSERT_TRUE(MatchesServer()) << Report();
                checkedRoom = DescribeRoom();
                ++rooms;
            }
            player.SetPatient(standstill > 2);
            if (standstill < c_calmFrom) Disturb();
            if (Status() == "LoginStatus") SignInAgain();
            player.Move();
            if (checksGrowth) DrawNowAndThen();
        }
        EXPECT_TRUE(MatchesServer()) << Report();
    }

    // The session can end meanwhile.
    testing::AssertionResult MatchesServer() {
        const testing::AssertionResult isInSync = IsInSync();
        return Player::user ? isInSync : testing::AssertionSuccess();
    }

    // Pictures are most of the memory, and only a frame that is drawn loads them.
    void DrawNowAndThen() {
        if (player.GetTime() - lastDrawn < c_betweenDrawings && Status() == drawnStatus) return;
        drawnStatus = Status();
        lastDrawn = player.GetTime();
        Draw();
    }

    // Censuses can be compared only in the bare menu, without the notices that follow a run.
    void ComeToRest() {
        const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
        while (status->GetUIListCount() > 1)
            status->CloseUI(status->GetStatusTopUIWindow(), false);
        for (int second = 0; second < 60 && Timer::GetCount() + AnimSystem::GetCount() > 0; ++second)
            player.Wait(1);
        Draw();
    }

    // A quick tap may have ended the run already, or opened a fight, which has its own copy of the hero.
    void ChangeBetweenRooms(const ServerChange& change) {
        server->Change([&](World& world) {
            const Ptr<ServerRun> run = GetAccount(world).run;
            if (run && run->Data().mapRuntimeData->currentPlayNode == -1) change(*run);
        });
    }

    void Strengthen() {
        ChangeBetweenRooms([](ServerRun& run) {
            run.Changes().ChangeMaxHP(600, GameCauseChangeType::FightReward);
            run.Changes().ChangeHP(600, GameCauseChangeType::FightReward);
            run.Changes().ChangeAttribute(NumberChangeType::Strength, 15);
        });
    }

    void Weaken() {
        ChangeBetweenRooms([](ServerRun& run) {
            run.Changes().ChangeHP(1 - run.Data().roleInfo->currentHp, GameCauseChangeType::FightReward);
        });
    }

    void Disturb() {
        if (hasBadLine && player.Chance(0.015)) {
            ++cuts;
            CutTheLine();
        }
        while (hasWildFinger && player.Chance(0.3))
            player.MoveWildly();
        if (isRestless && player.Chance(0.02)) Leave();
    }

    void Leave() {
        const int delay = player.Chance(0.5) ? 0 : player.Choose(c_longestDelay);
        server->Script([&](ServerScript& script) { script.delay = delay; });
        if (player.Chance(0.6)) return player.LongFor(c_toTheMenu, 20);
        if (player.Chance(0.5)) return player.LongFor(c_toTheLogin, 40);
        if (!Player::user) return;
        // As if the player had signed in on another device.
        server->Change([](World& world) { GetAccount(world).token.clear(); });
        server->DropConnections();
    }

    void SignInAgain() {
        const Ref<LoginWindow> login = UIManager::GetUI<LoginWindow>();
        if (!login || login->GetItems().empty() || !NetworkManager::IsConnect()) return;
        const Ref<GameObject> guest = login->GetItems()[0]->GetGameObject();
        if (CanTap(guest)) Tap(guest);
    }

    void CutTheLine() {
        if (player.Chance(0.3))  // the next request never arrives
            return server->Script([](ServerScript& script) { script.dropAfter = 0; });
        if (player.Chance(0.5)) {  // it arrives, but its answer doesn't
            server->Script([](ServerScript& script) { script.delay = 500; });
            player.Move();
        }
        server->DropConnections();
        server->Script([](ServerScript& script) { script.delay = 0; });
    }

    std::string Report() {
        SavePicture(Concat("failure_", seed, ".png"));
        return Concat("\nseed ", seed, ", ", DescribeScreen(), "\n", player.DescribeLastMoves());
    }

    TappingPlayer player{seed};
    int rooms = 0, cuts = 0;
    float lastDrawn = 0;
    std::string drawnStatus;
};

}  // namespace

TEST_F(WholeGame, Plain) {
    checksGrowth = Setting("TAP_RUNS", 1) >= 10;
    PlayRuns();
    if (censuses.size() < 10) return;
    EXPECT_THAT(Census::FindLeaks(censuses, 3), testing::IsEmpty());
    // Pools and closed windows fill with each thing that is seen for the first time, ever more slowly.
    const Census &third = censuses[2], &tenth = censuses[9];
    EXPECT_LE(tenth.objects, third.objects * 3 / 2);
    EXPECT_LE(tenth.objects - tenth.keptObjects, (third.objects - third.keptObjects) * 11 / 10);
    EXPECT_LE(tenth.handlers, third.handlers + 10);
    EXPECT_LE(tenth.timers, third.timers);
    EXPECT_LE(tenth.tweens, third.tweens);
    EXPECT_LE(tenth.residentMegabytes, third.residentMegabytes * 11 / 10);
}

TEST_F(WholeGame, OnABadLine) {
    hasBadLine = true;
    AllowReportsOfACut();
    PlayRuns();
}

TEST_F(WholeGame, WithARestlessPlayer) {
    isRestless = true;
    AllowReportsOfACut();
    PlayRuns();
}

TEST_F(WholeGame, WithAWildFinger) {
    hasWildFinger = true;
    errors.Allow("UserResolveCard2Client error");  // the server refuses when there is nothing to resolve
    PlayRuns();
}
