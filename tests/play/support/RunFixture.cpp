/*
 * Puts the client into a run and its rooms by changing the local server, then runs frames until
 * the client has caught up. Tests alter the server's run through OnServer and fix what comes next
 * through its script; the client learns of it by messages. That is why the steps end in Await,
 * which throws rather than let a test go on from the wrong screen. EnterRoom sends the record for
 * entering itself, while WalkTo taps the node on the map. IsInSync finally compares a description
 * of both sides.
 */
#include "tests/play/support/RunFixture.h"

#include <chrono>

#include "framework/ui/camera/CameraFade.h"
#include "game/flow/run/GameStatus.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/records/SendRecord.h"
#include "game/run/map/MapNode_UI_Item.h"
#include "game/run/map/MapWindow.h"
#include "game/run/story/StoryTalkWindow.h"

namespace {

void Await(const std::string& what, const std::function<bool()>& condition) {
    if (!ClientFixture::RunUntil(condition)) throw Error("waited in vain for " + what);
}

// Starts in the layer after the last passed node and goes outwards, so the first match is in the
// nearest layer: with layer 2 passed, it looks in 3, then 4, and so on. It doesn't ask whether the
// player can get there, so callers check that with IsNext.
Ptr<MapNode> FindNodeAhead(const std::function<bool(const MapNode&)>& isWanted) {
    const MapRuntimeData& map = *RunFixture::ClientRun().mapRuntimeData;
    const int passed = MapDataUtils::GetMapItemLayer(map, map.topPassNode);
    for (auto layer = size_t(passed + 1); layer < map.mapNodes.size(); ++layer)
        for (const Ptr<MapNode>& node : map.mapNodes[layer])
            if (isWanted(*node)) return node;
    throw Error("there is no such node ahead on this map");
}

bool IsNext(const MapNode& node) {
    return MapDataUtils::CanPlayerEnterMapNode(node, RunFixture::ClientRun().mapRuntimeData->topPassNode);
}

// What both sides must agree on, one thing a line.
std::string Describe(const GameData* run, const UserData& account) {
    // Coins and fragments belong to the account, so they are compared even when there is no run.
    std::string text = Concat("coins ", account.coin, "\nfragments ", account.debris, "\n");
    if (!run) return text + "no run\n";
    const GameRoleInfo& role = *run->roleInfo;
    const MapRuntimeData& map = *run->mapRuntimeData;
    text += Concat("life ", role.currentHp, "/", role.maxHp, "\nmoney ", role.money, "\nattributes ",
                   role.strength, " ", role.wisdom, " ", role.skill, "\nlevel ", run->level, " ",
                   run->endlessLevel, " seed ", map.randomSeed, "\nnode ", map.currentPlayNode, " after ",
                   JsonUtils::ToJson(map.passNodeIDs), "\nrevives ",
                   run->resurgenceStateData->resurgenceTimes, "\ncards");
    // Written as id:key+level in the order of the list, for example " 12:slash+1", so the same
    // cards in another order count as a difference.
    for (const Ptr<GameCardInfo>& card : role.cardInfos)
        text += Concat(" ", card->id, ":", card->key, "+", card->level);
    text += "\nrelics";
    for (const Ptr<GameRelicInfo>& relic : role.relicInfos)
        text += " " + relic->key;
    if (role.pet)
        text += Concat("\npet ", role.pet->level, " ", role.pet->remainCount, "/", role.pet->maxRemainCount);
    return text + "\n";
}

}  // namespace

void RunFixture::StartRun(const ServerChange& prepare, const NewGameStart2Server& request) {
    if (!Player::user) SignIn();
    // Kept to recognise the new run by its pointer, since a run may already be going on.
    const Ptr<GameData> before = Player::GetGameData();
    server->Change([&](World& world) {
        Account& account = GetAccount(world);
        account.run = MakePtr<ServerRun>(world, account, request);
        // Set before `prepare`, which can therefore turn it on again.
        account.run->Data().newLevelState = false;
        // The client has no run yet to apply changes to.
        const auto send = std::exchange(account.outbox.OnSend, nullptr);
        // What this changes is not sent piece by piece; it reaches the client as part of the whole
        // run below.
        if (prepare) prepare(*account.run);
        // Must be back before the Send below, or the message that starts the run would not go out.
        account.outbox.OnSend = send;
        NewGameStart2Client started;
        started.gameData = account.run->GetSent();
        account.outbox.Send(started);
    });
    // Both conditions count: in a second StartRun the client may still be on the map of the old
    // run.
    Await("the run", [&] {
        return Player::GetGameData() != before && ApplicationStatusManager::IsCurrent<GameStatus>();
    });
    WaitForFade();
}

void RunFixture::ScriptContent(MapItemType kind, const std::string& content) {
    server->Script([&](ServerScript& script) {
        (kind == MapItemType::Event ? script.nextEvent : script.nextMonsters) = content;
    });
}

void RunFixture::EnterRoom(MapItemType kind, const std::string& content) {
    Await("the map", [] { return ApplicationStatusManager::IsCurrent<GameStatus>(); });
    ScriptContent(kind, content);
    server->Script([&](ServerScript& script) { script.nextRoom = kind; });
    // Any node that can be entered will do, because the script decides the room. Both scripts must
    // be set before the server gets this record.
    SendRecord(GameEnterMapNode2Server{FindNodeAhead(IsNext)->id});
    WaitForRoom();
}

