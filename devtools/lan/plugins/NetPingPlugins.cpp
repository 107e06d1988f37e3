/*
 * Measures the delay to the server with a worker that sends the current ticks and later subtracts
 * them from the clock when the echo returns. The worker runs only between OnInit and Release and
 * while enabled. The hooks swap the session under a lock, and received echoes wait in the queue
 * for the next step.
 */
#include "devtools/lan/plugins/NetPingPlugins.h"

#include <climits>

#include "devtools/lan/core/NetworkCommon.h"
#include "devtools/lan/core/Ticks.h"

namespace SimpleNetCore {

static const int c_tick = 50;  // milliseconds

void NetPingPlugin::OnInit() {
    isInit = true;
    if (enable) EnableFunc();
}

void NetPingPlugin::Release() {
    isInit = false;
    DisableFunc();
}

void NetPingPlugin::SetEnable(bool value) {
    // Before OnInit the wish is only remembered, and OnInit then starts the worker.
    enable = value;
    if (isInit && value)
        EnableFunc();
    else
        DisableFunc();
}

void NetPingPlugin::EnableFunc() {
    countdown = pingDelayTime.load();
    pingThread.Start(std::chrono::milliseconds(c_tick), [this] { ClientPingUpdate(); });
}

void NetPingPlugin::SetPingDelayTime(int time) {
    if (time > 0) pingDelayTime = time;
}

void NetPingPlugin::SetSession(const Ptr<Session>& next) {
    std::lock_guard guard(lock);
    session = next;
}

void NetPingPlugin::ClientPingUpdate() {
    // Sending works on this copy, so the lock is held only briefly and the session stays alive
    // meanwhile.
    Ptr<Session> current;
    {
        std::lock_guard guard(lock);
        current = session;
    }
    if (!current) return;
    ReadEcho();
    // With a delay of 1000, twenty steps count down to 0 and the twenty-first sends.
    if (countdown > 0) {
        countdown -= c_tick;
        return;
    }
    countdown = pingDelayTime.load();
    const EndianBitConverter converter(networkCommon->GetConfiguration().byteOrder);
    const std::string packet = MsgPackest::Write2Bytes(MsgProperty::Ping, converter.GetBytes(GetTicks()));
    current->StatisticSendPackets(MsgProperty::Ping, packet.size());
    networkCommon->Sendbytes(current, packet);
}

void NetPingPlugin::ReadEcho() {
    MsgPackest echo;
    if (!msgQueue.TryDequeue(echo)) return;
    // One echo a step is enough; others that have queued up are dropped.
    msgQueue.Clear();
    if (echo.contents.size() < sizeof(int64_t)) return;
    // A difference of 400000 ticks gives 20. A time one tick ahead of the clock wraps round to a
    // huge unsigned number, still above INT_MAX after the division, so the last ping stays.
    const auto sent = EndianBitConverter(echo.byteOrder).To<uint64_t>(echo.contents);
    // The peer may have sent anything; what can't be a time of ours counts for nothing.
    const uint64_t halfTrip = (uint64_t(GetTicks()) - sent) / 20000;
    if (halfTrip <= INT_MAX) ping = int(halfTrip);
}

void NetPongPlugin::ReceveProcess(const MsgPackest& packest) {
    // The body goes back unread, so the ticks are only ever compared with the clock they came
    // from.
    networkCommon->Sendbytes(packest.session,
                             MsgPackest::Write2Bytes(MsgProperty::PingEcho, packest.contents));
}

}  // namespace SimpleNetCore
