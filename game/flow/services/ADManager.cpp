/*
 * Carries one rewarded advert from the request to the server's confirmation. PlayAD stores the
 * request, the platform's reply or the ad-free shortcut marks it as earned, ClaimReward asks the
 * server, and Confirm empties it and calls back. The frame update takes the sent mark away while
 * the connection is down, so that the next login can settle the claim or send it again. The static
 * request is the state that these steps share, and they test it before they act.
 */
#include "game/flow/services/ADManager.h"

#include <utility>

#include "base/GameTime.h"
#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/dialogs/ReplyTimeOut.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/services/ReportController.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/records/ShopRecords.h"
#include "network/NetworkManager.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr const char* c_notReadyHint = "UI/Tips/ADNotReady";

ReplyTimeOut reply;  // runs while the screen is covered

bool IsAdFree() {
    return Player::GetUserData()->AdsRemove;
}

std::string TwoDigits(int number) {
    return Concat(number < 10 ? "0" : "", number);
}

// Does nothing unless the timer runs, so an ErrorMessage that has nothing to do with an advert
// doesn't close a waiting window opened elsewhere.
void Uncover() {
    if (!reply.IsRunning()) return;
    reply.Stop();
    WaitingAnimWindowWindow::Close();
}

}  // namespace

std::optional<ADManager::Request> ADManager::request;

void ADManager::Init() {
    // PlayAD calls this each time. The exchange returns the old flag, so a second call leaves
    // before it subscribes the handlers twice.
    if (std::exchange(isInit, true)) return;
    GlobalEvent::AddTypeEvent<ADPlayData2Client>(&OnADPlayData);
    ApplicationCallbacks::s_OnApplicationUpdate += &OnUpdate;
    GlobalEvent::AddTypeEvent<GameData2Client>(&OnGameData);
    GlobalEvent::AddTypeEvent<ErrorMessage>(&Uncover);
}

Ptr<ADPlayData> ADManager::FindCounter(const std::string& adType) {
    if (!LoginGameController::IsLogin() || !Player::GetUserData()) return nullptr;
    // The store's counter belongs to the user data, the others to the game data. Without game data
    // only the store has one.
    if (adType == AdTypeDefine::AdType_Store) return Player::GetUserData()->storeADPlayData;
    return Player::GetGameData() ? Player::GetGameData()->GetADPlayData(adType) : nullptr;
}

void ADManager::PlayAD(const std::string& adType, const std::string& reportAnalyseStr,
                       const PlayCallBack& playCallback) {
    Init();
    // An ad-free account passes even during a cooldown, and Confirm starts none for it.
    if (coolingTimerSwitch && !IsAdFree()) return MiniHintWindow::ShowHint(c_notReadyHint);
    request = Request{adType, reportAnalyseStr, playCallback};
    if (IsAdFree()) {
        Logger::Log("免广告播放");
        return OnResult(true);
    }
    SDKManager::Log("iaa_rwdall_click");
    SDKManager::ADCallBack = &OnSDKReply;
    SDKManager::PlayAD(ADType::Reward, "");
}

void ADManager::OnSDKReply(const OnADInfo& info) {
    const bool success = info.result == ADResult::Show_Finished;
    // Takes one final outcome per request. Once it is earned, further replies are ignored, and
    // results other than finished or failed leave it open.
    if (!request || request->isEarned || (!success && info.result != ADResult::Show_Failed)) return;
    if (success) {
        SDKManager::Log("iaa_rwdall_show");
    } else {
        SDKManager::Log("iaa_rwdall_adfail");
        SDKManager::Log("iaa_rwdall_adfail_ad_not_ready");
        MiniHintWindow::ShowHint(c_notReadyHint);
    }
    Logger::Log("广告回调：" + EnumName(info.result));
    // Copied first, because a failed OnResult empties the request and the report below still needs
    // the name.
    const std::string report = request->reportAnalyseStr;
    OnResult(success);
    ReportController::ReportEvent(
        report, ReportController::BuildADEventData(report, ReportController::ADState::Play, success,
                                                   SDKManager::GetNowADSDKName()));
}

