#pragma once

#include "framework/util/SafeQueue.h"
#include "network/NetWorkMessage.h"
#include "network/transport/SocketBase.h"

// What the threads of a connection received and the main thread has not seen yet. It leaves as input events:
// all messages in the order of their arrival, then all changes of the connection.
class NetworkInbox {
public:
    void Add(NetWorkMessage message) { s_messageList.Enqueue(std::move(message)); }
    void Add(NetworkState status) { s_statusList.Enqueue(status); }
    void Dispatch();
    void Clear();

private:
    static void DispatchMessage(const NetWorkMessage& msg);

    SafeQueue<NetWorkMessage> s_messageList;
    SafeQueue<NetworkState> s_statusList;
};
