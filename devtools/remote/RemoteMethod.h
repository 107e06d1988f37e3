#pragma once

#include <functional>
#include <utility>

#include "devtools/lan/services/JsonReflectUtils.h"
#include "devtools/lan/wire/ReflectionTool.h"
#include "devtools/remote/ConsoleMessages.h"

namespace TarvoRemoteConsole {

// How a viewer shows a remote function.
struct RemoteInvokingAttribute {
    static constexpr const char* MethodType_Custom = "Custom";
    static constexpr const char* MethodType_System = "System";

    std::string GetMethodType() const { return methodType.empty() ? MethodType_Custom : methodType; }

    std::string methodType;  // its group
    std::string name;
    std::string description;
};

// Names one parameter, and says how a viewer shows it.
struct ParamsDescriptionAttribute {
    static const ParamsDescriptionAttribute* GetParamsDescription(
        const std::vector<ParamsDescriptionAttribute>& list, const std::string& paramName) {
        for (const ParamsDescriptionAttribute& description : list)
            if (description.paramName == paramName) return &description;
        return nullptr;
    }

    std::string paramName;
    std::string paramsDescriptionName;
    std::vector<std::string> selectItemValues;  // the choices of a text
    std::function<Value()> getDefaultValue;
};

// A function that viewers may call, with everything they are told about it.
struct RemoteMethod {
    struct ParameterType {
        const ValueType* type;
        std::string name;
        // As JSON: the value if it is of this type, else the type's default.
        std::string (*toJson)(const Value& value);
    };

    // There must be one description for each parameter, in their order.
    template <class... A>
    RemoteMethod(std::string methodName, void (*function)(A...), RemoteInvokingAttribute mark,
                 std::vector<ParamsDescriptionAttribute> descriptions = {})
        : methodName(std::move(methodName)),
          mark(std::move(mark)),
          descriptions(std::move(descriptions)),
          types{{&TypeOf<std::decay_t<A>>(), TypeNameOf(typeid(A)), &ToJson<std::decay_t<A>>}...} {
        if (this->descriptions.size() != sizeof...(A)) throw Error("each parameter needs its description");
        call = [function](const std::vector<std::string>& jsons) {
            Call(function, jsons, std::index_sequence_for<A...>());
        };
    }

    std::string methodName;
    RemoteInvokingAttribute mark;
    std::vector<ParamsDescriptionAttribute> descriptions;
    std::vector<ParameterType> types;
    // Takes the arguments as JSON; throws, without calling, when one can't be read.
    std::function<void(const std::vector<std::string>&)> call;

private:
    template <class... A, size_t... I>
    static void Call(void (*function)(A...), [[maybe_unused]] const std::vector<std::string>& jsons,
                     std::index_sequence<I...>) {
        function(SimpleNetManager::JsonReflectUtils::Read<std::decay_t<A>>(jsons.at(I))...);
    }

    template <class T>
    static std::string ToJson(const Value& value) {
        const T* given = value.TryGet<T>();
        return SimpleNetManager::JsonReflectUtils::ToJson(
            given ? *given : SimpleNetCore::ReflectionTool::CreateBaseTypeDefultInstance<T>());
    }
};

}  // namespace TarvoRemoteConsole
