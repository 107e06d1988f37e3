#pragma once

#include "devtools/lan/wire/EndianBitConverter.h"
#include "devtools/lan/wire/INetMsgSerializer.h"

namespace SimpleNetCore {

// The library's serializer: the registered name of the message's class as text, then the fields that the
// message writes itself.
class NetCustomSerializer : public INetMsgSerializer {
public:
    void Init(const NetConfiguration& configuration) override;
    std::string GetMsgType(const INetSerializable& data) const override;
    std::string Serialize(const std::string& msgType, const INetSerializable& data) const override;
    std::string ReadMsgType(std::string_view datas) const override;
    Ptr<INetSerializable> Deserialize(std::string_view datas, std::string& msgType) const override;

private:
    ByteOrder byteOrder = ByteOrder::BigEndian;
};

}  // namespace SimpleNetCore
