#pragma once

#include <string>

#include "base/Types.h"

// Writes objects as JSON for the records on the device, recordings and the host application: fields only,
// pure ASCII, and "undefined" where a list or dictionary holds none. The Deserializer reads it.
class Serializer {
public:
    // With type information, objects of derived classes start with the name of their class.
    template <class T>
    static std::string Serialize(const T& obj, bool includeTypeInfoForDerivedTypes = false,
                                 bool prettyPrint = false);

private:
    static std::string Write(const ValueType& type, const void* value, bool hasClassNames, bool isPretty);
    static std::string Write(const ClassInfo& info, const void* object, bool hasClassNames, bool isPretty);
};

template <class T>
std::string Serializer::Serialize(const T& obj, bool includeTypeInfoForDerivedTypes, bool prettyPrint) {
    // An object held by a reference to its base is written whole.
    if constexpr (std::is_polymorphic_v<T>) {
        if (const ClassInfo* info = Types::OfObject(obj))
            return Write(*info, dynamic_cast<const void*>(&obj), includeTypeInfoForDerivedTypes, prettyPrint);
    }
    return Write(TypeOf<T>(), &obj, includeTypeInfoForDerivedTypes, prettyPrint);
}
