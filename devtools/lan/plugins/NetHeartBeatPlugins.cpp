/*
 * Watches a connection by sending a question after each stretch of silence and counting those
 * without a reply. Replies arrive through the queue, and a step that finds one starts the count
 * afresh. The steps come from a worker or, without multithreading, from Update. The connection
 * hooks set and clear the session under the same lock that the steps take.
 */
#include "devtools/lan/plugins/NetHeartBeatPlugins.h"

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/core/NetworkCommon.h"

namespace SimpleNetCore {

void NetHeartBeatPingPlugin::OnInit() {
    if (!networkCommon->GetConfiguration().UseMultithreading()) return;
    heardBeatThread.Start(std::chrono::milliseconds(ThreadUpdateTime),
                          [this] { ClientHeardBeatUpdate(ThreadUpdateTime); });
}

void NetHeartBeatPingPlugin::Update(float deltaTime) {
    // Seconds become whole milliseconds, the rest is cut off: 0.0167 counts as 16.
    if (!networkCommon->GetConfiguration().UseMultithreading()) ClientHeardBeatUpdate(int(deltaTime * 1000));
}

void NetHeartBeatPingPlugin::SetheatBeatTime(int time) {
    std::lock_guard guard(lock);
    // A countdown already running keeps its old length; the new time applies from the next reset
    // or question.
    if (time > 0) heatBeatTime = time;
}

void NetHeartBeatPingPlugin::PeerConnectedEvent(const Ptr<Session>& connected) {
    std::lock_guard guard(lock);
    session = connected;
    // Also throws away replies left over from an earlier connection.
    ResetCounts();
}

void NetHeartBeatPingPlugin::DisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo&) {
    std::lock_guard guard(lock);
    session = nullptr;
}

void NetHeartBeatPingPlugin::ResetFlag() {
    std::lock_guard guard(lock);
    ResetCounts();
}

// The caller must hold the lock.
void NetHeartBeatPingPlugin::ResetCounts() {
    msgQueue.Clear();
    tempTime = heatBeatTime;
    lostCount = 0;
}

void NetHeartBeatPingPlugin::ClientHeardBeatUpdate(int deltaTime) {
    const int allowedLosses = 5;
    Ptr<Session> watched;
    int lost = 0;
    {
        std::lock_guard guard(lock);
        if (!session) return;
        if (msgQueue.Count() > 0) return ResetCounts();
        if (tempTime > 0) {
            tempTime -= deltaTime;
            return;
        }
        // With steps of 500 and a silence of 7000, fourteen steps count down to 0 and the
        // fifteenth gets here. The fifth time in a row ends the connection instead of asking
        // again.
        lost = ++lostCount;
        tempTime = heatBeatTime + 2 * lostCount;
        watched = session;
        if (lost >= allowedLosses) {
            // Forgetting the session makes later steps return at once, so the disconnection is
            // asked for only once.
            session = nullptr;
            lostCount = 0;
        }
    }
    // The network is called without the lock, because DisconnectedEvent takes it too and the mutex
    // can't be locked twice by one thread.
    if (lost < allowedLosses) {
        watched->StatisticSendPackets(MsgProperty::HeartBeat, sendBytes.size());
        networkCommon->Sendbytes(watched, sendBytes);
    } else {
        NetDebug::Log("ClientHeardBeatUpdate Disconnect! lostCount:" + std::to_string(lost));
        networkCommon->GetTransport()->Disconnect(watched->GetConnectionId(), EDisconnectReason::Timeout);
    }
}

void NetHeartBeatPongPlugin::ReceveProcess(const MsgPackest& packest) {
    networkCommon->Sendbytes(packest.session, sendBytes);
}

}  // namespace SimpleNetCore
