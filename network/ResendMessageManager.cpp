/*
 * Keeps a list of unconfirmed requests in memory and mirrors it to the user's record after each
 * change. A successful login sets the user and loads that user's list; without a user nothing is
 * saved. Update sends the list again at intervals once startResend is set, and OnMessage removes
 * an entry when its answer arrives.
 */
#include "network/ResendMessageManager.h"

#include <algorithm>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "framework/data/records/RecordManager.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"
#include "network/JsonMessageProcessingController.h"

void ResendMessageManager::Init() {
    // Removed before it is added, so a second Init does not subscribe twice. The listener below is
    // handled the same way.
    ApplicationCallbacks::s_OnApplicationUpdate -= &ResendMessageManager::Update;
    ApplicationCallbacks::s_OnApplicationUpdate += &ResendMessageManager::Update;
    InputManager::RemoveAllEventListener<InputNetworkMessageEvent>(&OnMessage);
    InputManager::AddAllEventListener<InputNetworkMessageEvent>(&OnMessage);
}

void ResendMessageManager::OnUserLogin(const Ptr<UserLogin2Client>& msg) {
    if (msg->code != 0) return;
    user = msg->user;
    LoadRecord();
}

// The same content may belong to two requests: both are kept.
void ResendMessageManager::AddResendMessage(const ResendMessage& message) {
    // An entry is known when both type and content are equal. It is then overwritten in place,
    // which renews its removeMT and noSend.
    const auto known = std::find_if(msgs.begin(), msgs.end(), [&](const ResendMessage& other) {
        return other.mt == message.mt && other.content == message.content;
    });
    if (known == msgs.end())
        msgs.push_back(message);
    else
        *known = message;
    SaveRecord();
}

void ResendMessageManager::LoadRecord() {
    if (!user) return;
    msgs.clear();
    const std::string text = RecordManager::GetStringRecord(ResendMsgFile, user->userID, "");
    // The list was cleared above, so text that yields no list leaves it empty.
    if (!text.empty()) msgs = JsonUtils::FromJson<std::vector<ResendMessage>>(text).value_or(msgs);
    Logger::Log(Concat("加载重发记录：", msgs.size()));
}

void ResendMessageManager::SaveRecord() {
    if (!user) return;
    RecordManager::TrySaveRecord(ResendMsgFile, user->userID, JsonUtils::ToJson(msgs));
    Logger::Log(Concat("保持重发记录:", msgs.size()));
}

void ResendMessageManager::Update() {
    if (msgs.empty() || !startResend) return;
    // The timer starts at 0, so the first pass sends at once. With frames of 0.5 seconds, four
    // frames bring it from 2 to 0 and the fifth sends again.
    if (tempResendTime > 0) {
        tempResendTime -= GameTime::GetDeltaTime();
        return;
    }
    tempResendTime = resendTime;
    for (const ResendMessage& message : msgs)
        if (!message.noSend) JsonMessageProcessingController::SendMessage(message.mt, message.content);
}

void ResendMessageManager::OnMessage(const Ptr<InputNetworkMessageEvent>& e) {
    const std::string type = e->m_MessgaeType;
    // Takes the first match, so one answer confirms one request: of two waiting for the same type,
    // the one added earlier goes.
    const auto confirmed = std::find_if(
        msgs.begin(), msgs.end(), [&](const ResendMessage& message) { return message.removeMT == type; });
    if (confirmed == msgs.end()) return;
    Logger::Log("移除重发：" + type);
    msgs.erase(confirmed);
    SaveRecord();
    if (ReceiveMsgCallBack.IsEmpty()) return;
    if (const auto record =
            JsonMessageProcessingController::ReadRecord(type, e->GetData().GetText("Content")))
        ReceiveMsgCallBack(record);
}
