/*
 * Takes the server's services through their life: Init creates and connects them all before the
 * first OnInit, StartAll starts and enables them, Update ticks them, and StopAll disables, stops
 * and releases them. Each stage goes through Pass, which keeps one service's exception from the
 * rest.
 */
#include "devtools/lan/services/ServiceManager.h"

namespace SimpleNetManager {

void ServiceManager::Connect(ServiceBase& service) {
    service.SetServiceManager(this);
    service.SetNetworkServerManager(netManager);
    service.SetMessageManager(netManager ? netManager->GetMsgManager() : nullptr);
}

void ServiceManager::Pass(const std::function<void(ServiceBase&)>& step) const {
    ForEach([&](ServiceBase& service) {
        try {
            step(service);
        } catch (...) {
            Logger::Error(CurrentErrorText());
        }
    });
}

void ServiceManager::Init(const Ptr<SimpleNetCore::NetworkServerManager>& manager) {
    netManager = manager;
    CreateAll();
    Pass(&ServiceBase::OnInit);
}

void ServiceManager::StartAll() {
    Pass([](ServiceBase& service) {
        service.OnStart();
        // Enabling follows OnStart, so a service whose OnStart throws is not enabled by this pass.
        service.SetEnable(true);
    });
    isStart = true;
}

void ServiceManager::Update(float deltaTime) {
    if (isStart) Pass([=](ServiceBase& service) { service.OnUpdate(deltaTime); });
}

void ServiceManager::StopAll() {
    Pass([](ServiceBase& service) {
        service.SetEnable(false);
        service.OnStop();
    });
    // Cleared only after the pass; a second StopAll finds no services and runs no hooks.
    allService.clear();
    isStart = false;
}

}  // namespace SimpleNetManager
