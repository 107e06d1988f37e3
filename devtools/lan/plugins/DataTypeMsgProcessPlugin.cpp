#include "devtools/lan/plugins/DataTypeMsgProcessPlugin.h"

#include "base/Error.h"
#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/core/NetworkCommon.h"

namespace SimpleNetCore {

std::optional<std::string> DataTypeMsgProcessPlugin::SendProcess(Session& session, uint8_t msgProperty,
                                                                 std::string_view datas) {
    NetConfiguration& configuration = networkCommon->GetConfiguration();
    MsgCompressBase* compressor = configuration.GetSendCompressFunction();
    MsgEncryptionBase* cipher = configuration.IsEncryption ? configuration.GetMsgEncryption() : nullptr;

    std::string body = EndianBitConverter(configuration.byteOrder).GetBytes(session.AddSendCounter());
    body.append(datas);
    if (compressor && !NetDebug::Guard("压缩错误:", [&] { body = compressor->Compress(body); }))
        return std::nullopt;
    if (cipher && !NetDebug::Guard("加密错误：", [&] { body = cipher->Encryption(session, body); }))
        return std::nullopt;
    return MsgPackest::Write2Bytes(cipher != nullptr, compressor != nullptr,
                                   compressor ? compressor->GetCompressType() : 0, msgProperty, body);
}

void DataTypeMsgProcessPlugin::ReceveProcess(const MsgPackest& packest) {
    NetConfiguration& configuration = networkCommon->GetConfiguration();
    MsgPackest clear = packest;
    if (packest.isEncryption == 1) {
        MsgEncryptionBase* cipher = configuration.GetMsgEncryption();
        if (!cipher) return NetDebug::LogError("不支持消息解密：SimpleNetCore.MsgPackest");
        if (!NetDebug::Guard("消息解密错误：SimpleNetCore.MsgPackest \n", [&] {
                clear.contents = cipher->Decryption(*packest.session, packest.contents);
            }))
            return;
    }
    if (packest.isCompress == 1) {
        MsgCompressBase* compressor = configuration.GetCompressFunction(packest.compressType);
        if (!compressor)
            return NetDebug::LogError("不支持的压缩方式：" + std::to_string(packest.compressType));
        if (!NetDebug::Guard("解压错误：", [&] { clear.contents = compressor->Decompress(clear.contents); }))
            return;
    }
    const size_t counterSize = 4;
    if (clear.contents.size() < counterSize)
        return NetDebug::LogError("消息没有计数：SimpleNetCore.MsgPackest");
    clear.contents.erase(0, counterSize);
    networkCommon->ReceiveMsgPackest(std::move(clear));
}

}  // namespace SimpleNetCore
