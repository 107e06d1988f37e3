#pragma once

#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "base/Error.h"
#include "base/Value.h"
#include "base/Vectors.h"
#include "devtools/lan/wire/EndianBitConverter.h"
#include "devtools/lan/wire/INetSerializable.h"

namespace SimpleNetCore {

class NetDataWriter;

// Reads back what a NetDataWriter wrote: Get<int>(), Get<std::string>(), Get<std::vector<Record>>(). The
// bytes come from a peer, so every read is checked against their end and throws beyond it. The source is not
// copied and must outlive the reading.
class NetDataReader {
public:
    explicit NetDataReader(ByteOrder byteOrder) : converter(byteOrder) {}
    NetDataReader(ByteOrder byteOrder, std::string_view source) : converter(byteOrder), data(source) {}

    void SetSource(const NetDataWriter& dataWriter);
    void SetSource(std::string_view source, size_t offset = 0);
    void SetSource(std::string_view source, size_t offset, size_t maxSize) {
        SetSource(source.substr(0, maxSize), offset);
    }
    void Clear() { SetSource(std::string_view()); }

    std::string_view RawData() const { return data; }
    size_t RawDataSize() const { return data.size(); }
    size_t UserDataOffset() const { return userDataOffset; }
    size_t UserDataSize() const { return data.size() - userDataOffset; }
    bool IsNull() const { return data.data() == nullptr; }
    size_t Position() const { return position; }
    bool EndOfData() const { return position == data.size(); }
    size_t AvailableBytes() const { return data.size() - position; }

    template <class T>
    T Get();
    // The same value without moving on.
    template <class T>
    T Peek() {
        const size_t start = position;
        T value = Get<T>();
        position = start;
        return value;
    }
    // Gives false, an empty value, and stays where it is when the bytes don't hold the value.
    template <class T>
    bool TryGet(T& value);

    std::string_view GetBytes(size_t count);
    std::string_view GetRemainingBytes() { return GetBytes(AvailableBytes()); }
    std::string_view GetRemainingBytesSegment() { return GetRemainingBytes(); }
    void SkipBytes(size_t count) { GetBytes(count); }

    bool GetBool() { return Get<bool>(); }
    uint8_t GetByte() { return Get<uint8_t>(); }
    int8_t GetSByte() { return Get<int8_t>(); }
    char16_t GetChar() { return Get<char16_t>(); }
    int16_t GetShort() { return Get<int16_t>(); }
    uint16_t GetUShort() { return Get<uint16_t>(); }
    int GetInt() { return Get<int>(); }
    uint32_t GetUInt() { return Get<uint32_t>(); }
    int64_t GetLong() { return Get<int64_t>(); }
    uint64_t GetULong() { return Get<uint64_t>(); }
    float GetFloat() { return Get<float>(); }
    double GetDouble() { return Get<double>(); }
    std::string GetString() { return Get<std::string>(); }
    Vector2 GetVector2() { return Get<Vector2>(); }
    Vector3 GetVector3() { return Get<Vector3>(); }
    Vector4 GetVector4() { return Get<Vector4>(); }
    glm::ivec2 GetVector2Int() { return Get<glm::ivec2>(); }
    glm::ivec3 GetVector3Int() { return Get<glm::ivec3>(); }
    Color GetColor();
    Quaternion GetQuaternion();

    std::vector<bool> GetBoolArray() { return Get<std::vector<bool>>(); }
    std::vector<uint8_t> GetByteArray() { return Get<std::vector<uint8_t>>(); }
    std::vector<int8_t> GetSByteArray() { return Get<std::vector<int8_t>>(); }
    std::vector<int16_t> GetShortArray() { return Get<std::vector<int16_t>>(); }
    std::vector<uint16_t> GetUShortArray() { return Get<std::vector<uint16_t>>(); }
    std::vector<int> GetIntArray() { return Get<std::vector<int>>(); }
    std::vector<uint32_t> GetUIntArray() { return Get<std::vector<uint32_t>>(); }
    std::vector<int64_t> GetLongArray() { return Get<std::vector<int64_t>>(); }
    std::vector<uint64_t> GetULongArray() { return Get<std::vector<uint64_t>>(); }
    std::vector<float> GetFloatArray() { return Get<std::vector<float>>(); }
    std::vector<double> GetDoubleArray() { return Get<std::vector<double>>(); }
    std::vector<std::string> GetStringArray() { return Get<std::vector<std::string>>(); }
    // A list of records; a count below 1 gives an empty one.
    template <class M>
    std::vector<M> GetListData() {
        if (PeekInt() > 0) return Get<std::vector<M>>();
        SkipBytes(sizeof(int));
        return {};
    }

