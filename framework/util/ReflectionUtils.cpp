/*
 * Reaches classes, fields and methods by name at run time. Classes and their fields come from the
 * registered type information, and field values pass through JSON trees in both directions.
 * Methods come from a separate table that RegisterMethod fills, so a method must be entered there
 * before InvokMethod can find it. Unshare uses the same field descriptions to make a copied value
 * independent of its source.
 */
#include "framework/util/ReflectionUtils.h"

#include <algorithm>
#include <unordered_map>

#include "framework/util/json/ObjectTree.h"

const ClassInfo* ReflectionUtils::GetTypeByTypeFullName(const std::string& typeFullName,
                                                        bool isShowErrorLog) {
    // An empty name gives null without a log entry, even when logging is asked for.
    if (typeFullName.empty()) return nullptr;
    const ClassInfo* info = Types::Find(typeFullName);
    if (!info && isShowErrorLog) Logger::Error("无法找到类型：" + typeFullName);
    return info;
}

std::vector<const ClassInfo*> ReflectionUtils::GetChildTypes(const ClassInfo& parentType,
                                                             bool isContainsAllChild) {
    std::vector<const ClassInfo*> children;
    for (const ClassInfo* child : Types::Subclasses(parentType, true)) {
        // Each child is put in before the search goes below it, so in the full list a class comes
        // directly before its own descendants.
        children.push_back(child);
        if (!isContainsAllChild) continue;
        std::vector<const ClassInfo*> below = GetChildTypes(*child, true);
        children.insert(children.end(), below.begin(), below.end());
    }
    return children;
}

// Logs a name that isn't found and returns null, so callers only have to test for it.
static const FieldInfo* FindField(const ClassInfo& info, const std::string& name) {
    for (const FieldInfo& field : info.GetFields()) {
        if (field.name == name) return &field;
    }
    Logger::Error("获取失败：type:" + info.GetName() + "  fieldName: " + name);
    return nullptr;
}

void ReflectionUtils::SetFieldInfo(const ClassInfo& t, void* instance, const std::string& fieldName,
                                   const JsonValue& value) {
    const FieldInfo* field = FindField(t, fieldName);
    if (!field) return;
    Guard("SetFieldInfo " + fieldName + " ",
          [&] { ObjectTree::FromTree(value, *field->type, field->In(instance), {}); });
}

JsonValue ReflectionUtils::GetFieldInfo(const ClassInfo& t, const void* instance,
                                        const std::string& fieldName) {
    const FieldInfo* field = FindField(t, fieldName);
    // A missing field gives a default JsonValue.
    return field ? ObjectTree::ToTree(*field->type, field->In(instance), {}) : JsonValue();
}

// The table is made on the first call, so methods can be registered during static initialisation,
// whatever order the source files are initialised in.
static std::unordered_map<std::string, ReflectionUtils::Method>& Methods() {
    static std::unordered_map<std::string, ReflectionUtils::Method> methods;
    return methods;
}

void ReflectionUtils::RegisterMethod(const std::string& typeName, const std::string& methodName,
                                     Method method) {
    // The key is the type and method joined by a dot; registering the same pair again replaces the
    // earlier method.
    Methods()[typeName + "." + methodName] = std::move(method);
}

Value ReflectionUtils::InvokMethod(const std::string& typeName, const std::string& methodName,
                                   Values& paras) {
    Value result;
    auto found = Methods().find(typeName + "." + methodName);
    if (found == Methods().end())
        Logger::Error("获取方法失败：type:" + typeName + "  methodName: " + methodName);
    else
        Guard("InvokMethod " + found->first + " ", [&] { result = found->second(paras); });
    return result;
}

JsonValue ReflectionUtils::GetData(const ClassInfo& info, const void* object) {
    return ObjectTree::ClassOrStructToJsonObject(info, object, {.ignoresMarks = true});
}

void ReflectionUtils::SetData(const JsonValue& data, const ClassInfo& info, void* object) {
    Guard("SetClassOrStructData ", [&] { ObjectTree::JsonObjectToClassOrStruct(data, info, object, {}); });
}

// Puts copies in place of all records that a value shares with the one it was copied from.
void ReflectionUtils::Unshare(const ValueType& type, void* value) {
    // Works on the fields in place, so the object passed in must already belong to the copy and
    // not to the source.
    auto unshareFields = [](const ClassInfo& info, void* object) {
        for (const FieldInfo& field : info.GetFields())
            Unshare(*field.type, field.In(object));
    };
    switch (type.kind) {
        case ValueKind::Object:
            unshareFields(type.GetClass(), value);
            break;
        case ValueKind::Optional:
            // The target is reached through a const address, although the value itself may be
            // changed here.
            if (const void* target = type.GetTarget(value))
                Unshare(type.GetElement(), const_cast<void*>(target));
            break;
        case ValueKind::Pointer: {
            const void* original = type.GetTarget(value);
            if (!original) break;
            // The class is that of the record pointed to, so a derived record is copied with its
            // own fields and not cut down to the declared class.
            const ClassInfo& info = type.GetTargetClass(value);
            std::shared_ptr<void> copy = info.CreateShared();
            // These copies still share deeper records with the original. If a record holds a
            // pointer to another, both point to the same one until unshareFields gives the copy
            // its own; the original is left as it was. Nothing notes which records have been
            // copied, so two pointers to one record end with two separate copies, and records must
            // not lead back to themselves.
            for (const FieldInfo& field : info.GetFields())
                field.type->Copy(field.In(copy.get()), field.In(original));
            unshareFields(info, copy.get());
            // Comes last, because letting go of the original earlier could destroy it while its
            // fields are still being read.
            type.Share(value, copy, info);
            break;
        }
        case ValueKind::List:
        case ValueKind::Map:
            for (size_t i = 0; i < type.GetCount(value); i++) {
                // Items without an address to change are skipped.
                if (void* item = type.GetMutableItem(value, i)) Unshare(type.GetElement(), item);
            }
            break;
        default:
            break;
    }
}
