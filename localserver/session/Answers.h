/*
 * Declares what the server does with each request and routes it there. Session::Receive takes a
 * request, drops it if nobody is signed in and it isn't a login, and calls the Answer overload for
 * its type. Types with a function of their own go there; the rest fall to the template, which
 * hands them to a room of the current run. The routing is settled at compile time, so a new
 * request needs either a declaration here or a Receive in a room.
 */
#pragma once

#include "game/model/records/CollectionRecords.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/ShopRecords.h"
#include "localserver/run/Run.h"
#include "localserver/session/Session.h"

// The answers to the requests, one function each.

// --- Accounts (AccountAnswers.cpp) ---
void Answer(Session& session, const UserLogin2Server& request);
// Also called by the merge when the player keeps the other account, to make the client log in
// again.
void Answer(Session& session, const UserLogout2Server& request);
void Answer(Session& session, const AccountMergeInfo2Server& request);
// Relies on the account and platform that AccountMergeInfo2Server left in the current account;
// without them it answers with an error.
void Answer(Session& session, const ConfirmMergeExistAccount2Server& request);
void Answer(Session& session, const RequsetAreadyBindPlatform2Server& request);
void Answer(Session& session, const RequestModifyName2Server& request);
void Answer(Session& session, const ModifyNickname2Server& request);
void Answer(Session& session, const RequestRealNameState2Server& request);
void Answer(Session& session, const SendSMSData2Server& request);
void Answer(Session& session, const RemeedCodeUse2Server& request);
void Answer(Session& session, const GuideTriggerKey2Server& request);
void Answer(Session& session, const GuideStartRun2Server& request);
void Answer(Session& session, const GuideItemFinish2Server& request);

// --- Cards and packages (CollectionAnswers.cpp) ---
void Answer(Session& session, const UserUnlockCard2Server& request);
void Answer(Session& session, const LevelUpCard2Service& request);
void Answer(Session& session, const UserReadCard2Server& request);
void Answer(Session& session, const UserResolveCard2Service& request);
void Answer(Session& session, const OpenPackage2Service& request);

// --- Pets, shops and adverts (ShopAnswers.cpp) ---
void Answer(Session& session, const BuyPets2Server& request);
void Answer(Session& session, const PetLevelUp2Server& request);
void Answer(Session& session, const PetUse2Server& request);
void Answer(Session& session, const QueryMysteryShopUnLock2Service& request);
void Answer(Session& session, const BuyMysteryGoods2Server& request);
void Answer(Session& session, const StoreBuyCardPakage2Server& request);
void Answer(Session& session, const GeneralShopBuyGoods2Server& request);
void Answer(Session& session, const ADPlayData2Server& request);

// --- Tasks, achievements and rankings (ProgressAnswers.cpp) ---
void Answer(Session& session, const DailyTaskReset2Server& request);
void Answer(Session& session, const GetDaliyTaskAward2Service& request);
void Answer(Session& session, const AskAchivemenDatas2Server& request);
void Answer(Session& session, const AchievementRewardGet2Server& request);
void Answer(Session& session, const GetRankData2Server& request);

// --- Runs (RunAnswers.cpp) ---
void Answer(Session& session, const NewGameStart2Server& request);
void Answer(Session& session, const StartPresentSelectItem2Server& request);
void Answer(Session& session, const GameEnterMapNode2Server& request);
void Answer(Session& session, const GameServiceSelectCards2Server& request);
void Answer(Session& session, const PlayerGiveUpGame2Server& request);

// What a room of the run receives goes straight to it; without a run it is dropped. A request without an
// answer above or a room that knows it doesn't compile.
template <class T>
void Answer(Session& session, const T& request) {
    // A plain function wins over this template for its own type, so just the requests without one
    // arrive here.
    Ptr<Run> run = session.GetAccount()->run;
    if (!run) return;
    // Each test asks at compile time whether the room has a Receive for this type, and the first
    // that has one gets the request. If two rooms accept the same type, the order here decides.
    // The last branch has no test, which is what makes an unknown type fail to compile.
    if constexpr (requires { run->fight.Receive(request); })
        run->fight.Receive(request);
    else if constexpr (requires { run->shop.Receive(request); })
        run->shop.Receive(request);
    else if constexpr (requires { run->bonfire.Receive(request); })
        run->bonfire.Receive(request);
    else if constexpr (requires { run->chest.Receive(request); })
        run->chest.Receive(request);
    else
        run->event.Receive(request);
}

// --- Reports that need no answer ---
inline void Answer(Session&, const DeviceInfo2Server&) {}
void Answer(Session& session, const ClientReport2Server& request);
inline void Answer(Session&, const SendBugError2Server&) {}
// Pays the rewards of a notice, but sends no answer message of its own.
void Answer(Session& session, const AnnouncementConfirm2Server& request);

// Defined here because it needs the Answer overloads, so code that calls Receive has to include
// this header.
template <class T>
void Session::Receive(const T& request) {
    constexpr bool isLogin = std::is_same_v<T, UserLogin2Server>;
    // The handlers use the account without testing it, so this check is what keeps them from a
    // null one.
    if (!isLogin && !account) return;
    // A request can end the run or replace the account that it works on.
    Ptr<Account> keepAccount = account;
    // Held until Answer returns. A merge, for example, can remove the account while its handler
    // still works on it, and a room can be running when its run is dropped.
    Ptr<Run> keepRun = account ? account->run : nullptr;
    Answer(*this, request);
}
