/*
 * Puts together a server configuration from the caller's transport, serializer and message
 * handler, and adds three plug-ins of its own.
 */
#include "devtools/lan/core/ServerConfiguration.h"

#include "devtools/lan/plugins/DataTypeMsgProcessPlugin.h"
#include "devtools/lan/plugins/NetHeartBeatPlugins.h"
#include "devtools/lan/plugins/NetPingPlugins.h"

namespace SimpleNetCore {

Ptr<ServerConfiguration> ServerConfiguration::NewDefaultConfiguration(Ptr<INetworkTransport> transport,
                                                                      Ptr<INetMsgSerializer> serializer,
                                                                      Ptr<IMessageHandler> messageHandler) {
    auto configuration = MakePtr<ServerConfiguration>(std::move(transport));
    // The engine looks up a plug-in for MsgProperty::Data whenever it sends a message; without
    // one, messages would be queued but not sent.
    configuration->AddPlugin(MakePtr<DataTypeMsgProcessPlugin>())
        .AddPlugin(MakePtr<NetHeartBeatPongPlugin>())
        .AddPlugin(MakePtr<NetPongPlugin>())
        .AddMessageHander(std::move(messageHandler))
        .AddMsgSerializer(std::move(serializer));
    return configuration;
}

}  // namespace SimpleNetCore
