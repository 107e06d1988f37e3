#pragma once

#include <atomic>
#include <string>
#include <string_view>

#include "base/Delegate.h"
#include "base/Types.h"

// The numbers are known to recordings and to the analytics.
enum class NetworkState {
    Connected = 0,
    Connecting = 1,
    ConnectBreak = 2,
    FaildToConnect = 3,
    NetworkError = 4
};
BOOST_DESCRIBE_ENUM(NetworkState, Connected, Connecting, ConnectBreak, FaildToConnect, NetworkError)

enum class ProtocolType { Tcp = 6, Udp = 17 };
BOOST_DESCRIBE_ENUM(ProtocolType, Tcp, Udp)

using ConnectStatusCallBack = CallBack<NetworkState>;
// The number of the connection, new for each, and the bytes of one read.
using ByteCallBack = CallBack<int, std::string_view>;

// The way to the server: connects, sends, reads, and tells every change of its state. Both callbacks come
// from threads of the transport; they are set before the first Connect. All errors become states.
class SocketBase {
public:
    struct EndPoint {
        std::string address;  // in digits, or a host name
        int port = 0;
    };

    ConnectStatusCallBack m_connectStatusCallback;
    ByteCallBack m_byteCallBack;
    ProtocolType m_protocolType = ProtocolType::Tcp;

    virtual ~SocketBase() = default;
    virtual void Init() {}
    virtual void Dispose() {}

    // Throws Error for anything but an address in digits.
    virtual void SetIPAddress(const std::string& IP, int port);
    // A host name. It is looked up by each connection attempt, where it holds up nobody.
    virtual void SetDomain(const std::string& host, int port);
    virtual EndPoint GetIPAddress() const { return {m_IPaddress, m_port}; }

    virtual void Send(std::string_view sendbytes) = 0;
    virtual void Connect() = 0;
    virtual void Close() = 0;
    virtual void Update() = 0;

    bool IsConnect() const { return isConnect; }

protected:
    std::string m_IPaddress;  // an address in digits or a host name
    int m_port = 0;
    std::atomic<bool> isConnect = false;
};
BOOST_DESCRIBE_STRUCT(SocketBase, (), ())
