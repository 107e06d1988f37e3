#pragma once

#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Value.h"
#include "devtools/lan/core/NetStatistics.h"

namespace SimpleNetCore {

// One connection, from its connect event to its disconnect event. A reconnection makes a new one. Attributes
// may be used from any thread.
class Session {
public:
    explicit Session(int64_t connectionId, bool useStatistics = false)
        : UseStatistics(useStatistics), connectionId(connectionId) {}

    int64_t GetConnectionId() const { return connectionId; }
    std::string ToString() const { return "ConnectionId:" + std::to_string(connectionId); }

    void SetAttribute(const std::string& key, Value value);
    Value GetAttribute(const std::string& key) const;  // empty when absent
    void RemoveAttribute(const std::string& key);
    bool ContainsAttributeKey(const std::string& key) const;
    std::vector<std::string> GetAttributeKeys() const;
    // Held over several attribute operations that belong together.
    std::unique_lock<std::recursive_mutex> LockAttributes() const { return std::unique_lock(lock); }

    std::string address;                  // of a server's peer; set before anybody sees the session
    std::atomic<bool> isClosed{false};    // its last messages may still be on their way to the handler
    std::atomic<bool> isGivenUp{false};   // by us: whatever waits, perhaps thousands of messages, is dropped
    std::atomic<size_t> waitingBytes{0};  // unpacked, and not yet handled
    std::atomic<int> unreadablePackets{0};

    uint32_t AddSendCounter() { return ++sendMsgCounter; }
    uint32_t SetReceiveCounter(uint32_t counter) { return receiveMsgCounter = counter; }
    bool CheckReceiveMsgCounter(uint32_t counter) const { return receiveMsgCounter < counter; }

    // Nothing is counted while this is off.
    std::atomic<bool> UseStatistics;
    void OpenNetStatistics(bool isOpenStatistics) { UseStatistics = isOpenStatistics; }
    const Ptr<NetStatistics>& GetStatistics() const { return statistics; }
    void SetConnectTimeInStatistic();
    void SetDisconnectTimeInStatistic();
    void StatisticSendPackets(uint8_t property, size_t byteSize);
    void StatisticReceivePackets(uint8_t property, size_t byteSize);

private:
    const int64_t connectionId;
    std::atomic<uint32_t> sendMsgCounter{0};
    std::atomic<uint32_t> receiveMsgCounter{0};
    mutable std::recursive_mutex lock;
    std::map<std::string, Value> attributeDatas;
    const Ptr<NetStatistics> statistics = MakePtr<NetStatistics>();
};

}  // namespace SimpleNetCore
