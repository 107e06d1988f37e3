#pragma once

#include "devtools/lan/core/NetConfiguration.h"

namespace lan {

class ServerConfiguration : public NetConfiguration {
public:
    using NetConfiguration::NetConfiguration;
    static Ptr<ServerConfiguration> NewDefaultConfiguration(Ptr<INetworkTransport> transport,
                                                            Ptr<INetMsgSerializer> serializer,
                                                            Ptr<IMessageHandler> messageHandler);
};

}  // namespace lan
