#pragma once

#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "base/Error.h"
#include "base/Value.h"
#include "base/Vectors.h"
#include "devtools/lan/core/EndianBitConverter.h"
#include "devtools/lan/core/INetSerializable.h"

namespace lan {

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
    void Clear() { SetSource(std::string_view()); }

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
    void SkipBytes(size_t count) { GetBytes(count); }

    bool GetBool() { return Get<bool>(); }
    uint8_t GetByte() { return Get<uint8_t>(); }
    int16_t GetShort() { return Get<int16_t>(); }
    int GetInt() { return Get<int>(); }
    int64_t GetLong() { return Get<int64_t>(); }
    float GetFloat() { return Get<float>(); }
    double GetDouble() { return Get<double>(); }
    std::string GetString() { return Get<std::string>(); }

    uint64_t GetPackedULong();
    uint32_t GetPackedUInt() { return uint32_t(GetPackedULong()); }
    uint16_t GetPackedUShort() { return uint16_t(GetPackedULong()); }

    // A value of a type that PutValue writes; records by their registered class, as Ptr<INetSerializable>.
    Value GetValue(std::type_index type);

private:
    std::string GetText();
    size_t GetCount();
    Color GetColor();
    Quaternion GetQuaternion();

    EndianBitConverter converter;
    std::string_view data;
    size_t position = 0;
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

}  // namespace lan
