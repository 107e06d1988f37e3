#include "devtools/lan/core/ServerConfiguration.h"

#include "devtools/lan/core/DataTypeMsgProcessPlugin.h"
#include "devtools/lan/core/NetHeartBeatPlugins.h"
#include "devtools/lan/core/NetPingPlugins.h"

namespace SimpleNetCore {

Ptr<ServerConfiguration> ServerConfiguration::NewDefaultConfiguration(Ptr<INetworkTransport> transport,
                                                                      Ptr<INetMsgSerializer> serializer,
                                                                      Ptr<IMessageHandler> messageHandler) {
    auto configuration = MakePtr<ServerConfiguration>(std::move(transport));
    configuration->AddPlugin(MakePtr<DataTypeMsgProcessPlugin>())
        .AddPlugin(MakePtr<NetHeartBeatPongPlugin>())
        .AddPlugin(MakePtr<NetPongPlugin>())
        .AddMessageHander(std::move(messageHandler))
        .AddMsgSerializer(std::move(serializer));
    return configuration;
}

}  // namespace SimpleNetCore
