/*
 * Turns one typed value into JSON text plus a type name, and back. Storing goes through ObjectTree
 * and JsonWriter, reading through JsonReader and ObjectTree, and types are compared by the string
 * that StoredTypeName builds. A reader either hands in the type it expects or lets the stored name
 * pick one. Parsing and conversion run inside Guard, so a bad text ends in false or an empty
 * Value.
 */
#include "framework/core/BaseValue.h"

#include "base/Logger.h"
#include "base/TypeLists.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

namespace {

constexpr const char* c_unregisteredEnum = "enumeration";

// Goes through the checked GetValue, so a text that doesn't fit gives an empty Value, not a zero
// of type T.
template <class T>
Value ReadAs(const BaseValue& stored) {
    T value{};
    return stored.GetValue(TypeOf<T>(), &value) ? Value(value) : Value();
}

struct PlainType {
    const ValueType& (*type)();
    Value (*read)(const BaseValue&);
};
template <class... T>
constexpr PlainType c_typesOf[sizeof...(T)] = {{&TypeOf<T>, &ReadAs<T>}...};

// Compares by stored name, so "text" finds std::string and "long" finds int64_t. Null for lists,
// maps, enumerations and classes.
const PlainType* FindPlainType(const std::string& typeName) {
    for (const PlainType& plain : c_typesOf<bool, int, int64_t, float, double, std::string>)
        if (StoredTypeName(plain.type()) == typeName) return &plain;
    return nullptr;
}

std::string ErrorPrefix(const BaseValue& stored) {
    return "Error name:" + stored.name + " value : " + stored.value + "  typeName:" + stored.typeName + "\n";
}

}  // namespace

// Builds nested names by recursion: a map from text to a list of int becomes "Map|text|List|int".
// An optional goes by the name of its element, and an integer by its size alone, so all that are
// not 8 bytes wide are "int".
std::string StoredTypeName(const ValueType& type) {
    switch (type.kind) {
        case ValueKind::Bool:
            return "bool";
        case ValueKind::Integer:
            return type.GetSize() == 8 ? "long" : "int";
        case ValueKind::Real:
            return type.GetSize() == 8 ? "double" : "float";
        case ValueKind::Text:
            return "text";
        case ValueKind::Enumeration:
            return type.GetEnum().GetName().empty() ? c_unregisteredEnum : type.GetEnum().GetName();
        case ValueKind::Object:
        case ValueKind::Pointer:
            return type.GetClass().GetName();
        case ValueKind::Optional:
            return StoredTypeName(type.GetElement());
        case ValueKind::List:
            return "List|" + StoredTypeName(type.GetElement());
        case ValueKind::Map:
            return "Map|" + StoredTypeName(type.GetKey()) + "|" + StoredTypeName(type.GetElement());
        default:
            return "";
    }
}

BaseValue::BaseValue(const std::string& vName, const ValueType& type, const void* vValue) {
    SetValue(vName, type, vValue);
}

void BaseValue::SetValue(const std::string& vName, const ValueType& type, const void* vValue) {
    name = vName;
    SetValue(type, vValue);
}

void BaseValue::SetValue(const ValueType& type, const void* vValue) {
    typeName = StoredTypeName(type);
    isGeneric = type.kind == ValueKind::List || type.kind == ValueKind::Map;
    value = JsonWriter::Write(ObjectTree::ToTree(type, vValue, {}));
}

const ValueType* BaseValue::GetValueType() const {
    if (typeName.empty()) return nullptr;
    if (const PlainType* plain = FindPlainType(typeName)) return &plain->type();
    // A composite type is found only if a field of a registered class has exactly that type.
    if (typeName.find(c_unregisteredEnum) == std::string::npos)  // that name fits any of them
        for (const ClassInfo* info : GetRegisteredClasses())
            for (const FieldInfo& field : info->GetOwnFields())
                if (StoredTypeName(*field.type) == typeName) return field.type;
    Logger::Error("无法找到类型：" + typeName);
    return nullptr;
}

Value BaseValue::GetValue() const {
    if (const PlainType* plain = FindPlainType(typeName)) return plain->read(*this);
    Value tree;
    if (!value.empty() && GetValueType()) Guard(ErrorPrefix(*this), [&] { tree = JsonReader::Parse(value); });
    return tree;
}

bool BaseValue::GetValue(const ValueType& type, void* target) const {
    // Empty text is not JSON, so it is refused here for every type but text, for which the parser
    // is bypassed below.
    if (typeName.empty() || (value.empty() && type.kind != ValueKind::Text)) return false;
    return Guard(ErrorPrefix(*this), [&] {
        // The names must match exactly: a stored "int" is not read into a long, though the number
        // would fit. The error stays inside Guard and becomes false.
        if (typeName != StoredTypeName(type)) throw Error("the member is of type " + StoredTypeName(type));
        ObjectTree::FromTree(value.empty() ? JsonValue("") : JsonReader::Parse(value), type, target, {});
    });
}
