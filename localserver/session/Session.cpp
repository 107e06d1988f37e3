#include "localserver/session/Session.h"

#include <unordered_map>

#include "base/Logger.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/records/ResultCodes.h"
#include "localserver/account/DailyTasks.h"
#include "localserver/run/Run.h"
#include "localserver/session/Answers.h"

namespace {

using Handler = void (*)(Session&, const std::string& content);

template <class... T>
std::unordered_map<std::string, Handler> HandlersOf() {
    return {{Types::NameOf<T>(), [](Session& session, const std::string& content) {
                 if (auto request = JsonUtils::FromJson<T>(content)) session.Receive(*request);
             }}...};
}

const std::unordered_map<std::string, Handler>& Handlers() {
    static const auto handlers = HandlersOf<
        UserLogin2Server, UserLogout2Server, AccountMergeInfo2Server, ConfirmMergeExistAccount2Server,
        RequsetAreadyBindPlatform2Server, RequestModifyName2Server, ModifyNickname2Server,
        RequestRealNameState2Server, SendSMSData2Server, RemeedCodeUse2Server, GuideItemFinish2Server,
        UserUnlockCard2Server, LevelUpCard2Service, UserReadCard2Server, UserResolveCard2Service,
        OpenPackage2Service, StoreBuyCardPakage2Server, BuyPets2Server, PetLevelUp2Server, PetUse2Server,
        QueryMysteryShopUnLock2Service, BuyMysteryGoods2Server, GeneralShopBuyGoods2Server, ADPlayData2Server,
        DailyTaskReset2Server, GetDaliyTaskAward2Service, AskAchivemenDatas2Server,
        AchievementRewardGet2Server, GetRankData2Server, NewGameStart2Server, StartPresentSelectItem2Server,
        GameEnterMapNode2Server, PlayerGiveUpGame2Server, ResurgencePlayer2Server, ClientFightStart2Server,
        OperationPutCard2Server, OperationCanPut2Server, OperationSelectCard2Server, OperationUsePet2Server,
        OperationTargetChange2Server, OperationTurnEnd2Server, SelectRewardItemsData2Server,
        RewardComplete2Server, BuyGoodsData2Server, LeaveShop2Server, BonfireSelectItem2Server,
        TreasureChestSelect2Server, DialogGameSelectItem2Server, MiniGamePlayerOperate2Server,
        MiniGameLeave2Server, DeviceInfo2Server, ClientReport2Server, SendBugError2Server,
        GuideStartRun2Server, GuideTriggerKey2Server, AnnouncementConfirm2Server,
        GameServiceSelectCards2Server>();
    return handlers;
}

}  // namespace

Session::Session(World& world, std::function<void(const Outbox::Letter&)> send) : world(world) {
    outbox.OnSend = std::move(send);
}

Session::~Session() {
    SignOut();
}

void Session::SignIn(Ptr<Account> newAccount) {
    SignOut();
    account = std::move(newAccount);
    account->outbox.OnSend = outbox.OnSend;
    generation = ++account->connections;
}

void Session::SignOut() {
    if (account && !IsReplaced()) account->outbox.OnSend = nullptr;
    account = nullptr;
}

void Session::Receive(const std::string& type, const std::string& content) {
    auto handler = Handlers().find(type);
    if (handler == Handlers().end())
        return Logger::Error("the server knows no request " + type +
                             "; localserver/session/Session.cpp lists them");
    if (world.script.ignore == type) return world.script.ignore.clear();
    if (world.script.refuse == type) {
        ErrorMessage refusal;
        refusal.code = world.script.refuseCode;
        world.script.refuse.clear();
        return outbox.Send(refusal);
    }
    Guard("request " + type + ": ", [&] {
        handler->second(*this, content);
        // Midnight may have passed, but the request was still for what the player saw: a task to claim.
        if (account) DailyTasks::StartDay(world, *account);
    });
}
