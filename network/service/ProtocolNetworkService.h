#pragma once

#include "network/codec/ProtocolReader.h"
#include "network/codec/ProtocolSchema.h"
#include "network/codec/ProtocolWriter.h"
#include "network/service/INetworkInterface.h"

// An alternative to the JSON protocol: frames with their length in front and a body that a schema lays out.
// A frame is the number of bytes that follow (2 bytes), the module (1), the message's number (2), the body.
//
// Sending throws Error for what the schema doesn't know; nothing is sent then.
class ProtocolNetworkService : public INetworkInterface {
public:
    static constexpr const char* c_ProtocolFileName = "ProtocolInfo";
    static constexpr const char* c_methodNameInfoFileName = "MethodInfo";

    // Reads the schema and the numbers from the resources of these names.
    void Init() override;

    using INetworkInterface::SendMessage;
    void SendMessage(const std::string& MessageType, JsonValue data) override;
    void SpiltMessage(int connection, std::string_view bytes) override;

private:
    static constexpr size_t c_bufferSize = 8 << 20;
    static constexpr size_t c_headSize = 3;  // module and number

    NetWorkMessage Analysis(std::string frame) const;

    // The ring. Storing throws Error when more would wait than it holds.
    void Store(std::string_view bytes);
    bool TakeFrame(std::string& frame);
    size_t GetUnread() const { return (m_total + c_bufferSize - m_head) % c_bufferSize; }
    uint8_t ByteAt(size_t offset) const { return uint8_t(m_messageBuffer[(m_head + offset) % c_bufferSize]); }

    ProtocolSchema schema;
    ProtocolWriter writer{schema};
    ProtocolReader reader{schema};

    // All of the stream below belongs to one connection.
    int m_connection = 0;
    std::string m_messageBuffer;
    size_t m_head = 0;   // the next byte to read
    size_t m_total = 0;  // the next byte to write
};
BOOST_DESCRIBE_STRUCT(ProtocolNetworkService, (INetworkInterface), ())

class ProtocolService : public ProtocolNetworkService {};
BOOST_DESCRIBE_STRUCT(ProtocolService, (ProtocolNetworkService), ())
