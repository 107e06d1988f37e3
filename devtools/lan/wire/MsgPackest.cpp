#include "devtools/lan/wire/MsgPackest.h"

#include "base/Error.h"

namespace SimpleNetCore {

MsgPackest::MsgPackest(ByteOrder byteOrder, Ptr<Session> session, std::string_view data)
    : session(std::move(session)), byteOrder(byteOrder) {
    if (data.size() < HeaderSize) throw Error("消息Data 没有完整的消息头");
    protocolVer = uint8_t(data[0]);
    msgProperty = uint8_t(data[1]);
    isEncryption = uint8_t(data[2]);
    isCompress = uint8_t(data[3]);
    compressType = uint8_t(data[4]);
    contents = data.substr(HeaderSize);
    if (protocolVer != ProtocolVersion)
        throw Error("消息版本不一致：" + std::to_string(protocolVer) +
                    " Loacal:" + std::to_string(ProtocolVersion));
}

std::string MsgPackest::Write2Bytes(uint8_t isEncryption, uint8_t isCompress, uint8_t compressType,
                                    uint8_t msgProperty, std::string_view contents) {
    std::string packet;
    packet.reserve(HeaderSize + contents.size());
    for (uint8_t byte : {ProtocolVersion, msgProperty, isEncryption, isCompress, compressType})
        packet += char(byte);
    return packet.append(contents);
}

}  // namespace SimpleNetCore
