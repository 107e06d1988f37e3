#pragma once

#include "game/model/player/Player.h"
#include "localserver/run/Run.h"
#include "tests/play/support/PlayFixture.h"

// A signed-in player in a run, with shortcuts to any room. The shortcuts throw when they don't arrive.
//
//     StartRun();
//     OnServer([](ServerRun& run) { run.Changes().ChangeMoney(500); });
//     EnterRoom(MapItemType::Shop);
//     Tap(WaitFor<ShopWindow>()->GetGameObject("Button_Exit"));
//     ASSERT_TRUE(Reaches("GameStatus"));
//     EXPECT_TRUE(IsInSync());
class RunFixture : public PlayFixture {
public:
    using ServerRun = ::Run;  // inside a fixture, Run is the function that runs frames
    using ServerChange = std::function<void(ServerRun&)>;

    // Signs in if need be and starts a run on its map, without a start present or story talk. `prepare` can
    // change the run (its deck, life, level) before the client gets it.
    void StartRun(const ServerChange& prepare = {}, const NewGameStart2Server& request = {});

    // --- From the map into a room; `content` names an event's dialog or a fight's group of monsters
    // Quick: the next node holds that room, whatever the map shows. A relogin or "continue" goes by the map,
    // so use WalkTo for those, and for the boss.
    void EnterRoom(MapItemType kind, const std::string& content = "");
    // Skips the rooms up to the nearest real node of that kind, and taps it.
    void WalkTo(MapItemType kind, const std::string& content = "");
    // The same without the tap.
    Ptr<MapNode> WalkUpTo(MapItemType kind, const std::string& content = "");
    // Taps a node as soon as the map shows it.
    static void TapNode(const MapNode& node);

    // --- Interruptions; both return when the room has been rebuilt
    void Relogin();  // cuts the connection
    void GoToMenuAndContinue();

    // --- The server's side. Records that a change sends reach the client over the next frames.
    void OnServer(const ServerChange& change);
    // Whether the client's character, place on the map and coins equal the server's, or soon do.
    testing::AssertionResult IsInSync();

    static GameData& ClientRun() { return *Player::GetGameData(); }
    // Runs frames until the screen fade has ended.
    static void WaitForFade();

private:
    void ScriptContent(MapItemType kind, const std::string& content);
    void SkipTo(const MapNode& node);
    static void WaitForRoom();
};
