/*
 * Takes the client's controllers through their life: Init, StartAll, Update for each frame,
 * StopAll. Each stage is one pass over them all.
 */
#include "devtools/lan/services/ClientControllerManager.h"

namespace SimpleNetManager {

void ClientControllerManager::Connect(ClientControllerBase& controller) {
    controller.SetNetControllerManager(this);
    // Init must set netManager before CreateAll, since it is handed on from here.
    controller.SetNetworkClientManager(netManager);
    controller.SetMessageManager(netManager ? netManager->GetMsgManager() : nullptr);
}

void ClientControllerManager::Init(const Ptr<SimpleNetCore::NetworkClientManager>& manager) {
    netManager = manager;
    CreateAll();
    // A pass of its own, so OnInit runs when the creation of all controllers is over.
    ForEach([](ClientControllerBase& controller) { controller.OnInit(); });
}

void ClientControllerManager::StartAll() {
    ForEach([](ClientControllerBase& controller) {
        // Each controller is started before it is enabled; StopAll goes the opposite way,
        // disabling before OnStop.
        controller.OnStart();
        controller.SetEnable(true);
    });
}

void ClientControllerManager::Update(float deltaTime) {
    ForEach([=](ClientControllerBase& controller) { controller.OnUpdate(deltaTime); });
}

void ClientControllerManager::StopAll() {
    ForEach([](ClientControllerBase& controller) {
        controller.SetEnable(false);
        controller.OnStop();
    });
    allService.clear();
}

}  // namespace SimpleNetManager
