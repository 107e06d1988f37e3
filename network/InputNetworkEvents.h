#pragma once

#include <string>

#include "framework/util/input/IInputEventBase.h"
#include "network/NetWorkMessage.h"
#include "network/transport/SocketBase.h"

// What the network tells the game, as input events: so a recording of a run holds the server's side too.
// These objects are used again after a few events; listeners must not keep them.

// A received envelope. Its key is the record's type.
class InputNetworkMessageEvent : public IInputEventBase {
public:
    std::string m_MessgaeType;
    std::string m_content;  // the envelope as JSON; only recorded events have it

    // The envelope. One that was played back is read from its text.
    const JsonValue& GetData();
    void SetData(JsonValue data);

    void Reset() override;
    std::string GetEventKey() override { return m_MessgaeType; }
    std::string Serialize() override;

    // The envelope's text for logs and recordings: without secrets.
    std::string GetPublicText();

private:
    JsonValue m_data;  // null: there is none
};
BOOST_DESCRIBE_STRUCT(InputNetworkMessageEvent, (IInputEventBase), (m_MessgaeType, m_content))

class InputNetworkConnectStatusEvent : public IInputEventBase {
public:
    InputNetworkConnectStatusEvent() = default;
    explicit InputNetworkConnectStatusEvent(NetworkState status) : m_status(status) {}

    NetworkState m_status = NetworkState::ConnectBreak;
};
BOOST_DESCRIBE_STRUCT(InputNetworkConnectStatusEvent, (IInputEventBase), (m_status))
