#include "game/flow/run/RunRequests.h"

#include <algorithm>
#include <optional>

#include "base/Types.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/ModelHooks.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/records/RunRecords.h"
#include "network/InputNetworkEvents.h"
#include "network/NetworkManager.h"

namespace {

using Answers = std::vector<std::string>;

template <class Request, class... Records>
std::pair<const std::string, Answers> Answered() {
    return {Types::NameOf<Request>(), {Types::NameOf<Records>()...}};
}

const std::map<std::string, Answers>& GetAnswers() {
    static const std::map<std::string, Answers> answers{
        Answered<NewGameStart2Server, NewGameStart2Client>(),
        Answered<PlayerGiveUpGame2Server, GameOverData2Client>(),
        Answered<StartPresentSelectItem2Server, StartPresentSelectItem2Client>(),
        Answered<GameEnterMapNode2Server, MapEnterNode2Client>(),
        Answered<DialogGameSelectItem2Server, DialogGameToNextPage2Client, DialogInsertGame_Start2Client>(),
        // A pick in the card game is answered by the card.
        Answered<MiniGamePlayerOperate2Server, MiniGamePlayerOperate2Client, GeneralCardsChange2Client>(),
        Answered<MiniGameLeave2Server, MiniGameLeave2Client>(),
        Answered<BonfireSelectItem2Server, Bonfire_Complete2Client>(),
        Answered<TreasureChestSelect2Server, TreasureChestSelect2Client>(),
        Answered<BuyGoodsData2Server, BuyGoodsResult2Client>(),
        Answered<LeaveShop2Server, GeneralReceiveMessage2Client>(),
        Answered<GameServiceSelectCards2Server, GameServiceComplete2Client>(),
        Answered<SelectRewardItemsData2Server, SelectRewardItemsData2Client>(),
        Answered<RewardComplete2Server, RewardComplete2Client>(),
        Answered<ResurgencePlayer2Server, ResurgencePlayer2Client, GameOverData2Client>(),
    };
    return answers;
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
    return !GetAnswers().contains(request) || waiting.emplace(request, Clock::now()).second;
}

void RunRequests::OnMessage(const Ptr<InputNetworkMessageEvent>& e) {
    const std::string& type = e->m_MessgaeType;
    const bool isRefusal = type == Types::NameOf<ErrorMessage>();  // it doesn't say of what
    // The server takes requests in turn, so it has also seen those that were sent before the answered one, and
    // ignored them: a second tap on a room that was open already, for example.
    std::optional<Clock::time_point> answered;
    for (const auto& [request, since] : waiting)
        if (isRefusal || std::ranges::count(GetAnswers().at(request), type) > 0)
            answered = answered ? std::max(*answered, since) : since;
    if (!answered) return;
    std::erase_if(waiting, [&](const auto& entry) { return entry.second <= *answered; });
    hasReconnected = false;
}

void RunRequests::Update() {
    // What was asked on a lost connection gets no answer, and the relogin brings its outcome.
    if (!NetworkManager::IsConnect()) waiting.clear();
    const bool isLate = std::ranges::any_of(
        waiting, [](const auto& entry) { return Clock::now() - entry.second > patience; });
    if (!isLate) return;
    Logger::Warning("The server has not answered " + waiting.begin()->first);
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
