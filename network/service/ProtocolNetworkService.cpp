/*
 * Packs messages into frames with their length in front and cuts the incoming stream into such
 * frames again. Store copies the bytes of a read into a ring, TakeFrame takes out each frame that
 * is complete, and Analysis turns it into a message for the callback. An unfinished frame waits in
 * the ring for the next read. Init has to run first, as it loads the schema and gives the ring its
 * memory.
 */
#include "network/service/ProtocolNetworkService.h"

#include <algorithm>
#include <cstring>

#include "base/Logger.h"
#include "framework/data/config/TextResources.h"

void ProtocolNetworkService::Init() {
    schema.ReadProtocolInfo(TextResources::Load(c_ProtocolFileName));
    schema.ReadMethodNameInfo(TextResources::Load(c_methodNameInfoFileName));
    m_messageBuffer.assign(c_bufferSize, '\0');
    m_head = m_total = 0;
}

void ProtocolNetworkService::SendMessage(const std::string& MessageType, JsonValue data) {
    const std::string body = writer.GetSendByte(MessageType, data);
    const int methodIndex = schema.GetMethodIndex(MessageType);
    // The length counts module, number and body but not itself: a body of 10 bytes gives 13, and
    // 15 bytes are sent. A body can have at most 65532.
    const size_t size = c_headSize + body.size();
    if (size > UINT16_MAX) throw Error("The message is too long for its frame: " + MessageType);
    ByteArray frame;
    frame.WriteShort(int32_t(size));
    frame.WriteInt8(methodIndex / 100);
    frame.WriteShort(methodIndex);
    frame.WriteALLBytes(body);
    m_socketService->Send(frame.Bytes);
}

void ProtocolNetworkService::SpiltMessage(int connection, std::string_view bytes) {
    if (connection != m_connection) {
        m_connection = connection;
        m_head = m_total = 0;
    }
    Store(bytes);
    std::string frame;
    // TakeFrame has already moved m_head past the frame, so an error costs this frame alone and
    // the loop goes on.
    while (TakeFrame(frame)) {
        try {
            NetWorkMessage message = Analysis(std::move(frame));
            m_messageCallBack(message);
        } catch (...) {
            Logger::Error(CurrentErrorText());
        }
    }
}

NetWorkMessage ProtocolNetworkService::Analysis(std::string frame) const {
    ByteArray bytes(std::move(frame));
    bytes.ReadUShort();
    bytes.ReadByte();
    NetWorkMessage message;
    message.m_MessageType = schema.GetMethodName(bytes.ReadUShort());
    message.m_data = reader.AnalysisData(message.m_MessageType, bytes);
    return message;
}

void ProtocolNetworkService::Store(std::string_view bytes) {
    // One byte stays free: m_head == m_total means empty, and a full ring would look the same.
    if (GetUnread() + bytes.size() >= c_bufferSize) throw Error("The server sends more than can wait.");
    const size_t first = std::min(bytes.size(), c_bufferSize - m_total);
    std::memcpy(m_messageBuffer.data() + m_total, bytes.data(), first);
    std::memcpy(m_messageBuffer.data(), bytes.data() + first, bytes.size() - first);
    m_total = (m_total + bytes.size()) % c_bufferSize;
}

bool ProtocolNetworkService::TakeFrame(std::string& frame) {
    if (GetUnread() < 2) return false;
    // The length bytes 01 02 announce 258 more, so 260 are taken; Analysis skips the first two
    // again.
    const size_t size = 2u + (ByteAt(0) << 8 | ByteAt(1));
    if (GetUnread() < size) return false;
    const size_t first = std::min(size, c_bufferSize - m_head);
    frame.assign(m_messageBuffer, m_head, first);
    frame.append(m_messageBuffer, 0, size - first);
    m_head = (m_head + size) % c_bufferSize;
    return true;
}
