#include "devtools/lan/services/MessageDispatcher.h"

#include "base/Logger.h"
#include "devtools/lan/login/PlayerManager.h"

namespace SimpleNetManager {

MessageDispatcher::Handlers& MessageDispatcher::TableOf(const ClassInfo& msgType) {
    return msgType.Is<INoLoginMsg>() ? noLoginMessageHandlers : messageHandlers;
}

void MessageDispatcher::RegisterMsgEvent(const ClassInfo& msgType, const MessageHandlerDelegate& handler) {
    if (msgType.GetName().empty()) throw Error("a handler needs a registered message class");
    TableOf(msgType)[msgType.GetName()] += handler;
}

void MessageDispatcher::UnregisterMsgEvent(const ClassInfo& msgType, const MessageHandlerDelegate& handler) {
    Handlers& table = TableOf(msgType);
    const auto found = table.find(msgType.GetName());
    if (found == table.end()) return Logger::Error("No RegisterMessage:" + msgType.GetName());
    found->second -= handler;
}

void MessageDispatcher::DispatchMessage(const Ptr<Session>& session, const std::string& msgType,
                                        const Ptr<INetSerializable>& msgData) {
    if (const auto found = messageHandlers.find(msgType); found != messageHandlers.end()) {
        if (isServer && !PlayerManager::IsLogin(session))
            return Logger::Error("No Login cant use msg:" + msgType);
        found->second({msgType, session, msgData});
    } else if (const auto open = noLoginMessageHandlers.find(msgType); open != noLoginMessageHandlers.end()) {
        open->second({msgType, session, msgData});
    }
}

}  // namespace SimpleNetManager
