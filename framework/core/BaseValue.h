#pragma once

#include <string>

#include "base/Types.h"

// One named value of an object, kept as JSON text together with the name of its type.
struct BaseValue {
    std::string name;
    std::string typeName;
    bool isGeneric = false;  // a list or a map: its element types follow the name behind "|"
    std::string value;

    BaseValue() = default;
    BaseValue(const std::string& vName, const ValueType& type, const void* vValue);

    void SetValue(const std::string& vName, const ValueType& type, const void* vValue);
    void SetValue(const ValueType& type, const void* vValue);

    // The type that typeName names: a plain one, or that of a field of a registered class. Otherwise null,
    // with an error line.
    const ValueType* GetValueType() const;
    // A number, truth value or text as the type that typeName names, anything else as a JsonValue. None when
    // there is no value or it can't be read.
    Value GetValue() const;
    // Fills a value of the given type. False, with an error line, when the text is none of that type.
    bool GetValue(const ValueType& type, void* target) const;
    bool EqualTo(const BaseValue& v) const { return typeName == v.typeName && value == v.value; }
};
BOOST_DESCRIBE_STRUCT(BaseValue, (), (name, typeName, isGeneric, value))

// The name that a stored type goes by: "int", "text", a registered class, "List|int".
std::string StoredTypeName(const ValueType& type);
