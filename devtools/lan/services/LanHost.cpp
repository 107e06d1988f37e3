/*
 * Prepares what the LAN server and client both need before their managers are built: the
 * registered types, from which the server's services are later created, and the log channels.
 * NetServer::Start and NetClient::Init call both functions.
 */
#include "devtools/lan/services/LanHost.h"

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/login/LoginController.h"
#include "devtools/lan/login/LoginService.h"

namespace SimpleNetManager {

void LanHost::RegisterTypes() {
    Types::Register<Login2Server>().Secret("key").Secret("password");
    Types::Register<Login2Client>();
    Types::Register<Logout2Server>();
    Types::Register<Logout2Client>();
    Types::Register<LoginService>();
    Types::Register<LoginController>();
}

void LanHost::RouteLogs() {
    SimpleNetCore::NetDebug::Log = &Logger::Log;
    SimpleNetCore::NetDebug::LogWarning = &Logger::Warning;
    SimpleNetCore::NetDebug::LogError = &Logger::Error;
}

}  // namespace SimpleNetManager
