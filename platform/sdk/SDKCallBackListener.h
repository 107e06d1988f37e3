#pragma once

#include "base/Delegate.h"
#include "engine/scene/Component.h"
#include "platform/sdk/SDKTypes.h"

// Stands on the scene object "CallBackObject", which the host application addresses its replies to, and hands
// them on as a table of texts.
class SDKCallBackListener : public Component {
public:
    CallBack<const TextMap&> sdkCallBack;

    // A reply as the host sends it: one JSON object with text members.
    void OnSDKCallBack(const std::string& reply) const;
};
