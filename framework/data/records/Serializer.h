#pragma once

#include <string>

#include "base/Types.h"

// Writes objects as JSON for the records on the device, recordings and the host application: fields only,
// pure ASCII, and "undefined" where a list or dictionary holds null. The Deserializer reads it.
class Serializer {
public:
    // With type information, objects of derived classes start with the name of their class.
    template <class T>
    static std::string Serialize(const T& obj, bool includeTypeInfoForDerivedTypes = false,
                                 bool prettyPrint = false, bool includePrivateFields = false) {
        Serializer serializer(includeTypeInfoForDerivedTypes, prettyPrint, includePrivateFields);
        serializer.SerializeValue(obj);
        return serializer.GetJson();
    }

    Serializer(bool includeTypeInfoForDerivedTypes, bool prettyPrint, bool includePrivateFields)
        : m_includeTypeInfoForDerivedTypes(includeTypeInfoForDerivedTypes),
          m_prettyPrint(prettyPrint),
          m_includePrivateFields(includePrivateFields) {}

    // Appends the value to the text.
    template <class T>
    void SerializeValue(const T& value);
    const std::string& GetJson() const { return m_builder; }

private:
    void SerializeValue(const ValueType& type, const void* value);
    void SerializeObject(const ClassInfo& info, const void* object);
    struct TreeRules MakeRules() const;
    void Append(const class JsonValue& tree);

    std::string m_builder;
    bool m_includeTypeInfoForDerivedTypes;
    bool m_prettyPrint;
    bool m_includePrivateFields;
};

template <class T>
void Serializer::SerializeValue(const T& value) {
    // An object held by a reference to its base is written whole.
    if constexpr (std::is_polymorphic_v<T>) {
        if (const ClassInfo* info = Types::OfObject(value))
            return SerializeObject(*info, dynamic_cast<const void*>(&value));
    }
    SerializeValue(TypeOf<T>(), &value);
}
