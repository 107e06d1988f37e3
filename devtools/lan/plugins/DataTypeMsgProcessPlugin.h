#pragma once

#include "devtools/lan/plugins/NetMsgProcessPluginBase.h"
#include "devtools/lan/wire/MsgProperty.h"

namespace SimpleNetCore {

// Carries the application's messages: a counter in front, then compression and encryption as the
// configuration asks. What a peer sends broken is reported and dropped.
class DataTypeMsgProcessPlugin : public NetMsgProcessPluginBase {
public:
    void OnInit() override {}
    void Release() override {}
    uint8_t GetNetProperty() const override { return MsgProperty::Data; }
    void ReceveProcess(const MsgPackest& packest) override;
    std::optional<std::string> SendProcess(Session& session, uint8_t msgProperty,
                                           std::string_view datas) override;

private:
    // Undoes encryption and compression and drops the counter. False, with a log line, when that fails.
    bool Unpack(MsgPackest& packest) const;
};

}  // namespace SimpleNetCore
