#pragma once

#include <string>

#include "framework/util/json/JsonValue.h"
#include "network/codec/ByteArray.h"
#include "network/codec/ProtocolSchema.h"

// Reads the body of a received message back into named values, as the schema tells. A body that ends too
// early or nests without end throws Error.
class ProtocolReader {
public:
    explicit ProtocolReader(const ProtocolSchema& schema) : schema(schema) {}

    JsonValue AnalysisData(const std::string& messageType, ByteArray& bytes) const;

    // Single values and lists at the read position. The numbers are read by ByteArray itself.
    static std::string ReadString(ByteArray& bytes) { return bytes.ReadUTFBytes(bytes.ReadUShort()); }
    static bool ReadBool(ByteArray& bytes) { return bytes.ReadBoolean(); }
    JsonValue ReadStringList(ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_string, "", bytes);
    }
    JsonValue ReadIntList(ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_int32, "", bytes);
    }
    JsonValue ReadShortList(ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_int16, "", bytes);
    }
    JsonValue ReadInt8List(ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_int8, "", bytes);
    }
    JsonValue ReadDoubleList(ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_double, "", bytes);
    }
    JsonValue ReadBoolList(ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_bool, "", bytes);
    }
    JsonValue ReadDictionaryList(const std::string& block, ByteArray& bytes) const {
        return ReadListOf(ProtocolSchema::TYPE_custom, block, bytes);
    }

private:
    JsonValue ReadListOf(int type, const std::string& block, ByteArray& bytes) const;
    static constexpr int c_deepest = 64;

    JsonValue ReadBlock(const std::string& block, const std::string& step, ByteArray& bytes, int depth) const;
    JsonValue ReadDictionary(const std::string& block, ByteArray& bytes, int depth) const;
    JsonValue ReadList(const ProtocolSchema::Field& field, ByteArray& bytes, int depth) const;
    JsonValue ReadValue(const ProtocolSchema::Field& field, ByteArray& bytes, int depth) const;

    const ProtocolSchema& schema;
};
