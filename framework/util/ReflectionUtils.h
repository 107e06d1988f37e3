#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/Logger.h"
#include "base/Types.h"
#include "base/Value.h"
#include "framework/util/json/JsonValue.h"

// Finds registered classes, makes their objects, and reads, writes and calls members by name. Nothing here
// throws: a failure is logged and gives null, or nothing.
class ReflectionUtils {
public:
    static const ClassInfo* GetTypeByTypeFullName(const std::string& typeFullName,
                                                  bool isShowErrorLog = true);
    // The direct subclasses in the order of their registration; with all, each is followed by its own.
    static std::vector<const ClassInfo*> GetChildTypes(const ClassInfo& parentType,
                                                       bool isContainsAllChild = true);
    template <class Base>
    static Ptr<Base> CreateDefultInstance(const ClassInfo* type);

    // Registered classes have a default constructor, so there are no parameters to make up.
    template <class Base>
    static Ptr<Base> CreateDefultInstanceAll(const ClassInfo* type, bool /*isDeepParameters*/) {
        return CreateDefultInstance<Base>(type);
    }

    template <class T>
    static constexpr bool IsDelegate() {
        return std::is_base_of_v<DelegateList, T> && !std::is_same_v<T, DelegateList>;
    }
    template <class T>
    static const std::string& GetTypeName4CodeFormat() {
        return ClassName<T>();
    }

    // Field values as JSON trees; null for a missing field.
    static void SetFieldInfo(const ClassInfo& t, void* instance, const std::string& fieldName,
                             const JsonValue& value);
    static JsonValue GetFieldInfo(const ClassInfo& t, const void* instance, const std::string& fieldName);
    // The registry has no accessors: a property is the described field behind it.
    static void SetPropertyInfo(const ClassInfo& t, void* instance, const std::string& propertyName,
                                const JsonValue& value) {
        SetFieldInfo(t, instance, propertyName, value);
    }
    static JsonValue GetPropertyInfo(const ClassInfo& t, const void* instance,
                                     const std::string& propertyName) {
        return GetFieldInfo(t, instance, propertyName);
    }

    // Static functions that configurations name. The parameters may be changed by the call.
    using Method = std::function<Value(Values& paras)>;
    static void RegisterMethod(const std::string& typeName, const std::string& methodName, Method method);
    static Value InvokMethod(const std::string& typeName, const std::string& methodName, Values& paras);

    // All fields that are not null, by name, and back.
    template <class T>
    static JsonValue GetClassOrStructData(const T& data) {
        return GetData(ClassOf<T>(), &data);
    }
    template <class T>
    static void SetClassOrStructData(const JsonValue& dic, T& instance) {
        SetData(dic, ClassOf<T>(), &instance);
    }

    // A copy that shares no record with the original, however deep.
    template <class T>
    static Ptr<T> DeepCopySelf(const Ptr<T>& obj);

private:
    static JsonValue GetData(const ClassInfo& info, const void* object);
    static void SetData(const JsonValue& data, const ClassInfo& info, void* object);
    static void Unshare(const ValueType& type, void* value);
};

template <class Base>
Ptr<Base> ReflectionUtils::CreateDefultInstance(const ClassInfo* type) {
    Ptr<Base> made;
    if (!type)
        Logger::Error("Type不可为：null");
    else
        Guard("创建默认实例失败！Type:" + type->GetName() + " ", [&] { made = type->Create<Base>(); });
    return made;
}

template <class T>
Ptr<T> ReflectionUtils::DeepCopySelf(const Ptr<T>& obj) {
    Ptr<T> copy = obj;
    Unshare(TypeOf<Ptr<T>>(), &copy);
    return copy;
}
