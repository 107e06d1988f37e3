#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "network/NetWorkMessage.h"
#include "network/codec/MsgCompressBase.h"
#include "network/transport/SocketBase.h"

using MessageCallBack = CallBack<NetWorkMessage&>;

// A protocol on top of a transport: it turns envelopes into bytes and the bytes of the server into envelopes.
// The callback gets each whole envelope, in order, on the transport's thread, and may move out of it.
class INetworkInterface {
public:
    MessageCallBack m_messageCallBack;
    std::unique_ptr<SocketBase> m_socketService;
    std::unique_ptr<MsgCompressBase> msgCompress;  // null: payloads travel as they are

    virtual ~INetworkInterface() = default;
    virtual void Init() {}
    virtual void Dispose();

    virtual SocketBase::EndPoint GetIPAddress() const { return m_socketService->GetIPAddress(); }
    virtual void SetIPAddress(const std::string& IP, int port) { m_socketService->SetIPAddress(IP, port); }
    virtual void SetDomain(const std::string& host, int port) { m_socketService->SetDomain(host, port); }

    virtual void Connect() { m_socketService->Connect(); }
    virtual void Close() { m_socketService->Close(); }
    virtual void Update() { m_socketService->Update(); }

    // An envelope, and a payload that is ready to be framed.
    virtual void SendMessage(const std::string& /*MessageType*/, JsonValue /*data*/) {}
    virtual void SendMessage(const std::string& /*MessageType*/, std::string /*content*/) {}

    // The bytes of one read, from the transport.
    virtual void SpiltMessage(int connection, std::string_view bytes) = 0;
};
BOOST_DESCRIBE_STRUCT(INetworkInterface, (), ())
