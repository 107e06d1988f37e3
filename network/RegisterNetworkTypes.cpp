/*
 * Enters the network's events, services, transports, data tables and windows in the registries
 * that find them by name. It has to run before the first lookup, for example before
 * NetworkManager::Init is called with class names.
 */
#include "network/RegisterNetworkTypes.h"

#include "engine/ui/controls/TemplateMethods.h"
#include "framework/util/input/InputManager.h"
#include "network/InputNetworkEvents.h"
#include "network/region/GameServerAreaData.h"
#include "network/region/PingGUI.h"
#include "network/region/SelectNetworkData.h"
#include "network/service/JsonNetworkService.h"
#include "network/service/ProtocolNetworkService.h"
#include "network/transport/KCPService.h"
#include "network/transport/SocketService.h"
#include "network/window/NetworkWaitConnetWindow.h"
#include "network/window/SelectNetworkWindow.h"

void RegisterNetworkTypes() {
    InputManager::Register<InputNetworkMessageEvent>();
    InputManager::Register<InputNetworkConnectStatusEvent>();
    // NetworkManager::Init finds its service and transport among the registered classes, such as
    // "JsonNetworkService" with "SocketService", and throws for a name that is missing.
    Types::Register<JsonNetworkService>();
    Types::Register<ProtocolNetworkService>();
    Types::Register<ProtocolService>();
    Types::Register<SocketService>();
    Types::Register<KCPService>();
    Types::Register<GameServerAreaData>();
    // Columns are named as text, so the compiler does not notice a misspelt one.
    Types::Register<GameServerAreaDataGenerate>().TypedColumn("m_CountryCode").TypedColumn("m_ContinentName");
    Types::Register<SelectNetworkData>();
    Types::Register<SelectNetworkDataGenerate>()
        .TypedColumn("m_androidVersion")
        .TypedColumn("m_iosVersion")
        .TypedColumn("m_channel")
        .TypedColumn("m_standaloneVersion");
    Types::Register<PingGUI>();
    Types::Register<NetworkWaitConnetWindow>();
    Types::Register<SelectNetworkWindow>();
    Types::Register<SelectNetworkItem>();
    // The text is the key of the lookup and is not tied to the C++ name by the compiler.
    TemplateMethods::Register("OnButton_SelectServerIP", &SelectNetworkItem::OnButton_SelectServerIP);
}
