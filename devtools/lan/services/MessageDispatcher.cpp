/*
 * Routes messages by class name through two tables, one for messages that need a login and one for
 * those marked INoLoginMsg. Registration picks the table from the class, while dispatch has only
 * the name, so it asks MayUse first and then searches both tables.
 */
#include "devtools/lan/services/MessageDispatcher.h"

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/login/PlayerManager.h"

namespace SimpleNetManager {

using SimpleNetCore::NetDebug;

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
    if (found == table.end()) return NetDebug::LogError("No RegisterMessage:" + msgType.GetName());
    // The entry stays even when its last handler has gone, so MayUse still knows the name.
    found->second -= handler;
}

bool MessageDispatcher::MayUse(const Ptr<Session>& session, const std::string& msgType) {
    if (!isServer || noLoginMessageHandlers.contains(msgType) || PlayerManager::IsLogin(session)) return true;
    // On a server, a name in neither table is refused without a log line when the session has no
    // login.
    if (messageHandlers.contains(msgType)) NetDebug::LogError("No Login cant use msg:" + msgType);
    return false;
}

void MessageDispatcher::DispatchMessage(const Ptr<Session>& session, const std::string& msgType,
                                        const Ptr<INetSerializable>& msgData) {
    if (!MayUse(session, msgType)) return;
    // The search ends at the first table that has the name; a message without an entry is dropped
    // silently.
    for (const Handlers* table : {&messageHandlers, &noLoginMessageHandlers})
        if (const auto found = table->find(msgType); found != table->end())
            return found->second({msgType, session, msgData});
}

}  // namespace SimpleNetManager
