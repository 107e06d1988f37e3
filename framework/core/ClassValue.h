#pragma once

#include <vector>

#include "framework/core/AppModuleBase.h"
#include "framework/core/BaseValue.h"

// The stored settings of one object: its fields by name. What the class no longer has is passed over.
struct ClassValue {
    std::string ScriptName;  // the class they were taken from
    std::vector<BaseValue> fieldValues;
    std::vector<BaseValue> propertyValues;

    template <class T>
    void SetValue(const T& value) {
        const ClassInfo* info = Types::OfObject(value);
        if (info) SetValue(*info, dynamic_cast<const void*>(&value));
    }
    // Also sets the property "Enable", which runs the module's hook.
    void ApplyTo(AppModuleBase& module) const;

private:
    void SetValue(const ClassInfo& info, const void* object);
};
BOOST_DESCRIBE_STRUCT(ClassValue, (), (ScriptName, fieldValues, propertyValues))
