#pragma once

#include "devtools/lan/login/PlayerManager.h"
#include "devtools/lan/services/ServiceManager.h"
#include "devtools/remote/ConsoleMessages.h"

namespace TarvoRemoteConsole {

using SimpleNetManager::Player;

// A service of the console with a name and a switch that viewers see and set.
class CustomServiceBase : public SimpleNetManager::ServiceBase {
public:
    virtual std::string GetFunctionName() const = 0;
    bool IsOpenFunction() const { return isOpenFunction; }
    // A change calls OnFunctionOpen or OnFunctionClose.
    void SetIsOpenFunction(bool isOpen);
    void SendSwitchState2Client(const Ptr<Session>& session);

    void OnInit() override;

protected:
    virtual void OnFunctionClose() {}
    virtual void OnFunctionOpen() {}
    virtual void OnPlayerLogin(const Ptr<Player>&) {}
    // When all services have had their OnPlayerLogin.
    virtual void OnPlayerLoginAfter(const Ptr<Player>&) {}

    bool isOpenFunction = true;

private:
    void OnLoginEvent(const Ptr<Player>& player);
    void OnSwitchMsg(const NetMessageData& message);
};

}  // namespace TarvoRemoteConsole
