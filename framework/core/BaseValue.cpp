#include "framework/core/BaseValue.h"

#include "base/Logger.h"
#include "framework/util/json/JsonReader.h"
#include "framework/util/json/JsonWriter.h"
#include "framework/util/json/ObjectTree.h"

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
            return "enumeration";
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

BaseValue::BaseValue(const std::string& vName, const ValueType& type, const void* vValue) : name(vName) {
    SetValue(type, vValue);
}

void BaseValue::SetValue(const ValueType& type, const void* vValue) {
    typeName = StoredTypeName(type);
    isGeneric = type.kind == ValueKind::List || type.kind == ValueKind::Map;
    value = JsonWriter::Write(ObjectTree::ToTree(type, vValue, {}));
}

bool BaseValue::GetValue(const ValueType& type, void* target) const {
    if (typeName.empty() || (value.empty() && type.kind != ValueKind::Text)) return false;
    return Guard("Error name:" + name + " value : " + value + "  typeName:" + typeName + "\n", [&] {
        if (typeName != StoredTypeName(type)) throw Error("the member is of type " + StoredTypeName(type));
        ObjectTree::FromTree(JsonReader::Parse(value), type, target, {});
    });
}
