#include "network/RegisterNetworkTypes.h"

#include "framework/util/InputManager.h"
#include "network/InputNetworkEvents.h"
#include "network/region/GameServerAreaData.h"
#include "network/region/PingGUI.h"
#include "network/region/SelectNetworkData.h"

void RegisterNetworkTypes() {
    InputManager::Register<InputNetworkMessageEvent>("InputNetworkMessageEvent");
    InputManager::Register<InputNetworkConnectStatusEvent>("InputNetworkConnectStatusEvent");
    Types::Register<GameServerAreaData>("GameServerAreaData");
    Types::Register<GameServerAreaDataGenerate>("GameServerAreaDataGenerate");
    Types::Register<SelectNetworkData>("SelectNetworkData");
    Types::Register<SelectNetworkDataGenerate>("SelectNetworkDataGenerate");
    Types::Register<PingGUI>("PingGUI");
}
