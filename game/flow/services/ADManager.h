#pragma once

#include <optional>
#include <string>

#include "base/Delegate.h"
#include "base/Value.h"
#include "game/flow/services/AdTypeDefine.h"
#include "game/model/player/PlayerRecords.h"

struct ADPlayData2Client;
struct OnADInfo;

// Plays rewarded adverts, one at a time and with one cooldown for all placements. The server grants the
// reward, so only its confirmation counts as success, and until then the screen is covered. An ad-free account
// gets the reward without the advert.
class ADManager {
public:
    // (true, the placement's new counter) after the confirmation, (false, null) after a failed advert.
    using PlayCallBack = CallBack<bool, const Ptr<ADPlayData>&>;

    static constexpr float coolingTime = 60;

    // Every frame of the cooldown with (false, "00:42"), and once with (true, "") at its end.
    inline static CallBack<bool, const std::string&> OnShowCoolingState;
    inline static CallBack<const Ptr<ADPlayData>&> playADFinished;  // after each confirmed play

    static void Init();
    // reportAnalyseStr names the analytics event, such as "AD_GoblinStore". During the cooldown this only
    // shows a hint and doesn't call back.
    static void PlayAD(const std::string& adType, const std::string& reportAnalyseStr,
                       const PlayCallBack& playCallback);
    // Ends the advert of the current request.
    static void OnResult(bool success);
    // For a logout: the reward of an advert belongs to the account that watched it.
    static void ForgetRequest() { request.reset(); }

    // How often the player has watched the adverts of a placement; null while that doesn't exist.
    static Ptr<ADPlayData> FindCounter(const std::string& adType);

    static bool IsCoolingTime() { return coolingTimerSwitch; }
    static void StartCoolingTimer();

private:
    struct Request {
        std::string adType;
        std::string reportAnalyseStr;
        PlayCallBack playCallback;
        bool isEarned = false;         // the advert has ended well
        bool isSent = false;           // the server has been asked for the reward, on this connection
        std::optional<int> playTimes;  // of the placement, when it was asked
    };

    static void ClaimReward();
    static void CoverScreen();
    static void OnSDKReply(const OnADInfo& info);
    static void OnADPlayData(const Ptr<ADPlayData2Client>& e);
    static void OnGameData();
    static void Confirm(const Ptr<ADPlayData>& counter);
    static void OnUpdate();

    static std::optional<Request> request;
    inline static bool isInit = false;
    inline static bool coolingTimerSwitch = false;
    inline static float tempTimer = 0;  // seconds left of the cooldown
};
