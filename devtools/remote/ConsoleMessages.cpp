#include "devtools/remote/ConsoleMessages.h"

#include "devtools/lan/services/JsonReflectUtils.h"
#include "devtools/lan/wire/ReflectionTool.h"
#include "devtools/lan/wire/WireTypes.h"
#include "framework/util/time/DateTime.h"

namespace TarvoRemoteConsole {

std::string TypeNameOf(const std::type_info& type) {
    if (type == typeid(std::string)) return "string";
    if (type == typeid(int64_t)) return "long";
    return ClassName(type);
}

std::string Cut(const std::string& text, size_t size) {
    if (text.size() <= size) return text;
    while (size > 0 && (text[size] & 0xC0) == 0x80)
        --size;
    return text.substr(0, size) + "...";
}

std::string LogData::ToString() const {
    const std::string time = DateTime::ToText(logTime);
    return Concat("[", time.substr(time.find(' ') + 1), "] [", index, "] ", condition,
                  stackTrace.empty() ? "" : "\n", stackTrace);
}

template <class F>
static void WithParameterType(const std::string& name, F&& use) {
    SimpleNetCore::ForTypes<std::string, bool, int, int64_t, float, double, LogKind>(
        [&]<class T>(std::type_identity<T> type) {
            if (TypeNameOf(typeid(T)) == name) use(type);
        });
}

const ValueType* ParamsData::GetParamValueType() const {
    const ValueType* found = nullptr;
    WithParameterType(paraTypeFullName, [&]<class T>(std::type_identity<T>) { found = &TypeOf<T>(); });
    if (!found) Logger::Error("无法找到类型：" + paraTypeFullName);
    return found;
}

Value ParamsData::GetDefaultValue() const {
    Value value;
    WithParameterType(paraTypeFullName, [&]<class T>(std::type_identity<T>) {
        if (defaultValueStr.empty())
            value = SimpleNetCore::ReflectionTool::CreateBaseTypeDefultInstance<T>();
        else if (const auto read = SimpleNetManager::JsonReflectUtils::FromJson<T>(defaultValueStr))
            value = *read;
    });
    return value;
}

void UseMethod2Server::Serialize(SimpleNetCore::NetDataWriter& writer) const {
    std::vector<std::string> names, values;
    for (const auto& [name, value] : paramNameValues) {
        names.push_back(name);
        values.push_back(value);
    }
    writer.Put(classFullName);
    writer.Put(methodName);
    writer.Put(names);
    writer.Put(values);
}

void UseMethod2Server::Deserialize(SimpleNetCore::NetDataReader& reader) {
    classFullName = reader.GetString();
    methodName = reader.GetString();
    const std::vector<std::string> names = reader.GetStringArray();
    const std::vector<std::string> values = reader.GetStringArray();
    if (values.size() < names.size()) throw Error("a parameter has no value");
    paramNameValues.Clear();
    for (size_t i = 0; i < names.size(); ++i) {
        if (paramNameValues.Contains(names[i])) throw Error("a parameter is named twice");
        paramNameValues[names[i]] = values[i];
    }
}

}  // namespace TarvoRemoteConsole