void RunFixture::WalkTo(MapItemType kind, const std::string& content) {
    TapNode(*WalkUpTo(kind, content));
    WaitForRoom();
}

Ptr<MapNode> RunFixture::WalkUpTo(MapItemType kind, const std::string& content) {
    Await("the map", [] { return ApplicationStatusManager::IsCurrent<GameStatus>(); });
    ScriptContent(kind, content);
    const Ptr<MapNode> node = FindNodeAhead([&](const MapNode& other) { return other.mapItemType == kind; });
    // The nearest node of that kind may lie several layers ahead. Then the server first passes a
    // node that leads to it.
    if (!IsNext(*node)) SkipTo(*node);
    return node;
}

// Waits in three stages: until the map has rooms to enter, until the fade is over, and until
// nothing keeps the button from being tapped.
void RunFixture::TapNode(const MapNode& node) {
    Await("the map's rooms", [] {
        const Ref<MapWindow> map = UIManager::GetUI<MapWindow>();
        return map && !map->GetCanEnterItem().empty();
    });
    WaitForFade();
    // A new level shows itself first: the view travels over the map, then come its banner and its talk.
    const Ref<GameObject> button =
        UIManager::GetUI<MapWindow>()->GetMapNode_UI_Item(node.id)->GetGameObject("Button_Click");
    Await("a free view of the room", [&] {
        // The condition also acts: each check moves an open talk on by a sentence, as it would
        // otherwise stay over the map.
        if (const Ref<StoryTalkWindow> talk = UIManager::GetUI<StoryTalkWindow>()) talk->NextSentence();
        return CanTap(button);
    });
    Tap(button);
}

// Sets the player on the first node that leads to the wanted one and passes it, so the wanted node
// becomes enterable. The node needs an entry in fromIDs, as at(0) throws without one.
void RunFixture::SkipTo(const MapNode& node) {
    OnServer([&](ServerRun& run) {
        run.Data().mapRuntimeData->currentPlayNode = node.fromIDs.at(0);
        run.PassNode();
    });
    Await("the skipped room", [&] { return IsNext(node); });
    ApplicationStatusManager::ForceEnterStatus<GameStatus>();  // the map is drawn when it opens
    WaitForFade();
}

void RunFixture::WaitForRoom() {
    // Any status but the map's counts as a room, so this doesn't tell whether it is the wanted
    // kind.
    Await("the room", [] { return !ApplicationStatusManager::IsCurrent<GameStatus>(); });
    WaitForFade();
}

void RunFixture::WaitForFade() {
    Await("the end of the fade", [] { return !CameraFade::IsFading(); });
}

void RunFixture::Relogin() {
    AllowReportsOfACut();
    const Ptr<UserData> account = Player::GetUserData();
    const Ptr<GameData> run = Player::GetGameData();
    server->DropConnections();
    // New objects, not changed contents, show that the login is complete. Without a run beforehand
    // only the account has to be replaced.
    Await("the relogin",
          [&] { return Player::GetUserData() != account && (!run || Player::GetGameData() != run); });
    WaitForFade();
    Run(1);  // the window that asks for patience closes
}

void RunFixture::GoToMenuAndContinue() {
    ApplicationStatusManager::EnterStatus<MainStatus>();
    Await("the main menu", [] { return ApplicationStatusManager::IsCurrent<MainStatus>(); });
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    // Closes from the top down and stops at the last window, the menu itself, so that nothing
    // covers the door.
    while (status->GetUIListCount() > 1)  // notices, daily tasks
        status->CloseUI(status->GetStatusTopUIWindow(), false);
    Run(2);  // the door falls shut
    Tap(menu->GetGameObject("door_Start"));
    Await("the run to continue", [] { return !ApplicationStatusManager::IsCurrent<MainStatus>(); });
    WaitForFade();
}

void RunFixture::OnServer(const ServerChange& change) {
    server->Change([&](World& world) {
        const Ptr<ServerRun> run = GetAccount(world).run;  // ending it drops the account's pointer
        change(*run);
    });
}

// Records need some frames to arrive, so this compares again and again until the texts match or
// five seconds of real time are over. The texts live outside the loop, so a failure prints the
// last pair compared.
testing::AssertionResult RunFixture::IsInSync() {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
    std::string onClient, onServer;
    RunUntil([&] {
        // Without a user there is no account to look up, so the loop ends here.
        if (!Player::user) return true;
        onClient = Describe(Player::GetGameData().get(), *Player::GetUserData());
        onServer = server->With([](World& world) {
            const Account& account = GetAccount(world);
            return Describe(account.run ? &account.run->Data() : nullptr, *account.data);
        });
        return onClient == onServer || std::chrono::steady_clock::now() > end;
    });
    // Has to precede the comparison: if nobody was signed in from the start, both texts are still
    // empty and would pass as equal.
    if (!Player::user) return testing::AssertionFailure() << "nobody is signed in";
    if (onClient == onServer) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "the client has\n" << onClient << "the server has\n" << onServer;
}
