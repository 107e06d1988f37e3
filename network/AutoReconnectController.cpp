#include "network/AutoReconnectController.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"
#include "network/NetworkManager.h"

void AutoReconnectController::Init() {
    InputManager::RemoveListener<InputNetworkConnectStatusEvent>(&OnNetworkConenctStatus);
    InputManager::AddListener<InputNetworkConnectStatusEvent>(&OnNetworkConenctStatus);
    ApplicationCallbacks::s_OnApplicationUpdate -= &AutoReconnectController::Update;
    ApplicationCallbacks::s_OnApplicationUpdate += &AutoReconnectController::Update;
}

void AutoReconnectController::OnNetworkConenctStatus(const Ptr<InputNetworkConnectStatusEvent>& msg) {
    const std::string text = "OnNetworkConenctStatus :" + EnumName(msg->m_status);
    Logger::Log(text);
    switch (msg->m_status) {
        case NetworkState::ConnectBreak:
        case NetworkState::FaildToConnect: {
            const bool isKnown = std::exchange(isBreakConenct, true);
            Logger::Warning(Concat(text, " ", isBreakConenct));
            if (isKnown) return;
            startReconenct = true;
            if (m_Open) StartReconnect();
            break;
        }
        case NetworkState::Connected:
            isBreakConenct = startReconenct = false;
            if (m_Open) EndReconnect();
            break;
        default:
            break;
    }
}

void AutoReconnectController::Update() {
    if (!m_Open || !startReconenct) return;
    if (tempTimer > 0) {
        tempTimer -= GameTime::GetUnscaledDeltaTime();
        return;
    }
    tempTimer = delayTime;
    NetworkManager::Connect();
}
