#include "network/InputNetworkEvents.h"

#include "framework/util/json/JsonReader.h"
#include "network/PublicText.h"

const JsonValue& InputNetworkMessageEvent::GetData() {
    if (m_data.IsNull())
        m_data = m_content.empty() ? JsonValue(JsonValue::Dictionary()) : JsonReader::Parse(m_content);
    return m_data;
}

void InputNetworkMessageEvent::SetData(JsonValue data) {
    m_data = std::move(data);
}

void InputNetworkMessageEvent::Reset() {
    IInputEventBase::Reset();
    m_content.clear();
    m_data = nullptr;
}

std::string InputNetworkMessageEvent::Serialize() {
    if (m_content.empty()) m_content = GetPublicText();
    return IInputEventBase::Serialize();
}

std::string InputNetworkMessageEvent::GetPublicText() {
    return PublicText::OfEnvelope(GetData());
}
