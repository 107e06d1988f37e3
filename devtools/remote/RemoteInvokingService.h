#pragma once

#include "devtools/remote/CustomServiceBase.h"
#include "devtools/remote/RemoteMethod.h"

namespace TarvoRemoteConsole {

// Lists the remote functions for each new viewer, and runs them on request. The switch has no effect.
class RemoteInvokingService : public CustomServiceBase {
public:
    void AddMethodInfo(const std::string& classFullName, RemoteMethod method);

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
