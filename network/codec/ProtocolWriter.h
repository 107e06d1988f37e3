#pragma once

#include <string>

#include "framework/util/json/JsonValue.h"
#include "network/codec/ByteArray.h"
#include "network/codec/ProtocolSchema.h"

// Lays the values of an outgoing record out as the schema tells: field after field, without names. What the
// schema can't hold throws Error.
class ProtocolWriter {
public:
    explicit ProtocolWriter(const ProtocolSchema& schema) : schema(schema) {}

    // The body of a message.
    std::string GetSendByte(const std::string& messageType, const JsonValue& data) const;
    // The size that is written in front of a list. The lengths in front of texts are not counted.
    static int GetStringListLength(const JsonValue::List& texts);
    int GetCustomListLength(const std::string& block, const JsonValue::List& blocks) const;

private:
    std::string GetCustomTypeByte(const std::string& block, const JsonValue& data) const;
    void WriteField(ByteArray& bytes, const ProtocolSchema::Field& field, const JsonValue* value) const;
    void WriteList(ByteArray& bytes, const ProtocolSchema::Field& field, const JsonValue& list) const;
    void WriteValue(ByteArray& bytes, const ProtocolSchema::Field& field, const JsonValue& value) const;

    const ProtocolSchema& schema;
};
