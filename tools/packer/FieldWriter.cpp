/*
 * Walks YAML values along a description of their types and packs them into bytes. Numbers, flags
 * and counts go straight into body, while each distinct text goes once into a table and body holds
 * its index; Finish puts the table first. Value chooses by kind and comes back through Structure,
 * Fields and Pointer for nested types, lengthening the path that errors show. Counts are written
 * before their items, so after an exception body ends in a broken record and the writer can't be
 * used further.
 */
#include "tools/packer/FieldWriter.h"

#include <cstring>

#include "base/Vectors.h"
#include "engine/assets/Asset.h"
#include "tools/packer/art/Palette.h"

namespace {

// Seven bits a byte, lowest first, with the high bit set while more follow: 300 becomes AC 02.
void AppendNumber(std::string& out, uint64_t number) {
    for (; number >= 0x80; number >>= 7)
        out += char(number | 0x80);
    out += char(number);
}

// Lists and maps are dumped as YAML; the cut at 60 characters keeps a large block from flooding
// the message.
std::string Shown(const YAML::Node& node) {
    std::string text = node.IsScalar() ? node.Scalar() : YAML::Dump(node);
    return "\"" + text.substr(0, 60) + "\"";
}

// decode reports failure by its result, which lets the error name the place. Null, lists and maps
// are no scalars and fail before it.
template <class T>
T Convert(const YAML::Node& node, const char* kind, const std::string& where) {
    T value{};
    if (!node.IsScalar() || !YAML::convert<T>::decode(node, value))
        throw Error(where + ": " + Shown(node) + " is no " + kind);
    return value;
}

// Opaque fields are left out because Value refuses to set them.
std::string ListFields(const ClassInfo& info) {
    std::string names;
    for (const FieldInfo& field : info.GetFields())
        if (field.type->kind != ValueKind::Opaque) names += (names.empty() ? "" : ", ") + field.name;
    return names.empty() ? "it has none" : "it has " + names;
}

}  // namespace

void FieldWriter::Number(uint64_t number) {
    AppendNumber(body, number);
}

void FieldWriter::Signed(int64_t number) {
    // Folds the sign into the lowest bit so that small negative numbers stay short: 0, -1, 1, -2
    // become 0, 1, 2, 3.
    Number((uint64_t(number) << 1) ^ uint64_t(number >> 63));
}

void FieldWriter::Real(float number) {
    char bytes[sizeof number];
    // The bytes keep the order of the machine that packs, so the reader must share it.
    std::memcpy(bytes, &number, sizeof number);
    body.append(bytes, sizeof number);
}

void FieldWriter::Text(const std::string& text) {
    // The size is taken before the insertion, so the first text gets 0, the second 1, which is
    // their order in the table. A repeated text gets its old number.
    auto [entry, isNew] = textNumbers.emplace(text, textNumbers.size());
    if (isNew) {
        AppendNumber(texts, text.size());
        texts += text;
    }
    Number(entry->second);
}

std::string FieldWriter::Finish() const {
    std::string whole;
    AppendNumber(whole, textNumbers.size());
    return whole + texts + body;
}

void FieldWriter::Field(const std::string& name, const YAML::Node& source, const ClassInfo& info,
                        const std::string& where) {
    for (const FieldInfo& field : info.GetFields()) {
        if (field.name != name) continue;
        Text(name);
        return Value(source, *field.type, where + "." + name);
    }
    throw Error(where + " has no field \"" + name + "\"; " + ListFields(info));
}

void FieldWriter::Fields(const YAML::Node& source, const ClassInfo& info, const std::string& where) {
    // Null counts as no fields, not as an error.
    if (source.IsNull()) return Number(0);
    if (!source.IsMap() && !source.IsSequence())
        throw Error(where + ": " + Shown(source) + " should be fields with their values");
    Number(source.size());
    if (source.IsMap()) {
        for (const auto& entry : source)
            Field(entry.first.as<std::string>(), entry.second, info, where);
        return;
    }
    // A shorter list is fine: two values for a class of three fields write only the first two,
    // each with its name.
    if (source.size() > info.GetFields().size())
        throw Error(where + ": " + Shown(source) + " has too many values");
    for (size_t i = 0; i < source.size(); ++i)
        Field(info.GetFields()[i].name, source[i], info, where);
}

