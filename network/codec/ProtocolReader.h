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

private:
    static constexpr int c_deepest = 64;

    JsonValue ReadBlock(const std::string& block, const std::string& step, ByteArray& bytes, int depth) const;
    JsonValue ReadDictionary(const std::string& block, ByteArray& bytes, int depth) const;
    JsonValue ReadList(const ProtocolSchema::Field& field, ByteArray& bytes, int depth) const;
    JsonValue ReadValue(const ProtocolSchema::Field& field, ByteArray& bytes, int depth) const;

    const ProtocolSchema& schema;
};
