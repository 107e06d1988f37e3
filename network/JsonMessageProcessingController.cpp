/*
 * Turns records into envelopes for NetworkManager and received envelopes back into records.
 * Outgoing content is stored as JSON text under "Content", while the type name is passed beside
 * it; on the way in, ReadRecord uses that name to pick the class the text is parsed into. Init
 * applies the optional settings first and then hooks the receiving side to the input events.
 */
#include "network/JsonMessageProcessingController.h"

#include "base/GlobalEvent.h"
#include "base/Logger.h"
#include "framework/data/config/ConfigManager.h"
#include "framework/util/input/InputManager.h"
#include "network/NetworkManager.h"
#include "network/PublicText.h"
#include "network/service/HeartBeatBase.h"

static void ApplyNetworkConfig() {
    constexpr const char* name = "NetworkConfig";
    if (!ConfigManager::GetIsExistConfig(name)) return;
    // A missing config or field leaves the setting in JsonUtils as it was.
    if (const SingleField* numbers = ConfigManager::GetData(name)->Find("WritesEnumerationNumbers"))
        JsonUtils::SetWritesEnumerationNumbers(numbers->GetBool());
}

void JsonMessageProcessingController::Init() {
    Guard("The network's settings are damaged: ", &ApplyNetworkConfig);
    InputManager::AddAllEventListener<InputNetworkMessageEvent>(&MessageReceiveCallBack);
}

void JsonMessageProcessingController::SendMessage(const std::string& mt, const std::string& content) {
    // HasSecrets is also true for a type the client does not know, other than "HB", so such
    // content stays out of the log.
    if (Logger::GetEnabled())
        Logger::Log("SendMessage : MT:" + mt + (PublicText::HasSecrets(mt) ? "" : " msg :" + content));
    JsonValue envelope;
    envelope.Set("Content", content);
    NetworkManager::SendMessage(mt, std::move(envelope));
}

Ptr<MessageClassInterface> JsonMessageProcessingController::ReadRecord(const std::string& mt,
                                                                       const std::string& content) {
    const ClassInfo* type = Types::Find<MessageClassInterface>(mt);
    if (!type) {
        Logger::Error("No MessgaeType :" + mt);
        return nullptr;
    }
    Ptr<MessageClassInterface> record = JsonUtils::FromJson<MessageClassInterface>(*type, content);
    if (!record) throw Error("The content is no " + mt);
    return record;
}

void JsonMessageProcessingController::MessageReceiveCallBack(const Ptr<InputNetworkMessageEvent>& e) {
    if (e->m_MessgaeType == HeartBeatBase::c_HeartBeatMT) return;
    if (Logger::GetEnabled()) Logger::Log("MessageReceiveCallBack;" + e->GetPublicText());
    const std::string type = e->m_MessgaeType;
    const Ptr<MessageClassInterface> record = ReadRecord(type, e->GetData().GetText("Content"));
    if (!record) return;
    // Typed listeners hear of the record before those of "ErrorCodeMessage". Content that does not
    // fit has thrown by now, so neither group is told of it.
    record->DispatchMessage();
    if (const auto result = CastPtr<CodeMessageBase>(record))
        GlobalEvent::DispatchEvent("ErrorCodeMessage", {result});
}
