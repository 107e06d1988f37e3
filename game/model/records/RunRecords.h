#pragma once

// Records that start, continue and end a run and move the player across its map.

#include "game/model/Enumerations.h"
#include "game/model/map/MapRuntimeData.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/run/GameData.h"
#include "game/model/run/GameRelicInfo.h"
#include "game/model/run/RoomData.h"

// --- Starting and continuing ---

struct NewGameStart2Server {
    int chapter = 0;
    GameDifficulty difficuly = GameDifficulty::Normal;
    GamePlayModeType playModeType = GamePlayModeType::Normal;
    ActivityModeType activityModeType = ActivityModeType::None;
    ProfessionType professionType = ProfessionType::Hunter;
    std::string activityKey;

    NewGameStart2Server() = default;
    NewGameStart2Server(int chapter, GameDifficulty difficuly, GamePlayModeType playModeType,
                        ProfessionType professionType, ActivityModeType activityModeType,
                        const std::string& activityKey);
};
BOOST_DESCRIBE_STRUCT(NewGameStart2Server, (),
                      (chapter, difficuly, playModeType, activityModeType, professionType, activityKey))

struct NewGameStart2Client : Published<NewGameStart2Client, CodeMessageBase> {
    Ptr<GameData> gameData;
};
BOOST_DESCRIBE_STRUCT(NewGameStart2Client, (CodeMessageBase), (gameData))

// An optional push; after a login the run comes in GameData2Client.
struct ContinueGame2Client : Published<ContinueGame2Client> {
    Ptr<GameData> gameData;
};
BOOST_DESCRIBE_STRUCT(ContinueGame2Client, (MessageClassInterface), (gameData))

struct ContinueGame2Server {};
BOOST_DESCRIBE_STRUCT(ContinueGame2Server, (), ())

// Effects of the chosen difficulty, shown as relics.
struct GameSelectDefficultyEffect2Client : Published<GameSelectDefficultyEffect2Client> {
    std::vector<Ptr<GameRelicInfo>> effects;
};
BOOST_DESCRIBE_STRUCT(GameSelectDefficultyEffect2Client, (MessageClassInterface), (effects))

struct WeeklyChallengeEffectConfigData2Client : Published<WeeklyChallengeEffectConfigData2Client> {
    Ptr<WeeklyChallengeEffectConfig> data;
};
BOOST_DESCRIBE_STRUCT(WeeklyChallengeEffectConfigData2Client, (MessageClassInterface), (data))

// --- The present at the start ---

struct StartPresentSelectItem2Server {
    int index = 0;
};
BOOST_DESCRIBE_STRUCT(StartPresentSelectItem2Server, (), (index))

struct StartPresentSelectItem2Client : Published<StartPresentSelectItem2Client> {
    int index = 0;
};
BOOST_DESCRIBE_STRUCT(StartPresentSelectItem2Client, (MessageClassInterface), (index))

// --- The map ---

struct GameEnterMapNode2Server {
    int nodeID = 0;
};
BOOST_DESCRIBE_STRUCT(GameEnterMapNode2Server, (), (nodeID))

// The player enters the room that the record before this one started.
struct MapEnterNode2Client : Published<MapEnterNode2Client> {
    int nodeID = 0;
};
BOOST_DESCRIBE_STRUCT(MapEnterNode2Client, (MessageClassInterface), (nodeID))

// The room is done.
struct MapNodePass2Client : Published<MapNodePass2Client> {
    int mapNodePassID = 0;
};
BOOST_DESCRIBE_STRUCT(MapNodePass2Client, (MessageClassInterface), (mapNodePassID))

struct NextLevelData2Client : Published<NextLevelData2Client> {
    Ptr<MapRuntimeData> mapRuntimeData;
};
BOOST_DESCRIBE_STRUCT(NextLevelData2Client, (MessageClassInterface), (mapRuntimeData))

// The server's own map for a seed, to compare with the client's.
struct MapTestData2Client : Published<MapTestData2Client> {
    int randomSeed = 0;
    std::string mapSettingFile;
    std::string serverMapJsonData;
};
BOOST_DESCRIBE_STRUCT(MapTestData2Client, (MessageClassInterface),
                      (randomSeed, mapSettingFile, serverMapJsonData))

// --- The end, and a last chance ---

struct GameOverData2Client : Published<GameOverData2Client> {
    bool passAllLevel = false;
    Ptr<SettlementData> settlementData;
};
BOOST_DESCRIBE_STRUCT(GameOverData2Client, (MessageClassInterface), (passAllLevel, settlementData))

struct PlayerGiveUpGame2Server {};
BOOST_DESCRIBE_STRUCT(PlayerGiveUpGame2Server, (), ())

// The player died and may buy a revive.
struct AskResurgence2Client : Published<AskResurgence2Client> {
    Ptr<ResurgenceNowData> data;
};
BOOST_DESCRIBE_STRUCT(AskResurgence2Client, (MessageClassInterface), (data))

struct ResurgencePlayer2Server {
    bool resurgence = false;
};
BOOST_DESCRIBE_STRUCT(ResurgencePlayer2Server, (), (resurgence))

struct ResurgencePlayer2Client : Published<ResurgencePlayer2Client> {
    bool successState = false;
};
BOOST_DESCRIBE_STRUCT(ResurgencePlayer2Client, (MessageClassInterface), (successState))

struct GameUnlockData2Client : Published<GameUnlockData2Client> {
    std::vector<Ptr<GameUnlockData>> unlockDatas;
};
BOOST_DESCRIBE_STRUCT(GameUnlockData2Client, (MessageClassInterface), (unlockDatas))
