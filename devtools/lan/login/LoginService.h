#pragma once

#include "devtools/lan/login/LoginMessages.h"
#include "devtools/lan/login/PlayerManager.h"
#include "devtools/lan/services/ServiceManager.h"

namespace SimpleNetManager {

// Decides who may log in.
class PlayerLoginHandlerBase {
public:
    virtual ~PlayerLoginHandlerBase() = default;
    // The message holds the password's digest. With code 0 the handler must set a new player for the session.
    virtual uint32_t LoginLogic(const Login2Server& msg, const Ptr<Session>& session,
                                Ptr<Player>& player) = 0;
};

// The server's side of logging in and out. After a few wrong logins from one address, its next one is held
// back for a time that doubles with each further failure. Who doesn't log in at all has to make room.
class LoginService : public ServiceBase {
public:
    static constexpr float LongestVisit = 60;  // seconds without a login

    void SetPlayerLoginHandler(const Ptr<PlayerLoginHandlerBase>& handler) { playerLoginHandler = handler; }

    void OnStart() override;
    void OnUpdate(float deltaTime) override;
    void OnStop() override;

    CallBack<const Ptr<Player>&> OnPlayerLogin;
    CallBack<const Ptr<Player>&> OnPlayerLoginAfter;
    CallBack<const Ptr<Player>&> OnPlayerLogout;

private:
    struct Failures {
        int count = 0;
        float wait = 0;  // seconds until the next login is looked at; goes on falling below 0
    };

    struct Stranger {
        Ptr<Session> session;
        float time = 0;  // seconds since it has connected
    };

    void EndLongVisits(float deltaTime);
    void OnPeerConnected(const Ptr<Session>& session) { strangers.push_back({session}); }
    void OnLoginMsg(const NetMessageData& message);
    void OnLogoutMsg(const NetMessageData& message);
    void OnPeerDisconnected(const Ptr<Session>& session, const SimpleNetCore::EDisconnectInfo&);
    bool MustWait(const Session& session) const;
    void CountFailure(const Session& session);
    void Answer(const NetMessageData& message);
    uint32_t Decide(Login2Server login, const Ptr<Session>& session, Ptr<Player>& player) const;
    void Logout(const Ptr<Player>& player);

    Ptr<PlayerLoginHandlerBase> playerLoginHandler;
    std::map<std::string, Failures> failures;  // by address
    std::vector<NetMessageData> heldLogins;    // one a session at the most
    std::vector<Stranger> strangers;           // sessions that have never logged in
};
BOOST_DESCRIBE_STRUCT(LoginService, (ServiceBase), ())

}  // namespace SimpleNetManager
