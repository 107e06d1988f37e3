#include "devtools/lan/core/ClientConfiguration.h"

#include "devtools/lan/plugins/DataTypeMsgProcessPlugin.h"
#include "devtools/lan/plugins/NetHeartBeatPlugins.h"
#include "devtools/lan/plugins/NetPingPlugins.h"

namespace SimpleNetCore {

Ptr<ClientConfiguration> ClientConfiguration::NewDefaultConfiguration(Ptr<INetworkTransport> transport,
                                                                      Ptr<INetMsgSerializer> serializer,
                                                                      Ptr<IMessageHandler> messageHandler) {
    auto configuration = MakePtr<ClientConfiguration>(std::move(transport));
    configuration->AddPlugin(MakePtr<DataTypeMsgProcessPlugin>())
        .AddPlugin(MakePtr<NetHeartBeatPingPlugin>())
        .AddPlugin(MakePtr<NetPingPlugin>())
        .AddPlugin(MakePtr<AutoReconnectPlugin>())
        .AddMessageHander(std::move(messageHandler))
        .AddMsgSerializer(std::move(serializer));
    return configuration;
}

ClientConfiguration& ClientConfiguration::EnablePing() {
    enablePing = true;
    return *this;
}

ClientConfiguration& ClientConfiguration::EnableReconnect() {
    enableReconnect = true;
    return *this;
}

AutoReconnectPlugin* ClientConfiguration::GetReconnectPlugin() const {
    return dynamic_cast<AutoReconnectPlugin*>(GetPlugin(MsgProperty::Reconnect));
}

void ClientConfiguration::Init(NetworkCommon& networkCommon) {
    if (auto* ping = dynamic_cast<NetPingPlugin*>(GetPlugin(MsgProperty::PingEcho)))
        ping->SetEnable(enablePing);
    if (auto* reconnect = GetReconnectPlugin()) reconnect->SetEnable(enableReconnect);
    NetConfiguration::Init(networkCommon);
}

}  // namespace SimpleNetCore
