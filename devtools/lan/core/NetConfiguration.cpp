#include "devtools/lan/core/NetConfiguration.h"

#include "base/PlainText.h"
#include "devtools/lan/core/LanTypes.h"
#include "devtools/lan/wire/MsgEncryptionRC4.h"

namespace SimpleNetCore {

NetConfiguration::NetConfiguration(Ptr<INetworkTransport> transport)
    : transport(std::move(transport)), msgEncryption(MakePtr<MsgEncryptionRC4>(0)) {}

NetConfiguration& NetConfiguration::SetByteOrder(ByteOrder order) {
    byteOrder = order;
    return *this;
}

NetConfiguration& NetConfiguration::EnableStatistics() {
    UseStatistics = true;
    return *this;
}

NetConfiguration& NetConfiguration::AddMessageHander(Ptr<IMessageHandler> handler) {
    messageHander = std::move(handler);
    return *this;
}

NetConfiguration& NetConfiguration::AddMsgSerializer(Ptr<INetMsgSerializer> msgSerializer) {
    serializer = std::move(msgSerializer);
    return *this;
}

NetConfiguration& NetConfiguration::AddPlugin(Ptr<NetMsgProcessPluginBase> plugin) {
    if (!plugin) throw Error("NetConfiguration.AddPlugin Exception");
    std::erase_if(pluginList,
                  [&](const auto& known) { return known->GetNetProperty() == plugin->GetNetProperty(); });
    pluginList.push_back(std::move(plugin));
    return *this;
}

NetConfiguration& NetConfiguration::EnableEncryption() {
    IsEncryption = true;
    return *this;
}

NetConfiguration& NetConfiguration::DisableMultithreading() {
    useMultithreading = false;
    return *this;
}

NetConfiguration& NetConfiguration::SetMsgCompress(const std::string& compressTypeName) {
    AddAllCompressFun();
    if (compressTypeName.empty()) return *this;
    const std::string name = PlainText::ToLower(compressTypeName);
    for (const auto& [type, compressor] : compressFun) {
        if (PlainText::ToLower(compressor->GetCompressTypeName()) != name) continue;
        sendMsgCompress = compressor;
        return *this;
    }
    throw Error("No Compress compressTypeName：" + name);
}

NetConfiguration& NetConfiguration::SetMsgCompress(uint8_t compressType) {
    AddAllCompressFun();
    auto found = compressFun.find(compressType);
    if (found == compressFun.end()) throw Error("No Compress compressType：" + std::to_string(compressType));
    sendMsgCompress = found->second;
    return *this;
}

void NetConfiguration::AddAllCompressFun() {
    if (isAddAllCompressFun) return;
    isAddAllCompressFun = true;
    RegisterLanTypes();
    for (const ClassInfo* info : Types::Subclasses(ClassOf<MsgCompressBase>(), true)) {
        auto compressor = info->Create<MsgCompressBase>();
        if (!compressFun.emplace(compressor->GetCompressType(), compressor).second)
            throw Error("two compressors have the type " + std::to_string(compressor->GetCompressType()));
    }
}

NetMsgProcessPluginBase* NetConfiguration::GetPlugin(uint8_t property) const {
    for (const auto& plugin : pluginList)
        if (plugin->GetNetProperty() == property) return plugin.get();
    return nullptr;
}

MsgCompressBase* NetConfiguration::GetCompressFunction(uint8_t compressType) const {
    auto found = compressFun.find(compressType);
    return found == compressFun.end() ? nullptr : found->second.get();
}

void NetConfiguration::Init(NetworkCommon& networkCommon) {
    AddAllCompressFun();
    for (auto& [type, compressor] : compressFun)
        compressor->Init();
    if (msgEncryption) msgEncryption->Init(byteOrder);
    if (serializer) serializer->Init(*this);
    // Last, because plug-ins start threads that use all this.
    for (const auto& plugin : pluginList)
        plugin->Init(networkCommon);
}

void NetConfiguration::Release() {
    for (const auto& plugin : pluginList)
        plugin->Release();
    pluginList.clear();
    for (auto& [type, compressor] : compressFun)
        compressor->Release();
    compressFun.clear();
    sendMsgCompress = nullptr;
    if (msgEncryption) msgEncryption->Release();
    msgEncryption = nullptr;
    if (transport) transport->Destroy();
    transport = nullptr;
}

}  // namespace SimpleNetCore
