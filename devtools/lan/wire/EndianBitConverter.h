#pragma once

#include <array>
#include <bit>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

namespace SimpleNetCore {

// The order of the bytes of every number on the wire. Both ends must use the same; nothing tells which.
// (The usual names in capitals are macros of the C library.)
enum class ByteOrder : uint8_t { BigEndian = 0, LittleEndian = 1 };

// What is written as 1, 2, 4 or 8 bytes. A character is a UTF-16 code unit: char16_t.
template <class T>
concept WireNumber = std::is_arithmetic_v<T> && sizeof(T) <= 8;

// A 96-bit integer with a sign and a power of ten that divides it, as other programs on the LAN send it.
struct Decimal {
    // The low, middle and high 32 bits; then the power in bits 16 to 23 and the sign in bit 31.
    std::array<int32_t, 4> parts{};

    bool operator==(const Decimal&) const = default;
};

// Numbers to bytes and back in one byte order.
class EndianBitConverter {
public:
    explicit EndianBitConverter(ByteOrder byteOrder) : byteOrder(byteOrder) {}
    static EndianBitConverter GetBitConverter(ByteOrder byteOrder) { return EndianBitConverter(byteOrder); }

    ByteOrder GetByteOrder() const { return byteOrder; }
    bool IsLittleEndian() const { return byteOrder != ByteOrder::BigEndian; }

    // The number that the bytes form, without a sign. The range must lie within the value.
    uint64_t FromBytes(std::string_view value, size_t startIndex, size_t bytesToConvert) const;
    // The same, but throws for a range that doesn't.
    uint64_t CheckedFromBytes(std::string_view value, size_t startIndex, size_t bytesToConvert) const;
    // The lowest bytes of a number, written to a buffer of that size.
    void CopyBytes(uint64_t value, size_t bytes, char* buffer) const;
    // The same at an index; throws when they don't fit.
    void CopyBytes(uint64_t value, size_t bytes, std::string& buffer, size_t index) const;

    template <WireNumber T>
    T To(std::string_view value, size_t startIndex = 0) const {
        const uint64_t bits = CheckedFromBytes(value, startIndex, sizeof(T));
        if constexpr (std::is_same_v<T, bool>)
            return bits != 0;
        else if constexpr (std::is_same_v<T, float>)
            return std::bit_cast<float>(uint32_t(bits));
        else if constexpr (std::is_same_v<T, double>)
            return std::bit_cast<double>(bits);
        else
            return T(bits);
    }

    template <WireNumber T>
    void CopyBytes(T value, char* buffer) const {
        if constexpr (std::is_same_v<T, float>)
            CopyBytes(std::bit_cast<uint32_t>(value), sizeof value, buffer);
        else if constexpr (std::is_same_v<T, double>)
            CopyBytes(std::bit_cast<uint64_t>(value), sizeof value, buffer);
        else
            CopyBytes(uint64_t(value), sizeof value, buffer);
    }

    template <WireNumber T>
    std::string GetBytes(T value) const {
        std::string bytes(sizeof value, '\0');
        CopyBytes(value, bytes.data());
        return bytes;
    }

    // Its four parts in order, each in this byte order.
    std::string GetBytes(const Decimal& value) const;
    void CopyBytes(const Decimal& value, char* buffer) const;
    Decimal ToDecimal(std::string_view value, size_t at = 0) const;
    // "01-AB-FF"
    static std::string ToString(std::string_view value);

    bool ToBoolean(std::string_view value, size_t at = 0) const { return To<bool>(value, at); }
    char16_t ToChar(std::string_view value, size_t at = 0) const { return To<char16_t>(value, at); }
    int16_t ToInt16(std::string_view value, size_t at = 0) const { return To<int16_t>(value, at); }
    uint16_t ToUInt16(std::string_view value, size_t at = 0) const { return To<uint16_t>(value, at); }
    int32_t ToInt32(std::string_view value, size_t at = 0) const { return To<int32_t>(value, at); }
    uint32_t ToUInt32(std::string_view value, size_t at = 0) const { return To<uint32_t>(value, at); }
    int64_t ToInt64(std::string_view value, size_t at = 0) const { return To<int64_t>(value, at); }
    uint64_t ToUInt64(std::string_view value, size_t at = 0) const { return To<uint64_t>(value, at); }
    float ToSingle(std::string_view value, size_t at = 0) const { return To<float>(value, at); }
    double ToDouble(std::string_view value, size_t at = 0) const { return To<double>(value, at); }

    static int64_t DoubleToInt64Bits(double value) { return std::bit_cast<int64_t>(value); }
    static double Int64BitsToDouble(int64_t value) { return std::bit_cast<double>(value); }
    static int32_t SingleToInt32Bits(float value) { return std::bit_cast<int32_t>(value); }
    static float Int32BitsToSingle(int32_t value) { return std::bit_cast<float>(value); }

private:
    ByteOrder byteOrder;
};

}  // namespace SimpleNetCore
