#include "game/flow/run/RunRequests.h"

#include <algorithm>
#include <vector>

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
    // The player has no second try, so after a refusal only a new connection leads on.
    bool isSentOnce = false;
    // Requests for different things don't wait for one another. Null if there is only one thing to ask for.
    int (*getSubject)(const std::string& content) = nullptr;
    std::string closingRequest = {};  // after it, the server takes no more of this one

    // --- Set by Answered
    std::vector<std::string> answers = {};  // one of them comes
    // Otherwise the server ignores the request. Null if it takes it without a run.
    Condition isDue = nullptr;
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
               return character->camp == Camp::Enemy && !character->GetIsDie() && !character->escape;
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

int GetGoods(const std::string& content) {
    return JsonUtils::FromJson<BuyGoodsData2Server>(content).value().buyGoods->id;
}

int GetRewardType(const std::string& content) {
    return int(JsonUtils::FromJson<SelectRewardItemsData2Server>(content).value().rewardItemsType);
}

template <class Record, class... Answers>
std::pair<const std::string, Request> Answered(Condition isDue, Request request = {}) {
    request.answers = {Types::NameOf<Answers>()...};
    request.isDue = isDue;
    return {Types::NameOf<Record>(), request};
}

const std::map<std::string, Request>& GetRequests() {
    static const std::map<std::string, Request> requests{
        Answered<NewGameStart2Server, NewGameStart2Client>(nullptr),
        Answered<PlayerGiveUpGame2Server, GameOverData2Client>(HasRun),
        Answered<StartPresentSelectItem2Server, StartPresentSelectItem2Client>(HasPresent),
        Answered<GameEnterMapNode2Server, MapEnterNode2Client>(IsOnMap),
        Answered<ClientFightStart2Server, AnimControlEvent>(IsFighting, {.isSentOnce = true}),
        Answered<DialogGameSelectItem2Server, DialogGameToNextPage2Client, DialogInsertGame_Start2Client>(
            IsInRoom),
        // A pick in the card game is answered by the card.
        Answered<MiniGamePlayerOperate2Server, MiniGamePlayerOperate2Client, GeneralCardsChange2Client>(
            IsInMiniGame, {.isSentOnce = true}),
        Answered<MiniGameLeave2Server, MiniGameLeave2Client>(IsInMiniGame, {.isSentOnce = true}),
        Answered<BonfireSelectItem2Server, Bonfire_Complete2Client>(IsInRoom),
        Answered<TreasureChestSelect2Server, TreasureChestSelect2Client>(IsInRoom),
        Answered<BuyGoodsData2Server, BuyGoodsResult2Client>(
            IsInRoom, {.getSubject = GetGoods, .closingRequest = Types::NameOf<LeaveShop2Server>()}),
        Answered<LeaveShop2Server, GeneralReceiveMessage2Client>(IsInRoom),
        // A choice that was not on offer is answered by the offer.
        Answered<GameServiceSelectCards2Server, GameServiceComplete2Client, GameServiceSelectCards2Client>(
            HasCardsToChoose, {.isSentOnce = true}),
        Answered<SelectRewardItemsData2Server, SelectRewardItemsData2Client>(
            HasReward,
            {.getSubject = GetRewardType, .closingRequest = Types::NameOf<RewardComplete2Server>()}),
        Answered<RewardComplete2Server, RewardComplete2Client>(HasReward),
        Answered<ResurgencePlayer2Server, ResurgencePlayer2Client, GameOverData2Client>(CanRevive),
    };
    return requests;
}

// Null if the request has no answer.
const Request* FindRequest(const std::string& type) {
    const auto request = GetRequests().find(type);
    return request == GetRequests().end() ? nullptr : &request->second;
}

int GetSubject(const Request& request, const std::string& content) {
    return request.getSubject ? request.getSubject(content) : 0;
}

bool IsDue(const Request& request) {
    const Ptr<GameData>& run = Player::GetGameData();
    return !request.isDue || (run && request.isDue(*run));
}

}  // namespace

void RunRequests::Init() {
    InputManager::AddAllEventListener<InputNetworkMessageEvent>(&OnMessage);
    // The server ignores what reaches it before the relogin.
    InputManager::AddListener<InputNetworkConnectStatusEvent>([] { waiting.clear(); });
    ApplicationCallbacks::s_OnApplicationUpdate += &Update;
    ModelHooks::SendMessage = [send = ModelHooks::SendMessage](const std::string& type,
                                                               const std::string& content) {
        if (send && MaySend(type, content)) send(type, content);
    };
}

void RunRequests::Forget() {
    waiting.clear();
    hasReconnected = false;
}

bool RunRequests::HoldsBack(const std::string& type, const std::string& content) {
    const Request* request = FindRequest(type);
    if (!request) return false;
    const int subject = GetSubject(*request, content);
    return std::ranges::any_of(waiting, [&](const Wait& wait) {
        return (wait.request == type && wait.subject == subject) || wait.request == request->closingRequest;
    });
}

bool RunRequests::MaySend(const std::string& type, const std::string& content) {
    if (HoldsBack(type, content)) {
        Logger::Log(type + " is held back: an answer is due");
        return false;
    }
    // A button can be tapped again after its answer, while its window closes.
    const Request* request = FindRequest(type);
    if (request && IsDue(*request)) waiting.push_back({type, GetSubject(*request, content), Clock::now()});
    return true;
}

void RunRequests::OnMessage(const Ptr<InputNetworkMessageEvent>& e) {
    const std::string& type = e->m_MessgaeType;
    // A refusal doesn't say of what.
    if (type == Types::NameOf<ErrorMessage>())
        std::erase_if(waiting, [](const Wait& wait) { return !FindRequest(wait.request)->isSentOnce; });
    // The server takes requests in turn, so it has also seen those that were sent before the answered one, and
    // ignored them: a second tap on a room that was open already, for example.
    auto next = waiting.begin();
    for (auto wait = waiting.begin(); wait != waiting.end(); ++wait) {
        const bool isOldest = std::ranges::find(waiting, wait->request, &Wait::request) == wait;
        if (isOldest && std::ranges::count(FindRequest(wait->request)->answers, type) > 0) next = wait + 1;
    }
    if (next == waiting.begin()) return;
    waiting.erase(waiting.begin(), next);
    // The answer may have ended what the later ones were for.
    std::erase_if(waiting, [](const Wait& wait) { return !IsDue(*FindRequest(wait.request)); });
    hasReconnected = false;
}

void RunRequests::Update() {
    // What was asked on a lost connection gets no answer, and the relogin brings its outcome.
    if (!NetworkManager::IsConnect()) waiting.clear();
    if (waiting.empty() || Clock::now() - waiting.front().since <= patience) return;
    Logger::Warning("The server has not answered " + waiting.front().request);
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
