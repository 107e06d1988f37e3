#pragma once

#include "network/codec/Frames.h"
#include "network/service/INetworkInterface.h"

// The protocol of the game: each message is a JSON envelope with its type under "MT" and the record's own
// JSON as a text under "Content". The server may number its envelopes under "MsgCode"; repeated ones are
// dropped.
class JsonNetworkService : public INetworkInterface {
public:
    static constexpr char c_endChar = Frames::c_endChar;
    static constexpr std::string_view c_endCharReplaceString = Frames::c_endCharReplaceString;

    void Connect() override;
    void SendMessage(const std::string& MessageType, JsonValue data) override;
    void SendMessage(const std::string& MessageType, std::string content) override;
    void SpiltMessage(int connection, std::string_view bytes) override;

private:
    void ReceivePayload(std::string payload);
    // False for a repeated message.
    bool CheckMessageCode(int code);

    // All of the stream below belongs to one connection.
    int m_connection = 0;
    int m_msgCode = 0;  // the next one
    Frames m_buffer;
};
BOOST_DESCRIBE_STRUCT(JsonNetworkService, (INetworkInterface), ())
