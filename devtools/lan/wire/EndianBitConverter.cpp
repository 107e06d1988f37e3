#include "devtools/lan/wire/EndianBitConverter.h"

#include "base/Encoding.h"
#include "base/Error.h"

namespace SimpleNetCore {

uint64_t EndianBitConverter::FromBytes(std::string_view value, size_t startIndex,
                                       size_t bytesToConvert) const {
    uint64_t result = 0;
    for (size_t i = 0; i < bytesToConvert; ++i) {
        const size_t at = startIndex + (IsLittleEndian() ? bytesToConvert - 1 - i : i);
        result = result << 8 | uint8_t(value[at]);
    }
    return result;
}

uint64_t EndianBitConverter::CheckedFromBytes(std::string_view value, size_t startIndex,
                                              size_t bytesToConvert) const {
    if (startIndex > value.size() || value.size() - startIndex < bytesToConvert)
        throw Error("startIndex: the bytes end before the number");
    return FromBytes(value, startIndex, bytesToConvert);
}

void EndianBitConverter::CopyBytes(uint64_t value, size_t bytes, std::string& buffer, size_t index) const {
    if (index > buffer.size() || buffer.size() - index < bytes)
        throw Error("Buffer not big enough for value");
    CopyBytes(value, bytes, buffer.data() + index);
}

void EndianBitConverter::CopyBytes(uint64_t value, size_t bytes, char* buffer) const {
    for (size_t i = 0; i < bytes; ++i) {
        buffer[IsLittleEndian() ? i : bytes - 1 - i] = char(value & 0xff);
        value >>= 8;
    }
}

std::string EndianBitConverter::GetBytes(const Decimal& value) const {
    std::string bytes;
    for (int32_t part : value.parts)
        bytes += GetBytes(part);
    return bytes;
}

void EndianBitConverter::CopyBytes(const Decimal& value, char* buffer) const {
    GetBytes(value).copy(buffer, sizeof value.parts);
}

Decimal EndianBitConverter::ToDecimal(std::string_view value, size_t at) const {
    Decimal number;
    for (int32_t& part : number.parts) {
        part = ToInt32(value, at);
        at += sizeof part;
    }
    return number;
}

std::string EndianBitConverter::ToString(std::string_view value) {
    std::string text;
    for (size_t i = 0; i < value.size(); ++i)
        text.append(i > 0 ? "-" : "").append(Encoding::ToUpperHex(value.substr(i, 1)));
    return text;
}

}  // namespace SimpleNetCore
