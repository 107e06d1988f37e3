#pragma once

#include "devtools/lan/core/NetworkServerManager.h"
#include "devtools/lan/services/ServiceRegistry.h"

namespace SimpleNetManager {

class ServiceManager;

// One function of the LAN server. Every registered class derived from this one is created when the server
// starts.
class ServiceBase : public ServiceHooks {
public:
    void SetEnable(bool isOn) {
        if (isOn != GetEnable()) Switch(isOn);
    }
    void SetNetworkServerManager(const Ptr<SimpleNetCore::NetworkServerManager>& manager) {
        netManager = manager;
    }
    void SetServiceManager(ServiceManager* manager) { serviceManager = manager; }

protected:
    ServiceManager* serviceManager = nullptr;
    Ptr<SimpleNetCore::NetworkServerManager> netManager;
};
BOOST_DESCRIBE_STRUCT(ServiceBase, (), ())

// Runs the hooks of the server's services. An error in one is logged, and the others go on.
class ServiceManager : public ServiceRegistry<ServiceBase> {
public:
    void Init(const Ptr<SimpleNetCore::NetworkServerManager>& manager);
    void StartAll();
    void Update(float deltaTime);
    void StopAll();

private:
    void Connect(ServiceBase& service) override;
    void Pass(const std::function<void(ServiceBase&)>& step) const;

    Ptr<SimpleNetCore::NetworkServerManager> netManager;
    bool isStart = false;
};

}  // namespace SimpleNetManager
