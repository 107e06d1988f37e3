#include "devtools/lan/wire/NetDataReader.h"

#include "base/Types.h"
#include "devtools/lan/wire/NetDataWriter.h"
#include "devtools/lan/wire/WireTypes.h"

namespace SimpleNetCore {

void NetDataReader::SetSource(const NetDataWriter& dataWriter) {
    SetSource(dataWriter.Data());
}

void NetDataReader::SetSource(std::string_view source, size_t offset) {
    if (offset > source.size()) throw Error("NetDataReader: the offset lies behind the data");
    data = source;
    position = userDataOffset = offset;
}

std::string_view NetDataReader::GetBytes(size_t count) {
    if (count > AvailableBytes()) throw Error("NetDataReader: the data ends too early");
    const std::string_view bytes = data.substr(position, count);
    position += count;
    return bytes;
}

std::string NetDataReader::GetText() {
    const int count = GetInt();
    return count < 1 ? "" : std::string(GetBytes(size_t(count)));
}

size_t NetDataReader::GetCount() {
    const int count = GetInt();
    // Every element takes a byte at least: a count that promises more must not be believed.
    if (count < 0 || size_t(count) > AvailableBytes()) throw Error("NetDataReader: wrong element count");
    return size_t(count);
}

Color NetDataReader::GetColor() {
    auto channel = [this] { return float(GetByte()) * 0.01f; };
    Color color;
    color.r = channel();
    color.g = channel();
    color.b = channel();
    color.a = channel();
    return color;
}

Quaternion NetDataReader::GetQuaternion() {
    const auto angles = Get<Vector3>();
    return angles == Vector3(0) ? Quaternion(1, 0, 0, 0) : FromEuler(angles);
}

uint64_t NetDataReader::GetPackedULong() {
    const uint64_t lead = GetByte();
    if (lead <= 240) return lead;
    if (lead <= 248) return 240 + 256 * (lead - 241) + GetByte();
    if (lead == 249) {
        const uint64_t high = GetByte();
        return 2288 + 256 * high + GetByte();
    }
    const size_t bytes = lead - 247;
    return EndianBitConverter(ByteOrder::LittleEndian).FromBytes(GetBytes(bytes), 0, bytes);
}

Value NetDataReader::GetValue(std::type_index type) {
    Value value;
    ForWireTypes([&]<class T>(std::type_identity<T>) {
        if (value.IsNone() && type == typeid(T)) value = Get<T>();
    });
    if (!value.IsNone()) return value;
    const ClassInfo* info = Types::Find(type);
    if (!info || !info->Is<INetSerializable>())
        throw Error(std::string("NetDataReader cannot read type ") + (info ? info->GetName() : type.name()));
    auto record = info->Create<INetSerializable>();
    record->Deserialize(*this);
    return record;
}

}  // namespace SimpleNetCore
