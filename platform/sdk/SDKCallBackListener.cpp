#include "platform/sdk/SDKCallBackListener.h"

#include "framework/util/JsonReader.h"

void SDKCallBackListener::OnSDKCallBack(const std::string& reply) const {
    JsonValue read = JsonReader::ParseWithBareWords(reply);
    const JsonValue::Dictionary* members = read.AsDictionary();
    if (!members) throw Error("a reply of the host is no JSON object");
    TextMap data;
    for (const JsonMember& member : *members)
        if (!member.value.IsNull()) data[member.key] = member.value.ToText();
    sdkCallBack(data);
}