void ADManager::OnResult(bool success) {
    if (!request) return;
    // The request is emptied before the callback runs, so a callback that starts another advert
    // doesn't lose its new request.
    if (!success) return std::exchange(request, std::nullopt)->playCallback(false, nullptr);
    request->isEarned = true;
    ClaimReward();
}

// An advert may take longer than the connection lasts. Then the next login claims it.
void ADManager::ClaimReward() {
    // May be called at any time: a claim goes out only when it is earned, not yet sent and the
    // connection stands. Otherwise the request stays as it is for OnGameData.
    if (!request || !request->isEarned || request->isSent || !NetworkManager::IsConnect()) return;
    request->isSent = true;
    if (const Ptr<ADPlayData> counter = FindCounter(request->adType)) request->playTimes = counter->playTimes;
    SendRecord(ADPlayData2Server{request->adType});
    // Opens no window itself. CoverScreen finds the timer running at the next update and does
    // that.
    reply.Start(&WaitingAnimWindowWindow::Close);
}

// The server may already have replaced what the player sees, such as the cards of a reward. After a relogin the
// screen is built anew, so the cover is renewed as well.
void ADManager::CoverScreen() {
    if (!reply.IsRunning()) return;
    request && request->isSent ? WaitingAnimWindowWindow::Open("") : Uncover();
}

// The player's mirror has taken the new counter before this runs.
void ADManager::OnADPlayData(const Ptr<ADPlayData2Client>& e) {
    // A counter of another placement, or one that comes while no claim is out, must not end the
    // request.
    if (request && request->isSent && e->data && e->data->type == request->adType) Confirm(e->data);
}

// The last record of a login. If the connection broke before the answer came, the new counter tells whether the
// server had got the request.
void ADManager::OnGameData() {
    // OnUpdate clears isSent when the connection drops. If it is still set, the claim went out on
    // this connection and its answer is yet to come.
    if (!request || request->isSent) return;
    const Ptr<ADPlayData> counter = FindCounter(request->adType);
    // If the claim was sent at 2 plays and the login brings 3, the server had counted it, and
    // asking again would claim twice. If it is still 2, or nothing was ever sent, the claim goes
    // out now.
    if (counter && request->playTimes && counter->playTimes > *request->playTimes) return Confirm(counter);
    ClaimReward();
}

// Needs a request, which both callers check. The request is emptied and the cooldown started
// before the callbacks, so they already see IsCoolingTime as true and can't have a new request
// wiped after them.
void ADManager::Confirm(const Ptr<ADPlayData>& counter) {
    Uncover();
    const PlayCallBack playCallback = std::exchange(request, std::nullopt)->playCallback;
    if (!IsAdFree()) {
        SDKManager::Log("iaa_rwdall_reward");
        StartCoolingTimer();
    }
    playCallback(true, counter);
    playADFinished(counter);
}

void ADManager::StartCoolingTimer() {
    tempTimer = coolingTime;
    coolingTimerSwitch = true;
}

void ADManager::OnUpdate() {
    // Has to come before CoverScreen, which takes the cover away once the request no longer counts
    // as sent.
    if (request && !NetworkManager::IsConnect()) request->isSent = false;
    CoverScreen();
    if (!coolingTimerSwitch) return;
    // Tested before the subtraction: the frame that takes the timer just below zero still reports
    // "00:00", and the end is reported one update later.
    if (tempTimer <= 0) {
        coolingTimerSwitch = false;
        OnShowCoolingState(true, "");
        return;
    }
    tempTimer -= GameTime::GetDeltaTime();
    // Fractions are cut off, so 42.9 seconds left show as "00:42".
    const int seconds = int(tempTimer);
    if (OnShowCoolingState)
        OnShowCoolingState(false, TwoDigits(seconds / 60) + ":" + TwoDigits(seconds % 60));
}
