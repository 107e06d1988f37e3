#pragma once

#include <string>
#include <string_view>

#include "base/Ptr.h"
#include "devtools/lan/wire/INetSerializable.h"

namespace SimpleNetCore {

class NetConfiguration;

// Turns messages into bytes and back. The type of a message is its name.
class INetMsgSerializer {
public:
    virtual ~INetMsgSerializer() = default;
    virtual void Init(const NetConfiguration& configuration) = 0;
    virtual std::string GetMsgType(const INetSerializable& data) const = 0;
    virtual std::string Serialize(const std::string& msgType, const INetSerializable& data) const = 0;
    // The type of a serialized message, without building it.
    virtual std::string ReadMsgType(std::string_view datas) const = 0;
    // Null for a type that isn't known; msgType is told all the same.
    virtual Ptr<INetSerializable> Deserialize(std::string_view datas, std::string& msgType) const = 0;
};

}  // namespace SimpleNetCore
