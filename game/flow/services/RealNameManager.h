#pragma once

#include "base/Value.h"
#include "platform/sdk/SDKTypes.h"

struct RequestRealNameState2Client;
struct UserLogin2Client;

// Where the law asks for it, limits the play time of minors and of players whose age is not proven. The
// platform knows who the player is, and the server, asked once a minute, whether play may go on; each answer
// becomes a RealNameLimitEvent. It does nothing unless the channel property "OpenRealName" is "true".
class RealNameManager : public Referable {
public:
    static constexpr float c_onlineTimer = 60;

    static RealNameManager& GetInstance();

    // Once, when the SDK has started.
    void Init();
    // Lets an unverified player prove who he is.
    void StartRealNameAttestation();

    bool IsOpenRealName() const { return openRealName; }
    bool IsAdult() const { return isAdult; }
    RealNameStatus GetRealNameStatus() const {
        return openRealName ? realNameStatus : RealNameStatus::NotNeed;
    }
    void SetRealNameStatus(RealNameStatus status);

    void InitOnlineTimer() { ResetOnlineTimer(); }
    void ResetOnlineTimer() { onlineTimer = c_onlineTimer; }

private:
    bool IsVerifiedAdult() const { return realNameStatus == RealNameStatus::IsRealName && isAdult; }
    RealNameStatus GetRealNameStatusFromSDK();
    void ReadSDK();
    void TestRealNameStatus();
    void AskServerOnlineTime();
    void OnlineTimer();

    void OnUpdate() { OnlineTimer(); }
    void OnRealNameCallBack(const RealNameData& info);
    void OnLoginEvent(const Ptr<UserLogin2Client>& t);
    void OnLogoutEvent();
    void OnNeedLogout();
    void OnRequestRealNameResult(const Ptr<RequestRealNameState2Client>& e);

    bool openRealName = false;
    RealNameStatus realNameStatus = RealNameStatus::NotNeed;
    bool isAdult = false;
    float onlineTimer = c_onlineTimer;  // seconds until the server is asked again
};
