/*
 * Keeps the attributes of a connection under a recursive lock and counts its traffic by packet
 * kind. Each attribute method takes the lock itself, which also works for a caller that already
 * holds LockAttributes. The engine's receive and send passes feed the counters.
 */
#include "devtools/lan/core/Session.h"

#include "devtools/lan/wire/MsgProperty.h"
#include "framework/util/time/DateTime.h"

namespace SimpleNetCore {

void Session::SetAttribute(const std::string& key, Value value) {
    auto guard = LockAttributes();
    attributeDatas[key] = std::move(value);
}

Value Session::GetAttribute(const std::string& key) const {
    auto guard = LockAttributes();
    auto found = attributeDatas.find(key);
    // An absent key and a stored empty Value look the same here; ContainsAttributeKey tells them
    // apart.
    return found == attributeDatas.end() ? Value() : found->second;
}

void Session::RemoveAttribute(const std::string& key) {
    auto guard = LockAttributes();
    attributeDatas.erase(key);
}

bool Session::ContainsAttributeKey(const std::string& key) const {
    auto guard = LockAttributes();
    return attributeDatas.contains(key);
}

// The list is a copy, so another thread may remove a key before the caller uses it, unless the
// caller holds LockAttributes.
std::vector<std::string> Session::GetAttributeKeys() const {
    auto guard = LockAttributes();
    std::vector<std::string> keys;
    for (const auto& [key, value] : attributeDatas)
        keys.push_back(key);
    return keys;
}

void Session::SetConnectTimeInStatistic() {
    // When statistics are turned on after the connect event, the connect time is not filled in
    // later.
    if (UseStatistics) statistics->ConnectTime = DateTime::GetNowTicks();
}

void Session::SetDisconnectTimeInStatistic() {
    if (UseStatistics) statistics->DisconnectTime = DateTime::GetNowTicks();
}

static void Count(NetStatistics::Counter& packets, NetStatistics::Counter& bytes, size_t byteSize) {
    ++packets;
    bytes += int64_t(byteSize);
}

// The kinds follow the client's view: it sends heartbeats and pings and receives their answers.
void Session::StatisticSendPackets(uint8_t property, size_t byteSize) {
    if (!UseStatistics) return;
    NetStatistics& all = *statistics;
    // A Data packet of 100 bytes adds 1 and 100 to the totals and again to the Data pair. A kind
    // without a pair of its own, such as a PingEcho that is sent, shows only in the totals.
    Count(all.SendAllPackets, all.SendAllBytes, byteSize);
    if (property == MsgProperty::Data) Count(all.SendDataPackets, all.SendDataBytes, byteSize);
    if (property == MsgProperty::HeartBeat) Count(all.SendHeatBeatPackets, all.SendHeatBeatBytes, byteSize);
    if (property == MsgProperty::Ping) Count(all.SendPingPackets, all.SendPingBytes, byteSize);
}

void Session::StatisticReceivePackets(uint8_t property, size_t byteSize) {
    if (!UseStatistics) return;
    NetStatistics& all = *statistics;
    Count(all.ReceiveAllPackets, all.ReceiveAllBytes, byteSize);
    if (property == MsgProperty::Data) Count(all.ReceiveDataPackets, all.ReceiveDataBytes, byteSize);
    if (property == MsgProperty::HeartBeatReply)
        Count(all.ReceiveHeatBeatPackets, all.ReceiveHeatBeatBytes, byteSize);
    if (property == MsgProperty::PingEcho) Count(all.ReceivePingPackets, all.ReceivePingBytes, byteSize);
}

}  // namespace SimpleNetCore
