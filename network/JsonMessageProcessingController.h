#pragma once

#include <string>

#include "base/Types.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/records/MessageClassInterface.h"
#include "network/InputNetworkEvents.h"

// Sends records to the server, and publishes the server's records on the event bus: listeners subscribe with
// GlobalEvent::AddTypeEvent<MapEnterNode2Client>. A record with a result code also raises the text event
// "ErrorCodeMessage", whatever its code.
//
//     JsonMessageProcessingController::SendMessage(UserLogout2Server());
//
// The screens of the game use SendRecord, because RunRequests has a say in what that sends.
class JsonMessageProcessingController {
public:
    // Once, after NetworkManager::Init.
    static void Init();

    template <class T>
    static void SendMessage(const T& data) {
        SendMessage(Types::NameOf<T>(), JsonUtils::ToJson(data));
    }
    // A record's class name and its JSON.
    static void SendMessage(const std::string& mt, const std::string& content);

    // The record of that type, or null with an error line when the client knows no such record. A content
    // that does not fit throws Error.
    static Ptr<MessageClassInterface> ReadRecord(const std::string& mt, const std::string& content);

private:
    static void MessageReceiveCallBack(const Ptr<InputNetworkMessageEvent>& e);
};
