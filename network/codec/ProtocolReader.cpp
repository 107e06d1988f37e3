/*
 * Decodes a message body by walking the schema's fields in order, since the bytes carry no names.
 * ReadBlock reads each field as a value or a list, and ReadValue goes back into ReadBlock through
 * ReadDictionary for custom types. They share the read position of one ByteArray, so a field read
 * in the wrong width would shift everything after it.
 */
#include "network/codec/ProtocolReader.h"

#include <cmath>

#include "base/Error.h"

JsonValue ProtocolReader::AnalysisData(const std::string& messageType, ByteArray& bytes) const {
    return ReadBlock("m_" + messageType + "_c", "AnalysisData Excepiton Data is ->" + messageType, bytes, 0);
}

JsonValue ProtocolReader::ReadBlock(const std::string& block, const std::string& step, ByteArray& bytes,
                                    int depth) const {
    // Described by the handler below when GetBlock throws before a field is reached.
    static const ProtocolSchema::Field s_none;
    const ProtocolSchema::Field* current = &s_none;
    try {
        JsonValue data = JsonValue::Dictionary();
        for (const ProtocolSchema::Field& field : schema.GetBlock(block)) {
            current = &field;
            const bool isList = field.spl == ProtocolSchema::RT_repeated;
            data.Set(field.name, isList ? ReadList(field, bytes, depth) : ReadValue(field, bytes, depth));
        }
        return data;
    } catch (...) {
        // Each level puts its own field in front of the inner text, so the error reads from the
        // outermost block inwards.
        throw Error(current->Describe(step) + CurrentErrorText());
    }
}

JsonValue ProtocolReader::ReadDictionary(const std::string& block, ByteArray& bytes, int depth) const {
    // The size is only tested for zero, an empty dictionary; otherwise the fields tell where the
    // block ends.
    if (bytes.ReadInt32() == 0) return JsonValue::Dictionary();
    if (depth > c_deepest) throw Error("The message is nested too deeply.");
    return ReadBlock(block, "ReadDictionary Excepiton DictName is ->" + block, bytes, depth);
}

JsonValue ProtocolReader::ReadList(const ProtocolSchema::Field& field, ByteArray& bytes, int depth) const {
    const int count = bytes.ReadUShort();
    bytes.ReadInt32();  // the size, which the elements tell as well
    JsonValue list = JsonValue::List();
    for (int i = 0; i < count; i++)
        list.Add(ReadValue(field, bytes, depth));
    return list;
}

JsonValue ProtocolReader::ReadValue(const ProtocolSchema::Field& field, ByteArray& bytes, int depth) const {
    switch (field.type) {
        case ProtocolSchema::TYPE_string:
            return ReadString(bytes);
        case ProtocolSchema::TYPE_int32:
            return bytes.ReadInt32();
        case ProtocolSchema::TYPE_int16:
            return int32_t{bytes.ReadInt16()};
        case ProtocolSchema::TYPE_int8:
            return bytes.ReadInt8();
        case ProtocolSchema::TYPE_double:
            // Rounds down to three decimals: 1.2345 becomes 1.234, and -1.2345 becomes -1.235.
            return std::floor(bytes.ReadDouble() * 1000) / 1000;
        case ProtocolSchema::TYPE_bool:
            return ReadBool(bytes);
    }
    return ReadDictionary(field.vp, bytes, depth + 1);
}

JsonValue ProtocolReader::ReadListOf(int type, const std::string& block, ByteArray& bytes) const {
    ProtocolSchema::Field field{};
    field.type = type;
    field.vp = block;
    return ReadList(field, bytes, 0);
}
