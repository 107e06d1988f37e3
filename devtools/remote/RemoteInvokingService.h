#pragma once

#include "devtools/remote/CustomServiceBase.h"
#include "devtools/remote/RemoteMethod.h"

namespace TarvoRemoteConsole {

// Lists the remote functions for each new viewer, and runs them on request. The switch has no effect.
class RemoteInvokingService : public CustomServiceBase {
public:
    void AddMethodInfo(const std::string& classFullName, RemoteMethod method);

    // A function's marks of one kind: its one RemoteInvokingAttribute, or its parameters' descriptions.
    template <class M>
    static std::vector<M> GetCustomAttributes(const RemoteMethod& method) {
        if constexpr (std::is_same_v<M, RemoteInvokingAttribute>)
            return {method.mark};
        else
            return method.descriptions;
    }
    template <class M>
    static std::optional<M> GetCustomAttribute(const RemoteMethod& method) {
        const std::vector<M> marks = GetCustomAttributes<M>(method);
        return marks.empty() ? std::nullopt : std::optional<M>(marks.front());
    }

    static std::string GetDefaultValueString(const std::string& classFullName,
                                             const RemoteMethod::ParameterType& type,
                                             const ParamsDescriptionAttribute& description);
    // The choices that a viewer offers; for a list, those of its elements.
    static std::vector<std::string> GetTypeSelectItemValues(const ValueType& type,
                                                            const ParamsDescriptionAttribute& description);
    static std::vector<std::string> GetSimpleTypeSelectItem(const ValueType& type,
                                                            const ParamsDescriptionAttribute& description);

    std::string GetFunctionName() const override { return "RemoteInvoking"; }
    void OnStart() override;

private:
    void OnPlayerLogin(const Ptr<Player>& player) override;
    void OnRemoteInvokingEvent(const NetMessageData& message);
    const RemoteMethod* Find(const UseMethod2Server& request) const;

    OrderedMap<std::string, std::vector<RemoteMethod>> invokeMothodsInfos;  // by class
};
BOOST_DESCRIBE_STRUCT(RemoteInvokingService, (SimpleNetManager::ServiceBase), ())

}  // namespace TarvoRemoteConsole
