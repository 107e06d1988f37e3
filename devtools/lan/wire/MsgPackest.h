#pragma once

#include <string>
#include <string_view>

#include "base/Ptr.h"
#include "devtools/lan/core/Session.h"
#include "devtools/lan/wire/EndianBitConverter.h"

namespace SimpleNetCore {

// One packet: five single bytes in the order of the first fields here, and the body.
struct MsgPackest {
    static constexpr uint8_t ProtocolVersion = 0;
    static constexpr size_t HeaderSize = 5;

    MsgPackest() = default;
    // Reads a received packet; throws when it is cut short or of another version.
    MsgPackest(ByteOrder byteOrder, Ptr<Session> session, std::string_view data);

    static std::string Write2Bytes(uint8_t isEncryption, uint8_t isCompress, uint8_t compressType,
                                   uint8_t msgProperty, std::string_view contents);
    // One without flags, as control packets are.
    static std::string Write2Bytes(uint8_t msgProperty, std::string_view contents = "") {
        return Write2Bytes(0, 0, 0, msgProperty, contents);
    }

    uint8_t protocolVer = ProtocolVersion;
    uint8_t msgProperty = 0;
    uint8_t isEncryption = 0;
    uint8_t isCompress = 0;
    uint8_t compressType = 0;
    std::string contents;
    Ptr<Session> session;
    ByteOrder byteOrder = ByteOrder::BigEndian;
};

}  // namespace SimpleNetCore
