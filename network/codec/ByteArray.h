#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// A growable byte buffer with a read position, for binary frames. Writing appends at the end, reading takes
// bytes at the position; numbers stand with their most significant byte first. Reading past the end throws
// Error and leaves the position where it was.
class ByteArray {
public:
    std::string Bytes;
    int32_t Postion = 0;  // of the next byte to read

    ByteArray() = default;
    explicit ByteArray(std::string bytes) : Bytes(std::move(bytes)) {}

    int32_t GetLength() const { return int32_t(Bytes.size()); }
    // A copy of the content.
    std::string GetBuffer() const { return Bytes; }
    void clear();

    void Add(std::string_view bytes) { Bytes.append(bytes); }
    void WriteALLBytes(std::string_view bytes) { Bytes.append(bytes); }
    void WriteByte(uint8_t value) { Write(value, 1); }
    // These two keep the low bits of the value.
    void WriteInt8(int32_t value) { Write(uint32_t(value), 1); }
    void WriteShort(int32_t value) { Write(uint32_t(value), 2); }
    void WriteBoolean(bool value) { Write(value, 1); }
    void WriteInt(int32_t value) { Write(uint32_t(value), 4); }
    void WriteDouble(double value);
    // The length in two bytes, then the text. Throws Error for a text that is too long for that.
    void WriteString(std::string_view text);

    uint8_t ReadByte() { return uint8_t(Read(1)); }
    int32_t ReadInt8() { return ReadByte(); }  // 0 to 255
    bool ReadBoolean() { return Read(1) != 0; }
    uint16_t ReadUShort() { return uint16_t(Read(2)); }
    int16_t ReadInt16() { return int16_t(Read(2)); }
    int32_t ReadUInt() { return ReadInt32(); }  // large values read as negative ones
    int32_t ReadInt32() { return int32_t(Read(4)); }
    double ReadDouble();
    std::string ReadBytes(int32_t count) { return std::string(Take(count)); }
    std::string ReadUTFBytes(int32_t count);

private:
    void Write(uint64_t value, int size);
    uint64_t Read(int size);
    std::string_view Take(int32_t count);
};
