#include "network/RegisterNetworkTypes.h"

#include "engine/ui/controls/TemplateMethods.h"
#include "framework/util/InputManager.h"
#include "network/InputNetworkEvents.h"
#include "network/region/GameServerAreaData.h"
#include "network/region/PingGUI.h"
#include "network/region/SelectNetworkData.h"
#include "network/window/NetErrorCodeWindow.h"
#include "network/window/NetworkWaitConnetWindow.h"
#include "network/window/SelectNetworkWindow.h"

void RegisterNetworkTypes() {
    InputManager::Register<InputNetworkMessageEvent>("InputNetworkMessageEvent");
    InputManager::Register<InputNetworkConnectStatusEvent>("InputNetworkConnectStatusEvent");
    Types::Register<GameServerAreaData>("GameServerAreaData");
    Types::Register<GameServerAreaDataGenerate>("GameServerAreaDataGenerate");
    Types::Register<SelectNetworkData>("SelectNetworkData");
    Types::Register<SelectNetworkDataGenerate>("SelectNetworkDataGenerate");
    Types::Register<PingGUI>("PingGUI");
    Types::Register<NetErrorCodeWindow>("NetErrorCodeWindow");
    Types::Register<NetworkWaitConnetWindow>("NetworkWaitConnetWindow");
    Types::Register<SelectNetworkWindow>("SelectNetworkWindow");
    Types::Register<SelectNetworkItem>("SelectNetworkItem");
    TemplateMethods::Register("OnButton_SelectServerIP", &SelectNetworkItem::OnButton_SelectServerIP);
}
