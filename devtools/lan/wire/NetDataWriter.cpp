#include "devtools/lan/wire/NetDataWriter.h"

#include <algorithm>
#include <climits>

#include "base/ClassName.h"
#include "base/Logger.h"
#include "devtools/lan/wire/WireTypes.h"

namespace SimpleNetCore {

NetDataWriter::NetDataWriter(bool autoResize, size_t initialSize, ByteOrder byteOrder)
    : data(initialSize, '\0'), autoResize(autoResize), converter(byteOrder) {}

void NetDataWriter::ResizeIfNeed(size_t newSize) {
    if (data.size() >= newSize) return;
    size_t capacity = std::max<size_t>(data.size(), 1);
    while (capacity < newSize)
        capacity *= 2;
    data.resize(capacity);
}

void NetDataWriter::Reset(size_t size) {
    ResizeIfNeed(size);
    position = 0;
}

char* NetDataWriter::Take(size_t size) {
    if (autoResize) ResizeIfNeed(position + size);
    if (data.size() - position < size) throw Error("NetDataWriter: the value does not fit the buffer");
    char* place = data.data() + position;
    position += size;
    return place;
}

void NetDataWriter::PutCount(size_t count) {
    if (count > INT_MAX) throw Error("NetDataWriter: too many elements");
    Put(int(count));
}

void NetDataWriter::PutByteSource(std::string_view bytes) {
    std::copy(bytes.begin(), bytes.end(), Take(bytes.size()));
}

void NetDataWriter::PutBytesWithLength(std::string_view bytes) {
    PutCount(bytes.size());
    PutByteSource(bytes);
}

void NetDataWriter::Put(const Color& color) {
    for (float channel : {color.r, color.g, color.b, color.a})
        Put(uint8_t(int64_t(std::clamp(channel, -1e6f, 1e6f) * 100)));
}

void NetDataWriter::Put(const Quaternion& rotation) {
    Put(ToEuler(rotation) + 0.0f);  // no negative zeros
}

void NetDataWriter::PutPackedULong(uint64_t value) {
    if (value <= 240) return Put(uint8_t(value));
    if (value <= 2287) {
        Put(uint8_t(241 + (value - 240) / 256));
        return Put(uint8_t(value - 240));
    }
    if (value <= 67823) {
        Put(uint8_t(249));
        Put(uint8_t((value - 2288) / 256));
        return Put(uint8_t(value - 2288));
    }
    size_t bytes = 3;
    while (bytes < 8 && value >> (8 * bytes) != 0)
        ++bytes;
    Put(uint8_t(247 + bytes));
    EndianBitConverter(ByteOrder::LittleEndian).CopyBytes(value, bytes, Take(bytes));
}

void NetDataWriter::PutValue(const Value& value) {
    if (value.IsNone()) return Logger::Error("PutValue is null");
    bool isWritten = false;
    ForWireTypes([&]<class T>(std::type_identity<T>) {
        const T* content = isWritten ? nullptr : value.TryGet<T>();
        if (!content) return;
        Put(*content);
        isWritten = true;
    });
    if (isWritten) return;
    auto* record = value.TryGet<Ptr<INetSerializable>>();
    if (!record) throw Error("NetDataReader cannot write type " + ClassName(value.GetType()));
    Put(**record);
}

}  // namespace SimpleNetCore
