#include "devtools/lan/wire/NetCustomSerializer.h"

#include "base/Types.h"
#include "devtools/lan/core/NetConfiguration.h"
#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/wire/NetDataReader.h"
#include "devtools/lan/wire/NetDataWriter.h"

namespace SimpleNetCore {

void NetCustomSerializer::Init(const NetConfiguration& configuration) {
    byteOrder = configuration.byteOrder;
}

std::string NetCustomSerializer::GetMsgType(const INetSerializable& data) const {
    const ClassInfo* info = Types::OfObject(data);
    if (!info) throw Error(std::string("the message class is not registered: ") + typeid(data).name());
    return info->GetName();
}

std::string NetCustomSerializer::Serialize(const std::string& msgType, const INetSerializable& data) const {
    NetDataWriter writer(byteOrder);
    writer.Put(msgType);
    writer.Put(data);
    return writer.CopyData();
}

std::string NetCustomSerializer::ReadMsgType(std::string_view datas) const {
    return NetDataReader(byteOrder, datas).GetString();
}

Ptr<INetSerializable> NetCustomSerializer::Deserialize(std::string_view datas, std::string& msgType) const {
    NetDataReader reader(byteOrder, datas);
    msgType = reader.GetString();
    const ClassInfo* info = Types::Find<INetSerializable>(msgType);
    if (!info) {
        NetDebug::LogError("No msgType:" + NetDebug::Excerpt(msgType));
        return nullptr;
    }
    auto message = info->Create<INetSerializable>();
    message->Deserialize(reader);
    return message;
}

}  // namespace SimpleNetCore
