/*
 * Turns envelopes into payloads that end with one character, and back. Outgoing data gets its
 * type, is written as JSON and goes through the text overload of SendMessage, which hands it to
 * the transport. Incoming bytes collect in m_buffer, which gives its payloads to ReceivePayload to
 * be parsed, checked for their number and passed to the callback. The buffer and the expected
 * number belong to one connection and start afresh with the next.
 */
#include "network/service/JsonNetworkService.h"

#include <limits>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "network/PublicText.h"
#include "network/codec/EncryptionService.h"
#include "network/service/HeartBeatBase.h"

// No class has such a name, and the log shows the type in full.
static constexpr size_t c_longestType = 200;

void JsonNetworkService::Connect() {
    EncryptionService::Init();
    INetworkInterface::Connect();
}

void JsonNetworkService::SendMessage(const std::string& MessageType, JsonValue data) {
    try {
        // A type that is already in the data stays, but the parameter still decides below whether
        // this is a heartbeat.
        if (!data.Find("MT")) data.Set("MT", MessageType);
        SendMessage(MessageType, JsonWriter::Write(data, JsonForm::device));
    } catch (...) {
        Logger::Error(CurrentErrorText() + " MT:" + MessageType);
    }
}

void JsonNetworkService::SendMessage(const std::string& MessageType, std::string content) {
    Guard("SendMessage ", [&] {
        std::string payload = Frames::Escape(content);
        if (msgCompress) Guard("compress ", [&] { payload = msgCompress->CompressString(payload); });
        if (MessageType != HeartBeatBase::c_HeartBeatMT && EncryptionService::IsSecret())
            payload = EncryptionService::Encrypt(payload);
        m_socketService->Send(payload + c_endChar);
    });
}

void JsonNetworkService::SpiltMessage(int connection, std::string_view bytes) {
    // Half a payload of the old connection must not be joined to the first bytes of the new one,
    // for which 0 is expected again.
    if (connection != m_connection) {
        m_connection = connection;
        m_msgCode = 0;
        m_buffer.Clear();
    }
    m_buffer.Append(bytes, [this](std::string payload) { ReceivePayload(std::move(payload)); });
}

void JsonNetworkService::ReceivePayload(std::string payload) {
    // Errors of the callback are caught here too, so a bad payload doesn't throw through
    // m_buffer.Append.
    try {
        if (msgCompress) Guard("decompress ", [&] { payload = msgCompress->DecompressString(payload); });
        if (EncryptionService::IsSecret()) payload = EncryptionService::Decrypt(payload);
        payload = Frames::Unescape(payload);

        NetWorkMessage message;
        message.m_data = JsonReader::Parse(payload);
        const JsonValue* type = message.m_data.Find("MT");
        if (!type) throw Error("The message has no MT.");
        message.m_MessageType = type->ToText();
        if (message.m_MessageType.size() > c_longestType) throw Error("The MT is too long.");
        if (const JsonValue* code = message.m_data.Find("MsgCode")) {
            message.m_MsgCode = PlainText::ToInt(code->ToText());
            if (!CheckMessageCode(message.m_MsgCode)) return;
        }
        m_messageCallBack(message);
    } catch (...) {
        const std::string problem = CurrentErrorText();
        Logger::Error("Message error ->" + PublicText::OfPayload(payload) + "<-\n" +
                      PublicText::OfPayload(problem));
    }
}

// Only numbers below the expected one are refused. With 5 expected, 4 is logged and dropped; 7 is
// logged but accepted, and 8 is expected next, so a gap doesn't block the stream.
bool JsonNetworkService::CheckMessageCode(int code) {
    if (code != m_msgCode)
        Logger::Error(Concat("MsgCode error currentCode ", m_msgCode, " server code ", code));
    if (code < m_msgCode) return false;
    m_msgCode = code == std::numeric_limits<int>::max() ? 0 : code + 1;
    return true;
}
