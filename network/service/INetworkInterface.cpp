#include "network/service/INetworkInterface.h"

void INetworkInterface::Dispose() {
    // First the transport: its threads use the callback.
    if (m_socketService) m_socketService->Dispose();
    m_socketService = nullptr;
    m_messageCallBack = nullptr;
}
