/*
 * Copies the serialisable fields of a described object into named BaseValues, and writes them back
 * into a module by matching names. ScriptName records the class, so a module can also be created
 * from the settings alone.
 */
#include "framework/core/ClassValue.h"

#include "base/Logger.h"
#include "framework/util/ReflectionUtils.h"

void ClassValue::SetValue(const ClassInfo& info, const void* object) {
    fieldValues.clear();
    propertyValues.clear();
    ScriptName = info.GetName();
    for (const FieldInfo& field : info.GetFields())
        if (!field.isNotSerialised) fieldValues.emplace_back(field.name, *field.type, field.In(object));
}

Ptr<AppModuleBase> ClassValue::GetValue() const {
    const Ptr<AppModuleBase> module =
        ReflectionUtils::CreateDefultInstance<AppModuleBase>(Types::Find<AppModuleBase>(ScriptName));
    if (module) GetValue(*module);
    return module;
}

AppModuleBase& ClassValue::GetValue(AppModuleBase& module) const {
    if (ScriptName.empty()) return module;  // settings of nothing
    const ClassInfo* info = Types::OfObject(module);
    if (!info) throw Error("the module's class is not registered");
    // A different class is only logged; the fields whose names and types match are still applied.
    if (info->GetName() != ScriptName)
        Logger::Error("类型不同=》ScriptName：" + ScriptName + "  classObj:" + info->GetName());
    // The field offsets belong to the module's actual class, so they need the address of the whole
    // object, not of its AppModuleBase part.
    void* object = dynamic_cast<void*>(&module);
    for (const std::vector<BaseValue>* values : {&fieldValues, &propertyValues})
        for (const BaseValue& stored : *values)
            for (const FieldInfo& field : info->GetFields())
                if (field.name == stored.name) stored.GetValue(*field.type, field.In(object));
    // Comes after all fields are set, so the hook behind SetEnable sees the stored settings.
    for (const BaseValue& stored : propertyValues) {
        bool isOn = module.GetEnable();
        if (stored.name == "Enable" && stored.GetValue(TypeOf<bool>(), &isOn))
            Guard("", [&] { module.SetEnable(isOn); });
    }
    return module;
}
