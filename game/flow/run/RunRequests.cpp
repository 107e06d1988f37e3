#include "game/flow/run/RunRequests.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "base/Types.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/ModelHooks.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/player/Player.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/records/RunRecords.h"
#include "network/InputNetworkEvents.h"
#include "network/NetworkManager.h"

namespace {

using Condition = bool (*)(const GameData& run);

struct Request {
    std::vector<std::string> answers;  // one of them comes
    // Otherwise the server ignores the request. Null if it takes it without a run.
    Condition isDue;
};

bool HasRun(const GameData&) {
    return true;
}

bool IsInRoom(const GameData& run) {
    return run.mapRuntimeData->currentPlayNode >= 0;
}

bool IsOnMap(const GameData& run) {
    return !IsInRoom(run);
}

bool IsFighting(const GameData& run) {
    return run.fightData && std::ranges::any_of(run.fightData->characters, [](const auto& character) {
               return character->camp == Camp::Enemy && !character->GetIsDie();
           });
}

bool IsInMiniGame(const GameData& run) {
    const Ptr<EventRuntimeData>& event = run.eventData->eventRuntimeData;
    return event && event->insertGameType == DialogInsertGameType::miniGame;
}

bool HasPresent(const GameData& run) {
    return bool(run.startPresentData);
}

bool HasCardsToChoose(const GameData& run) {
    return bool(run.serviceData);
}

bool HasReward(const GameData& run) {
    return bool(run.rewardData->rewardItemsData);
}

bool CanRevive(const GameData& run) {
    return bool(run.resurgenceStateData->resurgenceNowData);
}

template <class Record, class... Answers>
std::pair<const std::string, Request> Answered(Condition isDue) {
    return {Types::NameOf<Record>(), {{Types::NameOf<Answers>()...}, isDue}};
}

const std::map<std::string, Request>& GetRequests() {
    static const std::map<std::string, Request> requests{
        Answered<NewGameStart2Server, NewGameStart2Client>(nullptr),
        Answered<PlayerGiveUpGame2Server, GameOverData2Client>(HasRun),
        Answered<StartPresentSelectItem2Server, StartPresentSelectItem2Client>(HasPresent),
        Answered<GameEnterMapNode2Server, MapEnterNode2Client>(IsOnMap),
        Answered<ClientFightStart2Server, AnimControlEvent>(IsFighting),
        Answered<DialogGameSelectItem2Server, DialogGameToNextPage2Client, DialogInsertGame_Start2Client>(
            IsInRoom),
        // A pick in the card game is answered by the card.
        Answered<MiniGamePlayerOperate2Server, MiniGamePlayerOperate2Client, GeneralCardsChange2Client>(
            IsInMiniGame),
        Answered<MiniGameLeave2Server, MiniGameLeave2Client>(IsInMiniGame),
        Answered<BonfireSelectItem2Server, Bonfire_Complete2Client>(IsInRoom),
        Answered<TreasureChestSelect2Server, TreasureChestSelect2Client>(IsInRoom),
        Answered<BuyGoodsData2Server, BuyGoodsResult2Client>(IsInRoom),
        Answered<LeaveShop2Server, GeneralReceiveMessage2Client>(IsInRoom),
        Answered<GameServiceSelectCards2Server, GameServiceComplete2Client>(HasCardsToChoose),
        Answered<SelectRewardItemsData2Server, SelectRewardItemsData2Client>(HasReward),
        Answered<RewardComplete2Server, RewardComplete2Client>(HasReward),
        Answered<ResurgencePlayer2Server, ResurgencePlayer2Client, GameOverData2Client>(CanRevive),
    };
    return requests;
}

// A button can be tapped again after its answer, while its window closes.
bool IsAnswered(const std::string& type) {
    const auto request = GetRequests().find(type);
    if (request == GetRequests().end()) return false;
    const Ptr<GameData>& run = Player::GetGameData();
    const Condition isDue = request->second.isDue;
    return !isDue || (run && isDue(*run));
}

}  // namespace

void RunRequests::Init() {
    InputManager::AddAllEventListener<InputNetworkMessageEvent>(&OnMessage);
    ApplicationCallbacks::s_OnApplicationUpdate += &Update;
    ModelHooks::SendMessage = [send = ModelHooks::SendMessage](const std::string& type,
                                                               const std::string& content) {
        if (send && MaySend(type)) send(type, content);
    };
}

void RunRequests::Forget() {
    waiting.clear();
    hasReconnected = false;
}

bool RunRequests::MaySend(const std::string& request) {
    return !IsAnswered(request) || waiting.emplace(request, Clock::now()).second;
}

void RunRequests::OnMessage(const Ptr<InputNetworkMessageEvent>& e) {
    const std::string& type = e->m_MessgaeType;
    const bool isRefusal = type == Types::NameOf<ErrorMessage>();  // it doesn't say of what
    // The server takes requests in turn, so it has also seen those that were sent before the answered one, and
    // ignored them: a second tap on a room that was open already, for example.
    std::optional<Clock::time_point> answered;
    for (const auto& [request, since] : waiting)
        if (isRefusal || std::ranges::count(GetRequests().at(request).answers, type) > 0)
            answered = answered ? std::max(*answered, since) : since;
    if (!answered) return;
    std::erase_if(waiting, [&](const auto& entry) { return entry.second <= *answered; });
    hasReconnected = false;
}

void RunRequests::Update() {
    // What was asked on a lost connection gets no answer, and the relogin brings its outcome.
    if (!NetworkManager::IsConnect()) waiting.clear();
    const auto late = std::ranges::find_if(
        waiting, [](const auto& entry) { return Clock::now() - entry.second > patience; });
    if (late == waiting.end()) return;
    Logger::Warning("The server has not answered " + late->first);
    waiting.clear();
    if (std::exchange(hasReconnected, true))
        GiveUp();
    else
        NetworkManager::DisConnect();
}

void RunRequests::GiveUp() {
    NetErrorCodeWindow::OpenWindow(Localize("UI/Public/Error"), Localize("UI/Tips/RunWaits"),
                                   {Localize("UI/Public/Ok")},
                                   {[] { ApplicationStatusManager::EnterStatus<MainStatus>(); }});
}
