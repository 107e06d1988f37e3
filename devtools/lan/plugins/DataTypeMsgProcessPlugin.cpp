/*
 * Turns application messages into packets and back. Sending puts the session's counter before the
 * data, compresses, then encrypts; receiving undoes these steps in reverse and hands the clear
 * packet to the engine. Each step that can throw runs under a guard, so an error ends the work on
 * that one message. The engine's count of unreadable packets grows with each one that fails to
 * unpack.
 */
#include "devtools/lan/plugins/DataTypeMsgProcessPlugin.h"

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/core/NetworkCommon.h"

namespace SimpleNetCore {

// Returns false so that a check can log its problem and fail in one statement.
static bool Refuse(const std::string& problem) {
    NetDebug::LogError(problem);
    return false;
}

std::optional<std::string> DataTypeMsgProcessPlugin::SendProcess(Session& session, uint8_t msgProperty,
                                                                 std::string_view datas) {
    NetConfiguration& configuration = networkCommon->GetConfiguration();
    MsgCompressBase* compressor = configuration.GetSendCompressFunction();
    MsgEncryptionBase* cipher = configuration.IsEncryption ? configuration.GetMsgEncryption() : nullptr;

    // The counter goes in before both transformations, so it is compressed and encrypted along
    // with the data.
    std::string body = EndianBitConverter(configuration.byteOrder).GetBytes(session.AddSendCounter());
    body.append(datas);
    // Compression has to come first, because encrypted bytes hardly shrink.
    if (compressor && !NetDebug::Guard("压缩错误:", [&] { body = compressor->Compress(body); }))
        return std::nullopt;
    if (cipher && !NetDebug::Guard("加密错误：", [&] { body = cipher->Encryption(session, body); }))
        return std::nullopt;
    // The flags tell what was really done to the body, since the receiver unpacks by them.
    return MsgPackest::Write2Bytes(cipher != nullptr, compressor != nullptr,
                                   compressor ? compressor->GetCompressType() : 0, msgProperty, body);
}

void DataTypeMsgProcessPlugin::ReceveProcess(const MsgPackest& packest) {
    // Unpacking changes the contents in place, and the received packet is const, so it works on a
    // copy.
    MsgPackest clear = packest;
    if (!Unpack(clear)) return networkCommon->CountUnreadable(*packest.session);
    networkCommon->ReceiveMsgPackest(std::move(clear));
}

bool DataTypeMsgProcessPlugin::Unpack(MsgPackest& packest) const {
    const NetConfiguration& configuration = networkCommon->GetConfiguration();
    std::string& body = packest.contents;
    // The packet's own flag decides here, not IsEncryption, which governs sending only.
    if (packest.isEncryption == 1) {
        MsgEncryptionBase* cipher = configuration.GetMsgEncryption();
        if (!cipher) return Refuse("不支持消息解密：SimpleNetCore.MsgPackest");
        if (!NetDebug::Guard("消息解密错误：SimpleNetCore.MsgPackest \n",
                             [&] { body = cipher->Decryption(*packest.session, body); }))
            return false;
    }
    if (packest.isCompress == 1) {
        // Chosen by the type in the packet, which may differ from the compressor this end sends
        // with.
        MsgCompressBase* compressor = configuration.GetCompressFunction(packest.compressType);
        if (!compressor) return Refuse("不支持的压缩方式：" + std::to_string(packest.compressType));
        if (!NetDebug::Guard("解压错误：", [&] { body = compressor->Decompress(body); })) return false;
    }
    const size_t counterSize = 4;
    // Three bytes are refused; exactly four are a valid message with empty data.
    if (body.size() < counterSize) return Refuse("消息没有计数：SimpleNetCore.MsgPackest");
    body.erase(0, counterSize);
    return true;
}

}  // namespace SimpleNetCore
