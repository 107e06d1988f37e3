#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"
#include "base/Vectors.h"
#include "devtools/lan/wire/EndianBitConverter.h"
#include "devtools/lan/wire/INetSerializable.h"

namespace SimpleNetCore {

// A growing buffer that values are written into, one behind the other, as NetDataReader reads them.
//
//     numbers      their bytes in the writer's order; a bool is one byte
//     text         4-byte count of its UTF-8 bytes, then those
//     lists        4-byte count, then each element
//     records      what they write themselves
//
// The type of the argument decides the width, so write fields of fixed types (int, int64_t), not sizes.
class NetDataWriter {
public:
    static constexpr size_t InitialSize = 64;

    explicit NetDataWriter(ByteOrder byteOrder) : NetDataWriter(true, byteOrder) {}
    // One that doesn't grow throws when a value does not fit.
    NetDataWriter(bool autoResize, ByteOrder byteOrder) : NetDataWriter(autoResize, InitialSize, byteOrder) {}
    NetDataWriter(bool autoResize, size_t initialSize, ByteOrder byteOrder);

    size_t Capacity() const { return data.size(); }
    size_t Length() const { return position; }
    // What has been written so far, as a view and as a copy.
    std::string_view Data() const { return std::string_view(data).substr(0, position); }
    std::string CopyData() const { return std::string(Data()); }

    void ResizeIfNeed(size_t newSize);
    void Reset(size_t size = 0);

    template <WireNumber T>
    void Put(T value) {
        converter.CopyBytes(value, Take(sizeof value));
    }
    void Put(std::string_view text) { PutBytesWithLength(text); }
    template <class T>
    void Put(const std::vector<T>& list) {
        PutCount(list.size());
        for (const auto& element : list)
            Put(static_cast<const T&>(element));
    }
    template <class M>
    void PutListData(const std::vector<M>& records) {
        Put(records);
    }
    void Put(const INetSerializable& record) { record.Serialize(*this); }

    // Each channel in steps of 0.01, up to 2.55.
    void Put(const Color& color);
    // As the three angles.
    void Put(const Quaternion& rotation);
    void Put(const Vector2& vector) { PutAll(vector); }
    void Put(const Vector3& vector) { PutAll(vector); }
    void Put(const Vector4& vector) { PutAll(vector); }
    void Put(const glm::ivec2& vector) { PutAll(vector); }
    void Put(const glm::ivec3& vector) { PutAll(vector); }

    // Bytes with their count in front, and bare.
    void PutBytesWithLength(std::string_view bytes);
    void PutSBytesWithLength(std::string_view bytes) { PutBytesWithLength(bytes); }
    void PutByteSource(std::string_view bytes);

    // 1 to 9 bytes, the fewer the smaller the number; the same in both byte orders.
    void PutPackedULong(uint64_t value);
    void PutPackedUInt(uint32_t value) { PutPackedULong(value); }
    void PutPackedUShort(uint16_t value) { PutPackedULong(value); }

    // A value of any type above, or a Ptr<INetSerializable>. The reader must know the type.
    void PutValue(const Value& value);

private:
    char* Take(size_t size);
    void PutCount(size_t count);
    template <class V>
    void PutAll(const V& vector) {
        for (int i = 0; i < V::length(); ++i)
            Put(vector[i]);
    }

    std::string data;
    size_t position = 0;
    bool autoResize;
    EndianBitConverter converter;
};

}  // namespace SimpleNetCore
