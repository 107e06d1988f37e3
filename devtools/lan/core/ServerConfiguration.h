/*
 * Gives servers a configuration type of their own, with inherited constructors and a factory that
 * also adds the plug-ins.
 */
#pragma once

#include "devtools/lan/core/NetConfiguration.h"

namespace SimpleNetCore {

class ServerConfiguration : public NetConfiguration {
public:
    using NetConfiguration::NetConfiguration;
    static Ptr<ServerConfiguration> NewDefaultConfiguration(Ptr<INetworkTransport> transport,
                                                            Ptr<INetMsgSerializer> serializer,
                                                            Ptr<IMessageHandler> messageHandler);
};

}  // namespace SimpleNetCore
