#include <algorithm>

#include "game/model/records/ResultCodes.h"
#include "localserver/run/Run.h"
#include "localserver/session/Answers.h"

void Answer(Session& session, const NewGameStart2Server& asked) {
    // The intro has one way to be played, whatever the run setup has chosen beside it.
    NewGameStart2Server request = asked;
    if (request.chapter < 0) {
        request.difficuly = GameDifficulty::Normal;
        request.playModeType = GamePlayModeType::Normal;
    }
    World& world = session.GetWorld();
    Ptr<Account> account = session.GetAccount();
    const auto& unlocks = account->data->unlockDatas;
    GameUnlockData wanted;
    wanted.chapter = request.chapter;
    wanted.levelDifficuly = request.difficuly;
    wanted.playModeType = request.playModeType;
    bool isUnlocked = std::any_of(unlocks.begin(), unlocks.end(),
                                  [&](const Ptr<GameUnlockData>& unlock) { return unlock->IsEqual(wanted); });
    const std::string profession = EnumName(request.professionType);
    NewGameStart2Client refusal;
    if (!world.tables->professionRules.Find(profession))
        refusal.code = MessageErrorCode::InvalidParameter;
    else if (!isUnlocked)
        refusal.code = MessageErrorCode::NewGameUnlockChapter;
    if (refusal.code != 0) return session.Out().Send(refusal);
    account->run = MakePtr<Run>(world, *account, request);
    account->run->Start();
}

void Answer(Session& session, const StartPresentSelectItem2Server& request) {
    if (Ptr<Run> run = session.GetAccount()->run) run->SelectPresent(request.index);
}
void Answer(Session& session, const GameEnterMapNode2Server& request) {
    if (Ptr<Run> run = session.GetAccount()->run) run->EnterNode(request.nodeID);
}
void Answer(Session& session, const GameServiceSelectCards2Server& request) {
    if (Ptr<Run> run = session.GetAccount()->run) run->Changes().TakeOffered(request.cardInfos);
}
void Answer(Session& session, const PlayerGiveUpGame2Server&) {
    if (Ptr<Run> run = session.GetAccount()->run) run->GiveUp();
}
