/*
 * Parses a host reply and hands it on within the same call.
 */
#include "platform/sdk/SDKCallBackListener.h"

#include "framework/data/records/Deserializer.h"

void SDKCallBackListener::OnSDKCallBack(const std::string& reply) const {
    sdkCallBack(Deserializer().Deserialize<TextMap>(reply));
}
