#pragma once

#include <array>

#include "framework/util/input/IInputProxyBase.h"
#include "network/InputNetworkEvents.h"

// Makes input events of what the network manager received. While a recording is played back it is silent.
class InputNetworkEventProxy : public IInputProxyBase {
public:
    static constexpr size_t c_msgPoolSize = 5;
    static constexpr size_t c_connectMsgPool = 2;

    static void DispatchMessageEvent(const std::string& massageType, const JsonValue& data);
    static void DispatchStatusEvent(NetworkState status);

private:
    template <class T, size_t size>
    struct Pool {
        std::array<Ptr<T>, size> events;
        size_t next = 0;
        Ptr<T> Take();
    };
    static Pool<InputNetworkMessageEvent, c_msgPoolSize> m_msgPool;
    static Pool<InputNetworkConnectStatusEvent, c_connectMsgPool> m_connectMsgPool;
};
