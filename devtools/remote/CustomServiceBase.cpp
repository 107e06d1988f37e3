/*
 * Ties a named switch to the viewers. A new viewer gets the current state before the derived
 * service's own login hook runs, and a request that names this service sets the switch and is
 * answered with the state that results. A derived service that overrides OnInit must call this
 * one, or none of these handlers is connected.
 */
#include "devtools/remote/CustomServiceBase.h"

#include "devtools/lan/login/LoginService.h"

namespace TarvoRemoteConsole {

void CustomServiceBase::OnInit() {
    const auto login = serviceManager->Get<SimpleNetManager::LoginService>();
    login->OnPlayerLogin += {this, &CustomServiceBase::OnLoginEvent};
    login->OnPlayerLoginAfter += {this, &CustomServiceBase::OnPlayerLoginAfter};
    msgManager->RegisterMsgEvent<FunctionSwitch2Server>({this, &CustomServiceBase::OnSwitchMsg});
}

void CustomServiceBase::SetIsOpenFunction(bool isOpen) {
    // Setting the present state again runs no hook.
    if (isOpen == isOpenFunction) return;
    isOpenFunction = isOpen;
    isOpen ? OnFunctionOpen() : OnFunctionClose();
}

void CustomServiceBase::SendSwitchState2Client(const Ptr<Session>& session) {
    FunctionSwitch2Client state;
    state.functionName = GetFunctionName();
    state.isOpenFunction = isOpenFunction;
    netManager->Send(session, state);
}

void CustomServiceBase::OnLoginEvent(const Ptr<Player>& player) {
    SendSwitchState2Client(player->session);
    OnPlayerLogin(player);
}

void CustomServiceBase::OnSwitchMsg(const NetMessageData& message) {
    const auto request = message.GetMessage<FunctionSwitch2Server>();
    // Each service registers for this message type, so requests meant for others arrive here too.
    if (request->functionName != GetFunctionName()) return;
    SetIsOpenFunction(request->isOpenFunction);
    SendSwitchState2Client(message.session);
}

}  // namespace TarvoRemoteConsole
