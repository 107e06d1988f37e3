/*
 * Encodes a record into a message body, in the layout that ProtocolReader reads. GetCustomTypeByte
 * writes the fields of a block in schema order and looks each value up by name; nested records
 * come back to it through WriteValue. Blocks and lists are first written to a buffer of their own,
 * because their size goes in front of them. Errors gain the field of each level on the way out, so
 * the text shows the path to the bad value.
 */
#include "network/codec/ProtocolWriter.h"

#include "base/Error.h"
#include "base/PlainText.h"

namespace {

// Never gives null: a value of another kind throws an Error that names both the expected and the
// actual kind.
template <class T>
const T& Expect(const JsonValue& value, const char* what) {
    const T* content = value.As<T>();
    if (!content) throw Error(std::string("The value must be a ") + what + ", not a " + value.GetKindName());
    return *content;
}

// Takes whole numbers and floats as well, so 5 goes out as 5.0. Integers beyond 2 to the power of
// 53 may be rounded.
double ToDouble(const JsonValue& value) {
    if (const float* number = value.As<float>()) return *number;
    if (const int64_t* number = value.As<int64_t>()) return double(*number);
    return Expect<double>(value, "number");
}

}  // namespace

std::string ProtocolWriter::GetSendByte(const std::string& messageType, const JsonValue& data) const {
    try {
        return GetCustomTypeByte("m_" + messageType + "_s", data);
    } catch (...) {
        throw Error("ProtocolService GetSendByte Excepiton messageType is ->" + messageType + "<-\n" +
                    CurrentErrorText());
    }
}

std::string ProtocolWriter::GetCustomTypeByte(const std::string& block, const JsonValue& data) const {
    ByteArray bytes;
    // The schema drives the loop, so entries of data that no field asks for are left out without
    // an error.
    for (const ProtocolSchema::Field& field : schema.GetBlock(block)) {
        try {
            WriteField(bytes, field, data.Find(field.name));
        } catch (...) {
            throw Error(field.Describe("GetCustomTypeByte Excepiton CustomType is ->" + block) +
                        CurrentErrorText());
        }
    }
    // A member of a local object is not moved on return by itself; without the move the body would
    // be copied.
    return std::move(bytes.Bytes);
}

void ProtocolWriter::WriteField(ByteArray& bytes, const ProtocolSchema::Field& field,
                                const JsonValue* value) const {
    const bool isAbsent = !value || value->IsNull();
    // Servers expect no more than this, for a list of texts too.
    if (isAbsent && field.type == ProtocolSchema::TYPE_string) return bytes.WriteShort(0);
    // This holds for lists of other types as well: an empty one has to be given as an empty list.
    if (isAbsent) throw Error("The value is missing.");
    if (field.spl == ProtocolSchema::RT_repeated)
        WriteList(bytes, field, *value);
    else
        WriteValue(bytes, field, *value);
}

void ProtocolWriter::WriteList(ByteArray& bytes, const ProtocolSchema::Field& field,
                               const JsonValue& list) const {
    const auto& values = Expect<JsonValue::List>(list, "list");
    ByteArray elements;
    for (const JsonValue& value : values)
        WriteValue(elements, field, value);
    bytes.WriteShort(int32_t(values.size()));
    // For the texts "ab" and "cde" the size is 2 + 3 = 5; for other types it is every byte in
    // elements.
    bytes.WriteInt(field.type == ProtocolSchema::TYPE_string ? GetStringListLength(values)
                                                             : elements.GetLength());
    bytes.WriteALLBytes(elements.Bytes);
}

void ProtocolWriter::WriteValue(ByteArray& bytes, const ProtocolSchema::Field& field,
                                const JsonValue& value) const {
    switch (field.type) {
        case ProtocolSchema::TYPE_string:
            return bytes.WriteString(Expect<std::string>(value, "text"));
        case ProtocolSchema::TYPE_int32:
            return bytes.WriteInt(PlainText::ToInt(value.ToText()));
        case ProtocolSchema::TYPE_int16:
            return bytes.WriteShort(PlainText::ToInt(value.ToText()));
        case ProtocolSchema::TYPE_int8:
            return bytes.WriteInt8(PlainText::ToInt(value.ToText()));
        case ProtocolSchema::TYPE_double:
            return bytes.WriteDouble(ToDouble(value));
        case ProtocolSchema::TYPE_bool:
            return bytes.WriteBoolean(Expect<bool>(value, "truth value"));
    }
    // Only the check matters here: other kinds are refused before their fields are looked up.
    Expect<JsonValue::Dictionary>(value, "dictionary");
    const std::string body = GetCustomTypeByte(field.vp, value);
    // A block without fields gives size 0, which ProtocolReader::ReadDictionary takes for an empty
    // dictionary.
    bytes.WriteInt(int32_t(body.size()));
    bytes.WriteALLBytes(body);
}

int ProtocolWriter::GetStringListLength(const JsonValue::List& texts) {
    size_t size = 0;
    for (const JsonValue& text : texts)
        size += Expect<std::string>(text, "text").size();
    return int(size);
}

// Encodes the blocks into a temporary buffer just to measure them, so the size in front of each
// block counts too.
int ProtocolWriter::GetCustomListLength(const std::string& block, const JsonValue::List& blocks) const {
    ProtocolSchema::Field field{};
    field.type = ProtocolSchema::TYPE_custom;
    field.vp = block;
    ByteArray elements;
    for (const JsonValue& value : blocks)
        WriteValue(elements, field, value);
    return elements.GetLength();
}
