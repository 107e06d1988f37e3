#include "framework/core/ClassValue.h"

#include "base/Logger.h"

void ClassValue::SetValue(const ClassInfo& info, const void* object) {
    fieldValues.clear();
    propertyValues.clear();
    ScriptName = info.GetName();
    for (const FieldInfo& field : info.GetFields())
        if (!field.isNotSerialised) fieldValues.emplace_back(field.name, *field.type, field.In(object));
}

void ClassValue::ApplyTo(AppModuleBase& module) const {
    if (ScriptName.empty()) return;  // settings of nothing
    const ClassInfo* info = Types::OfObject(module);
    if (!info) throw Error("the module's class is not registered");
    if (info->GetName() != ScriptName)
        Logger::Error("类型不同=》ScriptName：" + ScriptName + "  classObj:" + info->GetName());
    void* object = dynamic_cast<void*>(&module);
    for (const BaseValue& stored : fieldValues)
        for (const FieldInfo& field : info->GetFields())
            if (field.name == stored.name) stored.GetValue(*field.type, field.In(object));
    for (const BaseValue& stored : propertyValues) {
        bool isOn = module.GetEnable();
        if (stored.name == "Enable" && stored.GetValue(TypeOf<bool>(), &isOn))
            Guard("", [&] { module.SetEnable(isOn); });
    }
}
