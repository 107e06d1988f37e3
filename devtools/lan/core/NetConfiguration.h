#pragma once

#include <map>
#include <string>
#include <vector>

#include "devtools/lan/core/IMessageHandler.h"
#include "devtools/lan/plugins/NetMsgProcessPluginBase.h"
#include "devtools/lan/transport/INetworkTransport.h"
#include "devtools/lan/wire/INetMsgSerializer.h"
#include "devtools/lan/wire/MsgCompressBase.h"
#include "devtools/lan/wire/MsgEncryptionBase.h"

namespace SimpleNetCore {

// Everything that one engine works with. Its owner puts it together with chained calls and hands it to the
// engine, which initialises and releases it; nothing changes in between.
class NetConfiguration {
public:
    explicit NetConfiguration(Ptr<INetworkTransport> transport);
    virtual ~NetConfiguration() = default;

    NetConfiguration& SetByteOrder(ByteOrder order);
    NetConfiguration& EnableStatistics();
    NetConfiguration& AddMessageHander(Ptr<IMessageHandler> messageHander);
    NetConfiguration& AddMsgSerializer(Ptr<INetMsgSerializer> serializer);
    // Takes the place of an earlier plug-in with the same property byte.
    NetConfiguration& AddPlugin(Ptr<NetMsgProcessPluginBase> plugin);
    NetConfiguration& EnableEncryption();
    // The compressor for what is sent, by name in any case or by its type byte; throws for an unknown one.
    NetConfiguration& SetMsgCompress(const std::string& compressTypeName);
    NetConfiguration& SetMsgCompress(uint8_t compressType);
    // Everything then runs inside the engine's Update.
    NetConfiguration& DisableMultithreading();

    INetworkTransport* GetTransport() const { return transport.get(); }
    IMessageHandler* GetMessageHander() const { return messageHander.get(); }
    INetMsgSerializer* GetMsgSerializer() const { return serializer.get(); }
    NetMsgProcessPluginBase* GetPlugin(uint8_t property) const;
    // In the order in which they were added.
    const std::vector<Ptr<NetMsgProcessPluginBase>>& GetNetMsgProcessPlugins() const { return pluginList; }
    MsgEncryptionBase* GetMsgEncryption() const { return msgEncryption.get(); }
    MsgCompressBase* GetSendCompressFunction() const { return sendMsgCompress.get(); }
    MsgCompressBase* GetCompressFunction(uint8_t compressType) const;
    bool UseMultithreading() const { return useMultithreading; }

    // The engine's.
    virtual void Init(NetworkCommon& networkCommon);
    void Release();

    ByteOrder byteOrder = ByteOrder::BigEndian;
    bool UseStatistics = false;
    bool IsEncryption = false;

private:
    void AddAllCompressFun();

    Ptr<INetworkTransport> transport;
    Ptr<IMessageHandler> messageHander;
    Ptr<INetMsgSerializer> serializer;
    std::vector<Ptr<NetMsgProcessPluginBase>> pluginList;
    Ptr<MsgEncryptionBase> msgEncryption;
    std::map<uint8_t, Ptr<MsgCompressBase>> compressFun;
    Ptr<MsgCompressBase> sendMsgCompress;
    bool isAddAllCompressFun = false;
    bool useMultithreading = true;
};

}  // namespace SimpleNetCore
