#include "network/RegisterNetworkTypes.h"

#include "framework/util/InputManager.h"
#include "network/InputNetworkEvents.h"

void RegisterNetworkTypes() {
    InputManager::Register<InputNetworkMessageEvent>("InputNetworkMessageEvent");
    InputManager::Register<InputNetworkConnectStatusEvent>("InputNetworkConnectStatusEvent");
}
