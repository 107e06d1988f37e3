#pragma once

#include <vector>

#include "framework/core/AppModuleBase.h"
#include "framework/core/BaseValue.h"

// The stored settings of one object: its fields by name. What the class no longer has is passed over.
struct ClassValue {
    std::string ScriptName;  // the class they were taken from
    std::vector<BaseValue> fieldValues;
    std::vector<BaseValue> propertyValues;

    ClassValue() = default;
    // Described classes have fields only, so the flag, which is about properties, changes nothing.
    template <class T>
    ClassValue(const T& value, bool /*isDeclaredOnly*/) {
        SetValue(value);
    }

    template <class T>
    void SetValue(const T& value) {
        const ClassInfo* info = Types::OfObject(value);
        if (info) SetValue(*info, dynamic_cast<const void*>(&value));
    }
    // Applies the settings to the module, or to a new one of the class ScriptName, and returns that. The
    // property "Enable" runs the module's hook; any other sets the field of its name.
    AppModuleBase& GetValue(AppModuleBase& module) const;
    Ptr<AppModuleBase> GetValue() const;

private:
    void SetValue(const ClassInfo& info, const void* object);
};
BOOST_DESCRIBE_STRUCT(ClassValue, (), (ScriptName, fieldValues, propertyValues))
