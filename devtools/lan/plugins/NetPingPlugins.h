#pragma once

#include <atomic>
#include <mutex>

#include "devtools/lan/plugins/NetMsgProcessPluginBase.h"
#include "devtools/lan/wire/MsgProperty.h"
#include "framework/util/Worker.h"

namespace SimpleNetCore {

// Measures the way to the server: sends its clock's ticks and reads them back from the echo.
class NetPingPlugin : public NetMsgProcessPackestPluginBase {
public:
    bool GetEnable() const { return enable; }
    void SetEnable(bool value);
    void EnableFunc();
    void DisableFunc() { pingThread.Stop(); }
    // Half the last round trip in milliseconds; -1 until there was one.
    int GetPing() const { return ping; }
    // Milliseconds between two pings; ignored unless above 0.
    void SetPingDelayTime(int time);

    void OnInit() override;
    void Release() override;
    uint8_t GetNetProperty() const override { return MsgProperty::PingEcho; }
    void PeerConnectedEvent(const Ptr<Session>& connected) override { SetSession(connected); }
    void DisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo&) override { SetSession(nullptr); }

private:
    void SetSession(const Ptr<Session>& next);
    void ClientPingUpdate();
    void ReadEcho();

    std::atomic<bool> enable{true};
    std::atomic<bool> isInit{false};
    std::atomic<int> pingDelayTime{1000};
    std::atomic<int> ping{-1};
    std::atomic<int> countdown{0};
    std::mutex lock;
    Ptr<Session> session;  // null while there is no connection
    Worker pingThread;
};

// Sends the server's echo: the same body back.
class NetPongPlugin : public NetMsgProcessPluginBase {
public:
    void OnInit() override {}
    void Release() override {}
    uint8_t GetNetProperty() const override { return MsgProperty::Ping; }
    void ReceveProcess(const MsgPackest& packest) override;
};

}  // namespace SimpleNetCore
