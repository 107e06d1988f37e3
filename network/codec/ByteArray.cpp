/*
 * Packs numbers and texts into bytes and reads them back. Writing goes through Write, and reading
 * through Take, which checks the range and moves the position.
 */
#include "network/codec/ByteArray.h"

#include <bit>

#include "base/Error.h"
#include "base/Utf8.h"

void ByteArray::clear() {
    Bytes.clear();
    Postion = 0;
}

void ByteArray::WriteDouble(double value) {
    Write(std::bit_cast<uint64_t>(value), 8);
}

void ByteArray::WriteString(std::string_view text) {
    if (text.size() > UINT16_MAX)
        throw Error("A text of " + std::to_string(text.size()) + " bytes is too long.");
    // The length is checked before this, so a text that is too long leaves the buffer unchanged.
    Write(text.size(), 2);
    Bytes.append(text);
}

double ByteArray::ReadDouble() {
    return std::bit_cast<double>(Read(8));
}

std::string ByteArray::ReadUTFBytes(int32_t count) {
    const std::string_view bytes = Take(count);
    return IsUtf8(bytes) ? std::string(bytes) : FromCharacters(ToCharacters(bytes));
}

void ByteArray::Write(uint64_t value, int size) {
    // With size 2, 0x1234 is written as 0x12 and then 0x34.
    for (int shift = (size - 1) * 8; shift >= 0; shift -= 8)
        Bytes.push_back(char(value >> shift));
}

uint64_t ByteArray::Read(int size) {
    uint64_t value = 0;
    for (char byte : Take(size))
        value = value << 8 | uint8_t(byte);
    return value;
}

std::string_view ByteArray::Take(int32_t count) {
    if (count == 0) return {};
    // Compares with what is left instead of adding count to the position, as that sum could
    // overflow.
    if (count < 0 || Postion < 0 || Postion > GetLength() || count > GetLength() - Postion)
        throw Error("Index was out of range: " + std::to_string(count) + " bytes at " +
                    std::to_string(Postion) + " of " + std::to_string(GetLength()));
    // The view points into Bytes and ends with the next change to it, so callers copy or use it at
    // once.
    const std::string_view taken = std::string_view(Bytes).substr(size_t(Postion), size_t(count));
    Postion += count;
    return taken;
}
