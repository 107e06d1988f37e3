#pragma once

#include "devtools/lan/login/LoginService.h"

namespace TarvoRemoteConsole {

// Lets in whoever knows the key and the password of the console's settings, each time under a new id. While
// either is unset, it lets in nobody.
class SimplePlayerLoginHandler : public SimpleNetManager::PlayerLoginHandlerBase {
public:
    uint32_t LoginLogic(const SimpleNetManager::Login2Server& msg, const Ptr<SimpleNetCore::Session>& session,
                        Ptr<SimpleNetManager::Player>& player) override;
};

}  // namespace TarvoRemoteConsole