void FieldWriter::Value(const YAML::Node& source, const ValueType& type, const std::string& where) {
    switch (type.kind) {
        case ValueKind::Bool:
            Number(Convert<bool>(source, "yes or no", where));
            break;
        case ValueKind::Integer:
            Signed(Convert<int64_t>(source, "whole number", where));
            break;
        case ValueKind::Real:
            Real(Convert<float>(source, "number", where));
            break;
        case ValueKind::Text:
            Text(source.IsNull() ? "" : Convert<std::string>(source, "text", where));
            break;
        case ValueKind::Enumeration: {
            auto name = Convert<std::string>(source, "name", where);
            // The number is looked up only to check the name; what gets written is the name
            // itself.
            if (!type.GetEnum().FindNumber(name)) {
                std::string names;
                for (const auto& member : type.GetEnum().GetMembers())
                    names += " " + member.name;
                throw Error(where + ": there is no \"" + name + "\"; there are" + names);
            }
            Text(name);
            break;
        }
        case ValueKind::Object:
            Structure(source, type.GetClass(), where);
            break;
        case ValueKind::Optional:
            // A flag goes first, 1 or 0, and the value follows only after a 1.
            Number(!source.IsNull());
            if (!source.IsNull()) Value(source, type.GetElement(), where);
            break;
        case ValueKind::Pointer:
            Pointer(source, type, where);
            break;
        case ValueKind::List:
            if (!source.IsSequence()) throw Error(where + ": " + Shown(source) + " should be a list");
            Number(source.size());
            for (size_t i = 0; i < source.size(); ++i)
                Value(source[i], type.GetElement(), where + "[" + std::to_string(i) + "]");
            break;
        case ValueKind::Map:
            if (!source.IsMap())
                throw Error(where + ": " + Shown(source) + " should be names with their values");
            Number(source.size());
            for (const auto& entry : source) {
                Value(entry.first, type.GetKey(), where);
                Value(entry.second, type.GetElement(), where + "[" + entry.first.as<std::string>() + "]");
            }
            break;
        case ValueKind::Reference: {
            if (!findObject) throw Error(where + " refers to an object, which only templates can");
            bool isNone = source.IsNull() || source.Scalar().empty();
            // 0 means no object, so findObject has to count from 1 for its results to be told
            // apart.
            Number(isNone ? 0 : findObject(Convert<std::string>(source, "name of an object", where), type));
            break;
        }
        default:
            throw Error(where + " can't be set in a file");
    }
}

void FieldWriter::Structure(const YAML::Node& source, const ClassInfo& info, const std::string& where) {
    // Only a single scalar has a short form here; maps, lists and null are ordinary fields.
    if (!source.IsScalar()) return Fields(source, info, where);
    if (info.GetType() == typeid(Color)) {
        try {
            return Colour(source.Scalar());
        } catch (const Error& problem) {
            throw Error(where + ": " + problem.what());
        }
    }
    // One number for a vector is that number on every axis.
    Number(info.GetFields().size());
    // The same scalar is written for each field: 2 for a class of x, y and z gives three pairs of
    // name and 2. A text that doesn't convert fails at the first field.
    for (const FieldInfo& field : info.GetFields()) {
        Text(field.name);
        Value(source, *field.type, where + "." + field.name);
    }
}

void FieldWriter::Colour(const std::string& text) {
    ::Colour colour = ParseColour(findColour ? findColour(text) : text);
    // The layout is that of Fields, a count and then names with values, so a colour given as text
    // reads like one given field by field.
    Number(4);
    for (auto [name, value] : {std::pair("r", colour.r), std::pair("g", colour.g), std::pair("b", colour.b),
                               std::pair("a", colour.a)}) {
        Text(name);
        Real(float(value));
    }
}

void FieldWriter::Pointer(const YAML::Node& source, const ValueType& type, const std::string& where) {
    const ClassInfo& info = type.GetClass();
    bool isNone = source.IsNull() || (source.IsScalar() && source.Scalar().empty());
    Number(!isNone);
    if (isNone) return;
    // What is no asset is written in place, and the empty text stands where an asset would have
    // its path.
    if (!info.Is<Asset>()) {
        Text("");
        return Fields(source, info, where);
    }
    try {
        // The path from findAsset is stored, not the name in the source; its errors get the place
        // added below.
        Text(findAsset(Convert<std::string>(source, "name of an asset", where), info));
    } catch (const Error& problem) {
        throw Error(where + ": " + problem.what());
    }
}
