#pragma once

#include "devtools/lan/core/NetworkClientManager.h"
#include "devtools/lan/services/ServiceRegistry.h"

namespace SimpleNetManager {

class ClientControllerManager;

// One function of the LAN client. Every registered class derived from this one is created with the client.
class ClientControllerBase : public ServiceHooks {
public:
    // Disabling calls OnDisable every time.
    void SetEnable(bool isOn) {
        if (!isOn || !GetEnable()) Switch(isOn);
    }
    void SetNetworkClientManager(const Ptr<SimpleNetCore::NetworkClientManager>& manager) {
        netManager = manager;
    }
    void SetNetControllerManager(ClientControllerManager* manager) { controllerManager = manager; }

protected:
    Ptr<SimpleNetCore::NetworkClientManager> netManager;
    ClientControllerManager* controllerManager = nullptr;
};
BOOST_DESCRIBE_STRUCT(ClientControllerBase, (), ())

// Runs the hooks of the client's controllers. An error in one ends the pass and reaches the caller.
class ClientControllerManager : public ServiceRegistry<ClientControllerBase> {
public:
    void Init(const Ptr<SimpleNetCore::NetworkClientManager>& manager);
    void StartAll();
    void Update(float deltaTime);
    void StopAll();

private:
    void Connect(ClientControllerBase& controller) override;

    Ptr<SimpleNetCore::NetworkClientManager> netManager;
};

}  // namespace SimpleNetManager
