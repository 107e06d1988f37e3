/*
 * Runs a Kcp over a UDP socket. The socket's callback only queues datagrams; Update feeds them to
 * the Kcp, delivers the finished messages and then sends the datagrams that are due. Send may come
 * from another thread and just queues, so the mutex guards the Kcp and what belongs to it.
 * Connecting builds a new Kcp under a new connection number, before Connected lets Send and Update
 * through.
 */
#include "network/transport/KCPService.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "base/Logger.h"

KCPService::KCPService() {
    m_protocolType = ProtocolType::Udp;
    mUdpClient.m_protocolType = ProtocolType::Udp;
    mUdpClient.m_mayLose = true;
    mUdpClient.m_connectStatusCallback = [this](NetworkState state) { ChangeState(state); };
    mUdpClient.m_byteCallBack = [this](int, std::string_view datagram) {
        mRecvQueue.Push(std::string(datagram));
    };
}

// Cut to 32 bits, the time wraps about every 49.7 days, so it may only be compared by differences,
// as Kcp::IsReached does.
uint32_t KCPService::iclock() {
    const auto time = std::chrono::system_clock::now().time_since_epoch();
    return uint32_t(std::chrono::duration_cast<std::chrono::milliseconds>(time).count());
}

void KCPService::Dispose() {
    mUdpClient.Dispose();
    isConnect = false;
}

void KCPService::Connect() {
    Logger::Log("Connect " + m_IPaddress + " : " + std::to_string(m_port));
    mUdpClient.SetDomain(m_IPaddress, m_port);
    mUdpClient.Connect();
}

void KCPService::ChangeState(NetworkState state) {
    // The thread of the last connection has ended by now, so nothing of it can follow.
    if (state == NetworkState::Connecting) Reset();
    isConnect = state == NetworkState::Connected;
    m_connectStatusCallback(state);
}

void KCPService::Reset() {
    std::lock_guard lock(mutex);
    mRecvQueue.Clear();
    // The lambda runs inside mKcp->Update, which UpdateProtocol calls with the mutex held, so
    // outgoing needs no lock of its own.
    mKcp.emplace(c_conversation, [this](std::string_view datagram) { outgoing.emplace_back(datagram); });
    connection++;
    mNeedUpdateFlag = false;
    mNextUpdateTime = 0;
}

// A text of 400000 bytes is queued as 174752, 174752 and 50496; nothing leaves before the next
// Update.
void KCPService::Send(std::string_view sendbytes) {
    std::lock_guard lock(mutex);
    // The heartbeat's thread may be sending just when the connection is closed.
    if (!isConnect) return Logger::Warning("Send Error: the connection has ended");
    // The reader gets a stream of bytes, so a long text may go as several messages.
    for (; !sendbytes.empty(); sendbytes.remove_prefix(std::min(sendbytes.size(), Kcp::c_longestMessage)))
        mKcp->Send(sendbytes.substr(0, Kcp::c_longestMessage));
    mNeedUpdateFlag = true;
}

void KCPService::Update() {
    if (!isConnect) return;
    const uint32_t current = iclock();
    const int number = connection;  // a listener may connect anew
    try {
        // The lock is free again during the callbacks: a listener may call Send, which takes the
        // same mutex.
        for (const std::string& message : TakeMessages(current))
            m_byteCallBack(number, message);
    } catch (...) {
        Logger::Error(CurrentErrorText());
        Close();
    }
    for (const std::string& datagram : UpdateProtocol(current))
        mUdpClient.Send(datagram);
}

std::vector<std::string> KCPService::TakeMessages(uint32_t current) {
    std::lock_guard lock(mutex);
    std::vector<std::string> messages;
    // Each datagram asks for an update, since it may have left acknowledgements to send.
    for (mRecvQueue.Switch(); !mRecvQueue.Empty(); mNeedUpdateFlag = true) {
        mKcp->Input(mRecvQueue.Pop(), current);
        while (std::optional<std::string> message = mKcp->Receive())
            messages.push_back(std::move(*message));
    }
    return messages;
}

std::vector<std::string> KCPService::UpdateProtocol(uint32_t current) {
    std::lock_guard lock(mutex);
    if (!isConnect || (!mNeedUpdateFlag && !Kcp::IsReached(current, mNextUpdateTime))) return {};
    mKcp->Update(current);
    mNextUpdateTime = mKcp->Check();
    // If Kcp has put off its flush, mNextUpdateTime holds that moment, so clearing the flag loses
    // nothing.
    mNeedUpdateFlag = false;
    return std::exchange(outgoing, {});
}
