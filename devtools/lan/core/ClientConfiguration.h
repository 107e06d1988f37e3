#pragma once

#include "devtools/lan/core/NetConfiguration.h"
#include "devtools/lan/plugins/AutoReconnectPlugin.h"

namespace SimpleNetCore {

// A client's configuration. Ping and reconnection are off until they are asked for here.
class ClientConfiguration : public NetConfiguration {
public:
    using NetConfiguration::NetConfiguration;
    static Ptr<ClientConfiguration> NewDefaultConfiguration(Ptr<INetworkTransport> transport,
                                                            Ptr<INetMsgSerializer> serializer,
                                                            Ptr<IMessageHandler> messageHandler);

    ClientConfiguration& EnablePing();
    ClientConfiguration& EnableReconnect();
    AutoReconnectPlugin* GetReconnectPlugin() const;

    void Init(NetworkCommon& networkCommon) override;

private:
    bool enablePing = false;
    bool enableReconnect = false;
};

}  // namespace SimpleNetCore
