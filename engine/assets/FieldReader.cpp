/*
 * Decodes packed bytes into described objects. The constructor reads the table of texts, after
 * which a single position moves forward through the values. ReadFields and ReadValue call each
 * other for nested objects, lists and maps, guided by the type descriptions, since the bytes carry
 * no types of their own. Reads therefore have to follow the packed order exactly, and after an
 * error the object may be partly filled.
 */
#include "engine/assets/FieldReader.h"

#include <cstring>

#include "engine/assets/AssetReferences.h"

FieldReader::FieldReader(const PackedData& data, std::string source)
    : data(data), source(std::move(source)), at(data.GetBytes().data()), end(at + data.GetSize()) {
    // ReadCount bounds both the number of texts and each length by the bytes that are left, so
    // neither the reservation nor the copying can go beyond what the data could hold.
    size_t count = ReadCount();
    texts.reserve(count);
    for (size_t i = 0; i < count; ++i) {
        size_t size = ReadCount();
        texts.emplace_back(at, size);
        at += size;
    }
}

void FieldReader::Fail(const std::string& problem) const {
    throw Error(source + ": " + problem);
}

// Seven bits per byte, lowest first; a byte below 0x80 ends the number. The bytes AC 02 give 44 +
// (2 << 7) = 300. After ten bytes without an end the data counts as damaged.
uint64_t FieldReader::ReadNumber() {
    uint64_t number = 0;
    for (int shift = 0; shift < 64; shift += 7) {
        if (at == end) Fail("the packed data is cut off");
        auto byte = static_cast<unsigned char>(*at++);
        number |= uint64_t(byte & 0x7f) << shift;
        if (byte < 0x80) return number;
    }
    Fail("the packed data is damaged");
}

int64_t FieldReader::ReadSigned() {
    uint64_t number = ReadNumber();
    // The lowest bit holds the sign: 4 gives 2, and 5 gives 2 ^ -1 = -3.
    return int64_t(number >> 1) ^ -int64_t(number & 1);
}

// Whatever is counted takes a byte at least, so a count can't be larger than the rest.
size_t FieldReader::ReadCount() {
    uint64_t count = ReadNumber();
    // The comparison is done in 64 bits, before the count is narrowed to size_t.
    if (count > uint64_t(end - at)) Fail("the packed data is damaged");
    return size_t(count);
}

float FieldReader::ReadReal() {
    float number = 0;
    if (end - at < ptrdiff_t(sizeof number)) Fail("the packed data is cut off");
    std::memcpy(&number, at, sizeof number);
    at += sizeof number;
    return number;
}

const std::string& FieldReader::ReadText() {
    uint64_t number = ReadNumber();
    if (number >= texts.size()) Fail("the packed data is damaged");
    return texts[number];
}

const FieldInfo& FieldReader::FindField(const ClassInfo& info, size_t name) {
    if (name >= texts.size()) Fail("the packed data is damaged");
    // One slot for each text number, filled when a class first meets that name. Later objects of
    // the class find their field without comparing strings.
    std::vector<const FieldInfo*>& known = fieldsByName[&info];
    if (known.empty()) known.resize(texts.size());
    if (!known[name]) {
        for (const FieldInfo& field : info.GetFields())
            if (!known[name] && field.name == texts[name]) known[name] = &field;
        // An unknown field can't be skipped, because nothing in the data tells how long its value
        // is.
        if (!known[name]) Fail("the class " + info.GetName() + " has no field \"" + texts[name] + "\"");
    }
    return *known[name];
}

// Only the fields that were packed are written; the others keep what the object had before.
void FieldReader::ReadFields(void* object, const ClassInfo& info) {
    for (size_t count = ReadCount(); count > 0; --count) {
        const FieldInfo& field = FindField(info, ReadNumber());
        ReadValue(field.In(object), *field.type);
    }
}

void FieldReader::ReadValue(void* value, const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Bool:
            type.SetInteger(value, ReadNumber() != 0);
            break;
        case ValueKind::Integer:
            // SetInteger reports whether the number fits the field's own width.
            if (!type.SetInteger(value, ReadSigned())) Fail("a number does not fit its field");
            break;
        case ValueKind::Real:
            type.SetReal(value, ReadReal());
            break;
        case ValueKind::Text:
            type.SetText(value, ReadText());
            break;
        case ValueKind::Enumeration: {
            const std::string& name = ReadText();
            auto number = type.GetEnum().FindNumber(name);
            // Enumerations are packed by member name, so their numbers may change without harm to
            // packed files, but a renamed member fails here.
            if (!number) Fail("there is no value \"" + name + "\"");
            type.SetInteger(value, *number);
            break;
        }
        case ValueKind::Object:
            ReadFields(value, type.GetClass());
            break;
        case ValueKind::Optional:
            if (ReadNumber() != 0) ReadValue(type.Emplace(value), type.GetElement());
            break;
        case ValueKind::Pointer:
            ReadPointer(value, type);
            break;
        case ValueKind::List:
            // Emptied first, so that items the object was constructed with don't stay in front of
            // the packed ones.
            type.Reset(value);
            for (size_t count = ReadCount(); count > 0; --count)
                type.Append(value, [&](void* item) { return ReadValue(item, type.GetElement()), true; });
            break;
        case ValueKind::Map:
            ReadMap(value, type);
            break;
        case ValueKind::Reference: {
            uint64_t number = ReadNumber();
            // The owner has to set connect before it reads fields that contain references.
            if (!connect) Fail("a reference to an object stands outside a template");
            connect(value, type, number);
            break;
        }
        default:
            Fail("a field has a type that can't be packed");
    }
}

void FieldReader::ReadPointer(void* value, const ValueType& type) {
    if (ReadNumber() == 0) return type.Reset(value);
    const std::string& name = ReadText();
    if (!type.GetClass().Is<Asset>()) {
        // An empty name stands for the field's declared class. A named one must be that class or
        // derive from it, or the new object wouldn't fit the pointer.
        const ClassInfo* info = name.empty() ? &type.GetClass() : Types::Find(name);
        if (!info || !info->Is(type.GetClass())) Fail("there is no class \"" + name + "\" for a field");
        return ReadFields(type.EmplaceClass(value, *info), *info);
    }
    Ptr<Asset> asset = AssetReferences::Find(name, type.GetClass(), source);
    // A missing asset empties the field and reading goes on; it doesn't make the whole object
    // fail.
    if (!asset) return type.Reset(value);
    // Shares ownership with the asset but holds the address of the complete object, since the
    // Asset part may lie elsewhere in it.
    std::shared_ptr<void> whole(asset, dynamic_cast<void*>(asset.get()));
    type.Share(value, whole, type.GetClass());
}

void FieldReader::ReadMap(void* value, const ValueType& type) {
    type.Reset(value);
    for (size_t count = ReadCount(); count > 0; --count) {
        const ValueType& key = type.GetKey();
        if (key.kind == ValueKind::Text) {
            std::string name = ReadText();
            ReadValue(type.Insert(value, &name), type.GetElement());
        } else {
            // Enumerations and integers: the key's own bytes, of which none is larger than this.
            int64_t number = 0;
            // The key is read in full before Insert, which needs it to make the place that the
            // value is then read into.
            ReadValue(&number, key);
            ReadValue(type.Insert(value, &number), type.GetElement());
        }
    }
}