    bool PeekBool() { return Peek<bool>(); }
    uint8_t PeekByte() { return Peek<uint8_t>(); }
    int8_t PeekSByte() { return Peek<int8_t>(); }
    char16_t PeekChar() { return Peek<char16_t>(); }
    int16_t PeekShort() { return Peek<int16_t>(); }
    uint16_t PeekUShort() { return Peek<uint16_t>(); }
    int PeekInt() { return Peek<int>(); }
    uint32_t PeekUInt() { return Peek<uint32_t>(); }
    int64_t PeekLong() { return Peek<int64_t>(); }
    uint64_t PeekULong() { return Peek<uint64_t>(); }
    float PeekFloat() { return Peek<float>(); }
    double PeekDouble() { return Peek<double>(); }
    std::string PeekString() { return Peek<std::string>(); }

    bool TryGetBool(bool& value) { return TryGet(value); }
    bool TryGetByte(uint8_t& value) { return TryGet(value); }
    bool TryGetSByte(int8_t& value) { return TryGet(value); }
    bool TryGetChar(char16_t& value) { return TryGet(value); }
    bool TryGetShort(int16_t& value) { return TryGet(value); }
    bool TryGetUShort(uint16_t& value) { return TryGet(value); }
    bool TryGetInt(int& value) { return TryGet(value); }
    bool TryGetUInt(uint32_t& value) { return TryGet(value); }
    bool TryGetLong(int64_t& value) { return TryGet(value); }
    bool TryGetULong(uint64_t& value) { return TryGet(value); }
    bool TryGetFloat(float& value) { return TryGet(value); }
    bool TryGetDouble(double& value) { return TryGet(value); }
    bool TryGetString(std::string& value) { return TryGet(value); }
    bool TryGetStringArray(std::vector<std::string>& value) { return TryGet(value); }
    bool TryGetBytesWithLength(std::vector<uint8_t>& value) { return TryGet(value); }

    uint64_t GetPackedULong();
    uint32_t GetPackedUInt() { return uint32_t(GetPackedULong()); }
    uint16_t GetPackedUShort() { return uint16_t(GetPackedULong()); }

    // A value of a type that PutValue writes; records by their registered class, as Ptr<INetSerializable>.
    Value GetValue(std::type_index type);

private:
    std::string GetText();
    size_t GetCount();

    EndianBitConverter converter;
    std::string_view data;
    size_t position = 0;
    size_t userDataOffset = 0;
};

template <class T>
struct IsList : std::false_type {};
template <class T>
struct IsList<std::vector<T>> : std::true_type {};

template <class T>
T NetDataReader::Get() {
    if constexpr (WireNumber<T>) {
        return converter.To<T>(GetBytes(sizeof(T)));
    } else if constexpr (std::is_same_v<T, std::string>) {
        return GetText();
    } else if constexpr (IsList<T>::value) {
        T list;
        for (size_t count = GetCount(); count > 0; --count)
            list.push_back(Get<typename T::value_type>());
        return list;
    } else if constexpr (std::is_base_of_v<INetSerializable, T>) {
        T record;
        record.Deserialize(*this);
        return record;
    } else if constexpr (std::is_same_v<T, Color>) {
        return GetColor();
    } else if constexpr (std::is_same_v<T, Quaternion>) {
        return GetQuaternion();
    } else {
        T vector;
        for (int i = 0; i < T::length(); ++i)
            vector[i] = Get<typename T::value_type>();
        return vector;
    }
}

template <class T>
bool NetDataReader::TryGet(T& value) {
    const size_t start = position;
    try {
        value = Get<T>();
        return true;
    } catch (const Error&) {
        position = start;
        value = T();
        return false;
    }
}

}  // namespace SimpleNetCore
